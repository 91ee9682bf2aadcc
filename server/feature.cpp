#include "server/feature.h"

namespace server {
namespace {
struct Known {
    std::map<std::pair<Request, std::string_view>, Answer> answers;
    std::map<std::pair<Request, std::string_view>, Occasions> occasions; // by the feature's first answer: in one order
};
Known& known() { // features are made before main(), in any order
    static Known all;
    return all;
}

void runAll(Handler Occasions::*occasion, Call& call) {
    for (const auto& [answer, feature] : known().occasions)
        if (const Handler handler = feature.*occasion)
            handler(call);
}
}

Feature::Feature(std::initializer_list<Answer> answers, Occasions occasions) {
    if (answers.size() == 0)
        throw std::logic_error("a feature without an answer has no place among the others");
    for (const Answer& answer : answers)
        if (!known().answers.try_emplace({answer.request, answer.action}, answer).second)
            throw std::logic_error("request " + std::to_string(int(answer.request)) + " has two answers");
    known().occasions[{answers.begin()->request, answers.begin()->action}] = occasions;
}

const Answer* Feature::find(Request request, std::string_view action) {
    for (const std::string_view name : {action, anyAction})
        if (const auto found = known().answers.find({request, name}); found != known().answers.end())
            return &found->second;
    return nullptr;
}

void Feature::tellLogin(Call& call) {
    runAll(&Occasions::atLogin, call);
    runAll(&Occasions::afterLogin, call);
}

void Feature::beginDay(Call& call) {
    if (since(call.player.at("day"), call.today()) == call.today())
        return;
    call.player.set("day", call.today());
    runAll(&Occasions::atNewDay, call);
}
}

#include "server/program/options.h"
#include <charconv>

namespace server {
namespace {
bool readNumber(std::string_view text, auto& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}
}

std::string Options::read(std::span<const std::string_view> words) {
    const std::map<std::string_view, bool*> switches{
        {"--test-clock", &testClock}, {"--child", &child}, {"--dev", &developer}, {"--help", &help}};
    const std::map<std::string_view, std::string*> paths{
        {"--data", &data}, {"--pack", &pack}, {"--settings", &settings}};
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string word(words[i]);
        if (switches.contains(word))
            *switches.at(word) = true;
        else if (!paths.contains(word) && word != "--port" && word != "--seed")
            return "'" + word + "' is unknown";
        else if (++i == words.size() || words[i].empty())
            return word + " needs something behind it";
        else if (paths.contains(word))
            *paths.at(word) = words[i];
        else if (word == "--port" ? !readNumber(words[i], port) : !readNumber(words[i], seed.emplace()))
            return word + " needs a number, not '" + std::string(words[i]) + "'";
    }
    return data.empty() && !help ? "--data is missing" : "";
}
}

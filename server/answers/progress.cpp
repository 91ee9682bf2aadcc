// What the game reports with a save. It comes back at a login only: any sooner, and it would take the place of what the
// game has not reported yet. A report may come late, after the player has gone on elsewhere: it takes nothing back.
#include "progress/records.h"
#include "server/feature.h"

namespace server {
namespace {
void raise(Json& kept, const char* member, int64_t value) { kept.set(member, std::max(kept[member].number(), value)); }

template<class Record> void keepAll(Call& call, const char* key, int Record::*index, const char* member) {
    for (const Fields& item : call.params.list(key)) {
        Record record;
        if (!record.initFromJsonValue(item.json()))
            throw Refusal{std::string(key) + " has an unsound record"};
        if (record.*index == -1) // the game had none for an index that it had queued
            continue;
        const Json told = record.makeJsonValue();
        Json& kept = recordOf(call.player.at(member), record.*index);
        for (const auto& [name, value] : told.members())
            raise(kept, name.c_str(), value.number());
    }
}

void keepStories(Call& call) {
    keepAll(call, "story_list", &vqStoryClearData::storyIndex, "stories");
    keepAll(call, "chapter_list", &vqChapterClearData::chapterIndex, "chapters");
    raise(call.player.at("account"), "current_chapter", call.params.number("current_chapter"));
}

void keepTutorials(Call& call) {
    for (const int tutorial : call.params.numbers("list"))
        recordOf(call.player.at("tutorials"), tutorial) = vqTutorialSaveData{tutorial, true}.makeJsonValue();
}

void keepDecos(Call& call) {
    for (const Fields& deco : call.params.list("deco_list")) {
        Json& kept = recordOf(call.player.at("decos"), deco.number("index")).set("data_index", deco.number("index"));
        raise(kept, "deco_level", deco.amount("level"));
    }
}

void keepNpcs(Call& call) { keepAll(call, "npc_list", &vqNpcData::npcIndex, "npcs"); }

void tellProgress(Call& call) {
    constexpr std::pair<Command, const char*> lists[] = {{Command::Decos, "decos"},
                                                         {Command::Npcs, "npcs"},
                                                         {Command::Tutorials, "tutorials"},
                                                         {Command::Stories, "stories"},
                                                         {Command::Chapters, "chapters"}};
    for (const auto& [command, member] : lists)
        call.say(command, Json().set("data_list", listOf(call.player[member])));
}

const Feature progress({{Request::StoryProgress, "clear_info_story", keepStories},
                        {Request::TutorialProgress, "complete_tutorial", keepTutorials},
                        {Request::DecoLevels, "deco_level", keepDecos},
                        {Request::NpcsAndSkins, "npc_open", keepNpcs}},
                       {.atLogin = tellProgress});
}
}

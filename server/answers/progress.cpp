// What the game reports with a save. It comes back at a login only: any sooner, and it would take the place of what the
// game has not reported yet. A report may come late, after the player has gone on elsewhere: it takes nothing back.
// What is in no sheet is passed over, and the rest of its report counts.
#include "gamedata/stories.h"
#include "gamedata/town.h"
#include "gamedata/units.h"
#include "progress/records.h"
#include "server/answers/assets.h"
#include "server/feature.h"

namespace server {
namespace {
void raise(Json& kept, const char* member, int64_t value) { kept.set(member, std::max(kept[member].number(), value)); }

template<class Record, class Row>
void keepAll(Call& call, const char* key, int Record::*index, const gamedata::Table<Row>& sheet, const char* member) {
    for (const Fields& item : call.params.list(key)) {
        Record record;
        if (!record.initFromJsonValue(item.json()))
            throw Refusal{std::string(key) + " has an unsound record"};
        if (!sheet.getCommonGameDataByIndex(record.*index)) // also -1: the game had none for what it had queued
            continue;
        const Json told = record.makeJsonValue();
        Json& kept = recordOf(call.player.at(member), record.*index);
        for (const auto& [name, value] : told.members())
            raise(kept, name.c_str(), value.number());
    }
}

bool wereRead(const Call& call) { // all that this reports as read
    int count = 0, known = 0;
    for (const Fields& one : call.params.list("story_list"))
        if (one.json()["isClear"].number() == 1) {
            ++count;
            known += call.player["stories"][std::to_string(one.json()["storyIndex"].number())]["isClear"].number() == 1;
        }
    return count > 0 && known == count;
}

void keepStories(Call& call) {
    if (wereRead(call))
        spareThePrice(call);
    keepAll(call, "story_list", &vqStoryClearData::storyIndex, vqGameDataStoryManager::the(), "stories");
    const vqGameDataChapterManager& chapters = vqGameDataChapterManager::the();
    keepAll(call, "chapter_list", &vqChapterClearData::chapterIndex, chapters, "chapters");
    if (const int current = call.params.number("current_chapter"); chapters.getCommonGameDataByIndex(current))
        raise(call.player.at("account"), "current_chapter", current);
}

void keepTutorials(Call& call) {
    for (const int tutorial : call.params.numbers("list"))
        if (vqGameDataTurorialManager::the().getCommonGameDataByIndex(tutorial))
            recordOf(call.player.at("tutorials"), tutorial) = vqTutorialSaveData{tutorial, true}.makeJsonValue();
}

void keepDecos(Call& call) {
    for (const Fields& deco : call.params.list("deco_list")) {
        const int set = deco.number("index"), level = deco.amount("level");
        if (vqGameDataDecoManager::the().getUniqueSetIdList().contains(set))
            raise(recordOf(call.player.at("decos"), set).set("data_index", set), "deco_level", level);
    }
}

void keepNpcs(Call& call) { keepAll(call, "npc_list", &vqNpcData::npcIndex, vqGameDataUnitManager::the(), "npcs"); }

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

// The scripts of the pack, over whole days. The town's time runs ten times as fast here.
#include "canvas/sound.h"
#include "engine/lib.h"
#include "engine/spine_sprite.h"
#include "support/town_fixture.h"

using namespace canvas;

namespace {
void growTown() {
    player().forceClearStoryTo(-1);
    vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() | vqSave::EverybodyIsOpen);
}

// Tells of walks without a way, of two who stay on one spot, and of talks that were heard a moment ago.
constexpr std::string_view watcher = R"lua(
    local walk, run = NpcSetWaypointBySpeed, run_ai_manager
    function NpcSetWaypointBySpeed(id, tiles, ...)
        local x, y, toX, toY = tiles:match("(%d+),(%d+),(%d+),(%d+)")
        local straight = (math.abs(toX - x) + math.abs(toY - y)) * 36
        local way = GetMoveMinuteTimeByPath(tiles, 1) / 10
        if straight > 0 and way == 0 or way > straight + 2800 then print("no good way", tiles, way) end
        walk(id, tiles, ...)
    end
    local talk, said = NpcSetTalk, {}
    function NpcSetTalk(id, key, ...)
        local since = Clock.tick - (said[id .. key] or -math.huge)
        if key:find("^town_talk") and since <= 300 then print("again after", since, key) end
        local echo = Clock.tick - (said[key] or -math.huge)
        local is_for_all = key:find("^town_talk") or key:find("^town_hello")
        if is_for_all and echo < 85 then print("from others after", echo, key) end
        said[id .. key], said[key] = Clock.tick, Clock.tick
        talk(id, key, ...)
    end
    function run_ai_manager()
        run()
        local taken = {}
        for _, person in ipairs(those_of(People, function(one) return one.settled and not one.indoors end)) do
            local cell = getNpcTilePositionX(person.id) .. "," .. getNpcTilePositionY(person.id)
            if taken[cell] then print("two on", cell) end
            if not Places.is_open(person.spot.place.name) then print("in the dark:", person.name) end
            taken[cell] = true
        end
        if Clock.day > 1 then next_day() end
        if Clock.now >= NEXT_DAWN then dawn_waits = (dawn_waits or 0) + 1 end
    end
    SetGameTimeScale(0.1)
)lua";

struct Life : TownGame {
    using TownGame::TownGame;
    std::map<vqMapUnit*, Vec2> last;

    void step() {
        pilot.steps(1);
        for (vqMapUnit* person : town->getMapUnitManager()->getMapUnitList())
            if (const auto* figure = static_cast<vqSpineSprite*>(person->getSprite());
                figure && figure->opacity() > 0) {
                ASSERT_GT(person->z(), vqMapLayer::noZOrder + 1) << person->getObjectId() << " is under the ground";
                if (const auto before = last.find(person); before != last.end()) {
                    EXPECT_LT((person->getPos() - before->second).length(), 48) << person->getObjectId() << " jumps";
                }
                last[person] = person->getPos();
            } else
                last.erase(person);
    }
    void playUntilNextDawn() {
        ASSERT_TRUE(scripts.runCommand(watcher));
        bool isNextDay = false;
        scripts.getLuaState()->define("next_day", [&](script::Arguments) { return isNextDay = true, std::nullopt; });
        const std::string printed = printedBy([&] {
            for (int steps = 0; steps < 5000 && !isNextDay && !testing::Test::HasFailure(); ++steps)
                step();
        });
        EXPECT_EQ(printed, "");
        EXPECT_TRUE(isNextDay);
        EXPECT_TRUE(holds("(dawn_waits or 0) < 15, dawn_waits")); // a new day begins only when everybody is home
        EXPECT_EQ(errors, std::vector<std::string>{});
    }
};
}

TEST(TownLife, a_new_game_has_a_dozen_people_who_live_to_the_next_dawn) {
    Life life;
    EXPECT_TRUE(life.holds("#those_of(People, function(person) return not person.indoors end) >= 12"));
    EXPECT_EQ(life.map.getMapLayerByName("Streets_0_0_Near").getWeatherMode(), WEATHER_MODE_DAYTIME);
    life.playUntilNextDawn();
}

TEST(TownLife, everybody_lives_a_whole_day_in_the_grown_town) {
    Life life(growTown);
    life.scripts.runCommand("Clock.now = DAWN");
    life.playUntilNextDawn();
}

TEST(TownLife, everybody_has_his_lines_in_all_languages_and_his_moods) {
    Life life(growTown);
    life.scripts.getLuaState()->define("has_text", [&](script::Arguments arguments) {
        EXPECT_TRUE(life.texts.isExistString("town_" + arguments.get<std::string>(0))) << arguments.get<std::string>(0);
        return std::nullopt;
    });
    EXPECT_TRUE(life.scripts.runCommand(R"(
        for _, person in ipairs(CAST) do
            for _, line in ipairs({"morning", "day", "evening", "thought", person.pet and "sound" or nil}) do
                has_text(person.name .. "_" .. line)
                assert(line == "sound" or LINES["town_" .. person.name .. "_" .. line] > 0)
            end
            for _, mood in ipairs(person.moods) do NpcSetSpriteState(person.id, mood, 5) end
            for name in person.day:gmatch("%a+") do assert(ACTIVITIES[name], name) end
        end
        for _, part in ipairs({"morning", "day", "evening"}) do
            for k = 1, GREETINGS do has_text("hello_" .. part .. "_" .. k) end
        end
        for topic, count in pairs(TOPICS) do
            for k = 1, count do has_text("talk_" .. topic .. "_" .. k .. "a") has_text("talk_" .. topic .. "_" .. k .. "b") end
        end
        for a, b in pairs(PAIRS) do has_text("talk_" .. a .. "_" .. b .. "_a") has_text("talk_" .. a .. "_" .. b .. "_b") end
    )"));
    EXPECT_EQ(life.errors, std::vector<std::string>{});
}

TEST(TownLife, a_tap_is_answered_and_one_seed_gives_one_day) {
    const auto whereTheyAre = [] {
        Life life([] { vqLib::initRandomSeed(5); });
        life.scripts.runCommand("SetGameTimeScale(0.1)");
        life.pilot.steps(300);
        life.scripts.runCommand("Clock.now = EVENING");
        std::vector<std::string> sounds;
        effects::onPlay = [&](Name file) { sounds.emplace_back(file); };
        life.unit("8")->doTouchAction();
        life.unit("49")->doTouchAction();
        effects::onPlay = nullptr;
        EXPECT_EQ(sounds, (std::vector<std::string>{"sound/UI_General_Tab.mp3", "sound/story_meow.mp3"}));
        EXPECT_TRUE(life.pilot.showing("Last round! Cocoa, anyone?"));
        EXPECT_TRUE(life.holds("NpcGetSpriteState(8) == 'cute' or NpcGetSpriteState(8) == 'happy'"));
        std::vector<float> places;
        for (const vqMapUnit* person : life.town->getMapUnitManager()->getMapUnitList())
            places.insert(places.end(), {person->getPos().x, person->getPos().y});
        return places;
    };
    const std::vector<float> first = whereTheyAre();
    EXPECT_EQ(whereTheyAre(), first);
}

TEST(TownLife, who_taps_again_hears_something_else) {
    Life life;
    life.scripts.runCommand("SetGameTimeScale(0.1)");
    life.pilot.steps(300);
    EXPECT_TRUE(life.scripts.runCommand(R"lua(
        local heard, count = {}, 0
        local function listen(speak)
            return function(id, key, ...)
                if not heard[key] then heard[key], count = true, count + 1 end
                speak(id, key, ...)
            end
        end
        NpcSetTalk, NpcSetThink = listen(NpcSetTalk), listen(NpcSetThink)
        for _ = 1, 2 do on_building_clicked("Cafe") end
        of_building, heard, count = heard.town_about_Cafe and count, {}, 0
        for _ = 1, 4 do touch_event_8() end
        of_person = count
    )lua"));
    EXPECT_TRUE(life.holds("of_building == 2 and of_person == 4, of_person"));
}

TEST(TownLife, two_on_one_pavement_do_not_walk_through_each_other) {
    // From and to for Milo, then for Ada.
    for (const std::string walks : {"{{99, 116}, {116, 99}}", "{{99, 114}, {103, 116}}"}) { // they meet; he catches up
        SCOPED_TRACE(walks);
        Life life;
        ASSERT_TRUE(life.scripts.runCommand("walks = " + walks + R"(
            Talk.update, People = function() end, {PersonOf[0], PersonOf[35]}
            PersonOf[0].speed = 124
            for k, person in ipairs(People) do
                person.life = coroutine.create(function()
                    person.indoors, person.seated, person.gesture = false, false, nil
                    person:place_on({x = walks[k][1], y = 76})
                    person:walk({x = walks[k][2], y = 76}, 5)
                end)
                person:wake()
            end
        )"));
        for (int steps = 0; steps < 900; ++steps) {
            life.pilot.steps(1);
            ASSERT_GT((life.unit("0")->getPos() - life.unit("35")->getPos()).length(), 24) << "in step " << steps;
            ASSERT_GT(life.unit("35")->z(), vqMapLayer::noZOrder + 1);
        }
        EXPECT_TRUE(life.holds("getNpcTilePositionX(0) == walks[1][2] and getNpcTilePositionX(35) == walks[2][2]"));
    }
}

TEST(TownLife, somebody_asked_to_give_way_may_begin_another_walk_at_once) {
    Life life;
    EXPECT_TRUE(life.scripts.runCommand(R"(
        local woken = ""
        local function walker(id, x, way)
            local person = setmetatable({id = id, speed = 70, walking = true, cell = {x = x - way, y = 76}}, Person)
            Passing.sets_out(person)
            person.here = function() return {x = x, y = 76} end
            person.wake = function()
                woken = woken .. id
                Passing.sets_out(person)
            end
            return person
        end
        Passing.update({walker(1, 103, -1), walker(2, 100, 1), walker(3, 120, 1)})
        assert(woken == "12", woken)
    )"));
    EXPECT_EQ(life.errors, std::vector<std::string>{});
}

TEST(TownLife, who_cannot_go_on_is_at_home_for_the_day_and_the_town_lives_on) {
    Life life([] { vqLib::initRandomSeed(5); });
    ASSERT_TRUE(life.scripts.runCommand(R"(
        local real = print
        print = function() end
        PersonOf[0].life = coroutine.create(function() error("lost") end)
        PersonOf[0]:wake()
        print = real
        assert(PersonOf[0].indoors and PersonOf[0].doing == "home" and PersonOf[0]:has_given_up())
        assert(#those_of(PLACES.office, function(spot) return spot.holder == PersonOf[0] end) == 0)
    )"));
    life.playUntilNextDawn();
    EXPECT_TRUE(life.holds("not PersonOf[0]:has_given_up()"));
}

TEST(TownLife, at_night_the_lamps_are_on_only_where_somebody_has_moved_in) {
    Life life;
    life.scripts.runCommand("Clock.now = at(22) update_weather()");
    const auto street = [&] { return life.map.getMapLayerByName("Streets_0_0_Near").getThisLayerCharacterColor().r; };
    EXPECT_EQ(street(), 1);
    life.map.updateWeather(8);
    EXPECT_GT(street(), 0.4); // it gets dark little by little
    life.map.updateWeather(8);
    const auto lightOf = [&](std::string_view layer) {
        return life.map.getMapLayerByName(layer).getThisLayerCharacterColor().r;
    };
    EXPECT_EQ(lightOf("Pocha_0_0"), lightOf("Streets_0_0_Near"));
    EXPECT_GT(lightOf("Office_0_0"), lightOf("Streets_0_0_Near"));
}

TEST(TownLife, the_only_way_out_of_an_office_is_its_door) {
    const TownGame game;
    for (const auto& [inside, outside] :
         {std::pair<TownGame::Tile, TownGame::Tile>{{103, 60}, {99, 60}}, {{78, 62}, {81, 61}}}) {
        const auto way = game.map.makePath(inside, outside);
        EXPECT_GT(std::ranges::count(way, 67, &TownGame::Tile::y), 0); // the pavement before both
    }
}

TEST(TownLife, without_its_map_the_town_is_empty) {
    TownGame game([] { files::replaceSafely("Marro_Town_New2.tmx", "no map"); });
    EXPECT_EQ(printedBy([&] {
                  game.pilot.steps(130);
                  game.pilot.tap({900, 500});
              }),
              "");
    EXPECT_TRUE(game.town->getMapUnitManager()->getMapUnitList().empty());
}

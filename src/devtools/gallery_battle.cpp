// The gallery's page "Battle": a row of groups, and below it the buttons of the chosen one.
#include "canvas/app.h"
#include "canvas/menu.h"
#include "devtools/battle_ground.h"
#include "devtools/gallery.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"
#include "framework/kit/widgets.h"
#include "progress/save.h"

using namespace canvas;
using namespace devtools;
using namespace framework;

namespace {

class Desk : public Node { // laid out for 1920 x 260. A show's button has the show's number
public:
    bool init(BattleGround* ground) {
        m_ground = ground;
        setScale(getGameUiScale());
        // Takes touches below the desk's upper edge, measured in its own coordinates so that the
        // scale is accounted for. Those above it are declined.
        listen(Finger{.began = [this](const Touch& touch) { return toLocal(touch.at).y < height; },
                      .moved = {},
                      .ended = {},
                      .swallow = true});
        // Needs at least one show, as front() of an empty span is undefined.
        showGroup(battleShows().front().group);
        return true;
    }

private:
    // Button numbers share one range: shows from 0, groups from 1000 plus the index of their first
    // show, and 2000 for the outlines. This holds only while there are fewer than 1000 shows.
    static constexpr int perRow = 11, groupButtons = 1000, outlines = 2000;
    static constexpr float height = 250, width = 172;

    void showGroup(const std::string& group) {
        clear();
        m_widgets = {};
        m_widgets.start(this, [this](int number) { click(number); });
        const std::span shows = battleShows();
        for (int number = 0, groups = 0, inGroup = 0; number < std::ssize(shows); ++number) {
            const BattleShow& show = shows[size_t(number)];
            // A group begins where the name differs from the show before, so shows of one group
            // must stand next to each other; otherwise the group gets a second button.
            if (number == 0 || show.group != shows[size_t(number - 1)].group)
                addButton(groupButtons + number, show.group, show.group == group ? "ui/Btn_B03" : "ui/Btn_B02",
                          groups++);
            if (show.group == group)
                addButton(number, show.name, "ui/Btn_N_B", perRow + inGroup++);
        }
        // Takes the last place of the top row, which leaves places 0 to 9 for groups. The chosen
        // group's shows start at place 11, in the row below.
        addButton(outlines, "Outlines", "ui/Btn_B04", perRow - 1);
    }

    void addButton(int number, const std::string& name, const char* face, int place) {
        // Place 13 is column 2, row 1: x 444, y 125. The row comes from a whole-number division,
        // done before the conversion to float.
        const Vec2 at{100 + width * float(place % perRow), 205 - 80 * float(place / perRow)};
        m_widgets.add(textButton(number, face, "", 26).size(width - 6, 76).at(at.x, at.y), name);
    }

    void click(int number) {
        constexpr int64_t switches =
            vqSave::ShowsBodies | vqSave::ShowsTargets | vqSave::ShowsAiStates | vqSave::ShowsAiEvents;
        // Tested first, because 2000 would also pass as a group number. The exclusive or flips
        // each of the four switches by itself, so a mixed state stays mixed, and other debug flags
        // keep their values.
        if (number == outlines)
            vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() ^ switches);
        else if (number >= groupButtons)
            showGroup(battleShows()[size_t(number - groupButtons)].group);
        else
            playBattleShow(*m_ground, battleShows()[size_t(number)]);
    }

    // Not owned: the page's filler makes the ground before it hands it to the desk.
    BattleGround* m_ground = nullptr;
    Widgets m_widgets;
};

const GalleryPage page{"Battle", [](Node& page) {
                           startGame();
                           BattleGround* ground = BattleGround::make(page, BattleGround::End::Never);
                           // Plays a show that does nothing, so the ground has been through
                           // playBattleShow before the first button is pressed.
                           playBattleShow(*ground, {"", "", [](BattleGround&) {}});
                           page.add(build<Desk>(ground), stageControlsHeight);
                       }};
}

// A gallery page with what stands around a board. Its two popups are on the page "Every window".
#include "canvas/app.h"
#include "devtools/gallery.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/milestones.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/flow/fail_bonus.h"
#include "puzzle/flow/option_panel.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"

using namespace canvas;
using namespace puzzle;

namespace {
class FacesPage : public Node {
public:
    bool init(Vec2 size) {
        const std::pair<const char*, Task> faces[] = {{"one goal", [this] { showGoals(1, stages::first); }},
                                                      {"two goals", [this] { showGoals(2, stages::hammer); }},
                                                      {"three goals", [this] { showGoals(3, stages::secondItem); }},
                                                      {"options", [this] { showOptions(); }},
                                                      {"fail bonus", [this] { showFailBonus(); }},
                                                      {"banner", [this] { addResult(); }},
                                                      {"result", [this] { showResult(); }}};
        Menu* menu = add(build<Menu>(), 1);
        for (int row = 0; const auto& [name, show] : faces) {
            const Vec2 at{size.x * 0.36f, size.y * (0.95f - 0.135f * float(row))};
            addTextButton(menu, ++row, name, at, [show = show](Button&) { show(); });
        }
        showGoals(1, stages::first);
        return true;
    }

private:
    void showGoals(int count, int stage) { // each time the next kinds
        if (m_panels)
            m_panels->leave();
        m_progress = {.moveLimit = 22};
        for (int i = 0; i < count; ++i)
            m_progress.required[size_t(1 + m_goalsShown++ % (goalCount - 1))] = 120 >> 2 * i;
        m_progress.start();
        m_panels = add(build<vqLayerPuzzleLeftUi>());
        m_panels->initUi(m_progress, {stage, std::to_string(stage - stages::base), count == 3 ? "msg_194" : ""});
    }

    void showOptions() {
        m_panels->add(build<OptionPanel>([](OptionPanel::Button) {}))->toggle();
    }

    Node& addSheet() { // a tap takes it away
        Node* sheet = add(build<Layer>(), 2);
        Finger tap = everyFinger();
        tap.began = [sheet](const Touch&) { return sheet->leave(), true; };
        sheet->listen(std::move(tap));
        return *sheet;
    }

    void showFailBonus() {
        Node& sheet = addSheet();
        giveFailBonus(sheet, m_progress.moveLimit, [&sheet] { sheet.leave(); });
    }

    ResultScreen* addResult() {
        Node& sheet = addSheet();
        ResultScreen* result = sheet.add(build<ResultScreen>([&sheet](int) { sheet.leave(); }));
        result->showBanner(1);
        return result;
    }

    void showResult() {
        ResultScreen* result = addResult();
        result->complete({2, 1, 1, 1});
        result->showCoins(57);
        result->makeADDoubleButton(true);
    }

    Progress m_progress;
    vqLayerPuzzleLeftUi* m_panels = nullptr;
    int m_goalsShown = 0;
};

const devtools::GalleryPage page{"Around the board", [](Node& page) {
                                     devtools::startGame();
                                     page.add(build<FacesPage>(page.size()));
                                 }};
}

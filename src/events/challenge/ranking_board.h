#pragma once
#include "canvas/node.h"
#include "framework/kit/widgets.h"

class vqLayerChallengeReward;

namespace challenge {
class RankingRow;
class RankingRows;

// The season's ranking with all that stands around it: titles, the player's own row, the least score, and the table of
// rewards behind its button. The challenge's window and a stage's result both show it.
class RankingBoard : public canvas::Node {
public:
    enum Setting { InWindow, SeasonOver, AfterStage };
    static RankingBoard* addTo(canvas::Node& window, Setting setting, int rewardsButton,
                               framework::Widgets::Clicked clicked);
    void draw();
    void showRewards();
    void update(float dt) override; // draws anew when the hall of fame asks for it

private:
    void lay(Setting setting, int rewardsButton);

    framework::Widgets m_widgets;
    RankingRows* m_rows = nullptr;
    RankingRow* m_ownRow = nullptr;
    vqLayerChallengeReward* m_rewards = nullptr;
    int m_drawnChanges = 0;
};

constexpr auto hallButton(int number, float x, float y) { // by its lower left corner
    using namespace framework;
    return table(pictureButton(number, "ui/icn_ranking.png").at(x, y).anchor(0, 0),
                 label("msg_276", 34, {{255, 255, 255}, {72, 48, 143}, 2}).at(118, 82).fit(204).in(number));
}
constexpr int captionId = -10;
constexpr auto mainButton(int number, const char* key) { // on the lower edge of the narrow board
    using namespace framework;
    return table(pictureButton(number, "ui/btn_king.png").at(0, -450),
                 label(key, 72, {{255, 255, 255}, {151, 73, 10}, 3}).at(200, 72).fit(330).in(number).as(captionId));
}
}

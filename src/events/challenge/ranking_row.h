#pragma once
#include "canvas/node.h"
#include "events/challenge/scroll.h"
#include "framework/challenge.h"
#include "framework/kit/widgets.h"

class vqLayerPortraitForRanking;

namespace challenge {

// One player of a ranking, around the node's place. It shows those widgets of the enum that its table has.
class RankingRow : public canvas::Node {
public:
    enum Part { Plain = 1, Own, OwnMark, Portrait, Rank, Crown, Badge, Title, Name, Score };
    struct Look {
        std::span<const framework::Widget> table;
        bool isInHall = false;                // the badge is that of the rank itself, not of the season before
        vqRect<int> portrait{0, 0, 112, 100}; // cuts off the rest of him
    };
    bool init(const Look& look);
    void show(const puz_challenge_list& entry); // the same one again costs nothing

private:
    void showPicture(Part on, const std::string& file); // "": none

    Look m_look;
    framework::Widgets m_widgets;
    vqLayerPortraitForRanking* m_portrait = nullptr;
    std::optional<puz_challenge_list> m_shown;
    int m_players = 0; // that the shown rank was one of
    std::map<std::string, canvas::Node*> m_pictures;
};

// Rows in a clip that follow a finger anywhere on the screen. They stand in its middle, as high as Scroll says.
class RankingRows : public canvas::Node {
public:
    bool init(const RankingRow::Look& look, canvas::Rect inSight, float thrust);
    void show(size_t from, int end); // the game's ranking from this entry on; see Scroll::setEnd
    void rewind() { m_scroll.reset(); }
    void update(float dt) override;

private:
    void draw();

    Scroll m_scroll;
    size_t m_from = 0;
    std::array<RankingRow*, Scroll::rowsInSight> m_rows{};
};

constexpr auto ownMark(float x, float y) {
    using namespace framework;
    return table(picture("ui/img_king_textbox01.png").at(x, y).z(6).as(RankingRow::OwnMark),
                 label("msg_249", 26, white).at(40, 22).fit(64).in(RankingRow::OwnMark));
}
}

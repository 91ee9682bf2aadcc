#include "platform/desktop/sheets.h"
#include "canvas/format.h"
#include "gamedata/shop.h"

using namespace canvas;

namespace platform::sheets {
using namespace look;
namespace {

constexpr Vec2 shortBody{1020, 330}, wideBody{1240, 600};
constexpr float textLeft = 470; // beside a picture
constexpr Vec2 upperLeft{0, 1};

constexpr Sheet::Head videoHead{"stand_in_video", "device/sign_video.png", purple};
constexpr Sheet::Head adHead{"stand_in_ad", "device/sign_video.png", purple};
constexpr Sheet::Head storeHead{"stand_in_store", "device/sign_store.png", orange};
constexpr Sheet::Head gamesHead{"stand_in_games", "device/sign_games.png", blue};
constexpr Sheet::Head achievementsHead{"stand_in_achievements", "device/sign_games.png", blue};
constexpr Sheet::Head communityHead{"stand_in_community", "device/sign_community.png", green};
constexpr Sheet::Head communityIdHead{"stand_in_community_id", "device/sign_community.png", green};

constexpr Sheet::Buttons onlyClose{"", "stand_in_close", true};
constexpr Sheet::Buttons signOutOrClose{"stand_in_sign_out", "stand_in_close", true};
constexpr Sheet::Buttons leaveOrWatch{"stand_in_leave", "stand_in_watch_on", true};
constexpr Sheet::Buttons buyOrCancel{"stand_in_buy", "stand_in_cancel"};
constexpr Sheet::Buttons signInOrNot{"stand_in_sign_in", "stand_in_not_now"};

std::string numbered(std::string_view pattern, int64_t number) { return formatText(pattern, {number}); }

// Texts under each other, together in the middle of the height.
void addColumn(Node& area, float left, const std::vector<Ptr<Text>>& texts) {
    constexpr float gap = 16;
    float top = (area.size().y - gap) / 2;
    for (const Ptr<Text>& text : texts)
        top += (text->bounds().h + gap) / 2;
    for (const Ptr<Text>& text : texts)
        top -= put(area, text, {left, top}, upperLeft)->bounds().h + gap;
}

struct Message { // a picture at the left, and the texts beside it
    const char* picture;
    std::string heading;
    const char* text;
    std::string large{}; // between the two, if there is one
};

Made illustrated(const Sheet::Head& head, const Message& message, const Sheet::Buttons& buttons, Sheet::Answer answer) {
    constexpr float room = shortBody.x - textLeft;
    std::vector column{line(message.heading, 44, room, brown),
                       paragraph(wordsOf(message.text), 32, room, softBrown, Align::Start)};
    if (!message.large.empty())
        column.insert(column.begin() + 1, line(message.large, 76, room, head.colors.edge));
    Made sheet = build<Sheet>(head, shortBody, buttons, std::move(answer));
    put(sheet->body(), Picture::load(message.picture), {0, shortBody.y / 2}, leftEnd);
    addColumn(sheet->body(), textLeft, column);
    return sheet;
}

Node& addTray(Node& body, Vec2 corner, Vec2 size) {
    Node& area = *put(body, build<Node>(), corner, {0, 0});
    area.setSize(size);
    put(area, board(size, tray), size * 0.5f);
    return area;
}

// Trays of one size under each other; the first is the top one.
Node& addRow(Node& body, int row, int rows, float left, float width) {
    constexpr float gap = 14;
    const float pitch = (body.size().y + gap) / float(rows);
    return addTray(body, {left, pitch * float(rows - 1 - row)}, {width, pitch - gap});
}

void fillAchievement(Node& row, int achievement, double percent) {
    constexpr float left = 124;
    const bool isWon = percent >= 100;
    const Vec2 gauge{row.size().x - left - 140, 22};
    const float middle = row.size().y / 2, gaugeY = 28;
    put(row, Picture::load(numbered(isWon ? "device/medal_%d.png" : "device/medal_%d_locked.png", achievement)),
        {left / 2, middle});
    put(row, line(wordsOf(numbered("achievement_name_%d", achievement)), 33, gauge.x, brown), {left, 70}, leftEnd);
    put(row, board(gauge, plain.edge), {left, gaugeY}, leftEnd);
    if (percent > 0)
        put(row, board({std::max(gauge.y, gauge.x * float(percent) / 100), gauge.y}, isWon ? green.face : blue.face),
            {left, gaugeY}, leftEnd);
    put(row, line(numbered("%d%%", int(percent)), 34, 104, isWon ? green.edge : softBrown), {row.size().x - 22, middle},
        rightEnd);
}

void fillScore(Node& tile, int leaderboard, int64_t best) {
    const float middle = tile.size().x / 2, room = tile.size().x - 40;
    put(tile, Picture::load(numbered("device/board_%d.png", leaderboard)), {middle, 222});
    put(tile, line(best > 0 ? std::to_string(best) : "-", 76, room, blue.edge), {middle, 120});
    put(tile, line(wordsOf(numbered("leaderboard_name_%d", leaderboard)), 30, room, softBrown), {middle, 46});
}

void fillPost(Node& row, int post) {
    constexpr float left = 200;
    const float room = row.size().x - left - 30;
    put(row, Picture::load(numbered("device/writer_%d.png", post)), {left / 2, row.size().y / 2});
    addColumn(row, left,
              {line(wordsOf(numbered("stand_in_post_%d", post)), 38, room, brown),
               paragraph(wordsOf(numbered("stand_in_post_%d_text", post)), 30, room, softBrown, Align::Start)});
}

std::string productName(const std::string& productId) {
    const vqGameDataShop* offer = vqGameDataShopManager::the().getGameDataShopByIapId(productId);
    if (!offer)
        return wordsOf("stand_in_goods");
    for (const std::string& key : {offer->titleText, offer->shopTitle})
        if (!key.empty())
            return wordsOf(key);
    const int64_t coins = offer->getCoin.getValue(vqGameResourceData::Coin);
    return coins > 0 ? numbered(wordsOf("stand_in_coins"), coins) : wordsOf("stand_in_goods");
}
}

Made leaveVideo(Sheet::Answer answer) {
    const Message message{"device/leave.png", wordsOf("stand_in_leave_question"), "stand_in_leave_text"};
    return illustrated(videoHead, message, leaveOrWatch, std::move(answer));
}

Made payment(const std::string& productId, const std::string& price, Sheet::Answer answer) {
    const Message message{"device/store.png", productName(productId), "stand_in_nothing_paid", price};
    return illustrated(storeHead, message, buyOrCancel, std::move(answer));
}

Made gameServiceSignIn(Sheet::Answer answer) {
    const Message message{"device/games.png", wordsOf("stand_in_games_question"), "stand_in_games_text"};
    return illustrated(gamesHead, message, signInOrNot, std::move(answer));
}

Made communitySignIn(Sheet::Answer answer) {
    const Message message{"device/community.png", wordsOf("stand_in_community_question"), "stand_in_community_text"};
    return illustrated(communityIdHead, message, signInOrNot, std::move(answer));
}

Made communityArticle(int article, Sheet::Answer answer) {
    const Message message{"device/article.png", numbered(wordsOf("stand_in_article"), article),
                          "stand_in_article_text"};
    return illustrated(communityHead, message, onlyClose, std::move(answer));
}

Made communityHome(Sheet::Answer answer) {
    constexpr int posts = 3;
    Made sheet = build<Sheet>(communityHead, wideBody, onlyClose, std::move(answer));
    for (int post = 0; post < posts; ++post)
        fillPost(addRow(sheet->body(), post, posts, 0, wideBody.x), post);
    return sheet;
}

Made interstitial(Sheet::Answer answer) {
    constexpr float middle = 880, room = 600; // the poster's free side
    Made sheet = build<Sheet>(adHead, wideBody, onlyClose, std::move(answer));
    Node& body = sheet->body();
    put(body, Picture::load("device/poster.png"), wideBody * 0.5f);
    put(body, line(wordsOf("stand_in_ad_name"), 84, room, brown), {middle, 390});
    put(body, paragraph(wordsOf("stand_in_ad_slogan"), 42, room, softBrown), {middle, 270});
    return sheet;
}

Made achievements(const Records& records, Sheet::Answer answer) {
    constexpr float listWidth = 880, tilesLeft = listWidth + 28;
    Made sheet = build<Sheet>(achievementsHead, wideBody, signOutOrClose, std::move(answer));
    Node& body = sheet->body();
    for (int i = 0; i < achievementCount; ++i)
        fillAchievement(addRow(body, i, achievementCount, 0, listWidth), i, records.percent[size_t(i)]);
    for (int i = 0; i < leaderboardCount; ++i)
        fillScore(addRow(body, i, leaderboardCount, tilesLeft, wideBody.x - tilesLeft), i, records.best[size_t(i)]);
    return sheet;
}
}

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

constexpr Sheet::Look leaveVideoLook{"stand_in_video", "device/sign_video.png", purple, shortBody,
                                     "stand_in_leave", "stand_in_watch_on",     true};
constexpr Sheet::Look interstitialLook{"stand_in_ad", "device/sign_video.png", purple, wideBody, "", "stand_in_close",
                                       true};
constexpr Sheet::Look paymentLook{"stand_in_store", "device/sign_store.png", orange,
                                  shortBody,        "stand_in_buy",          "stand_in_cancel"};
constexpr Sheet::Look gameServiceLook{"stand_in_games", "device/sign_games.png", blue,
                                      shortBody,        "stand_in_sign_in",      "stand_in_not_now"};
constexpr Sheet::Look communityIdLook{"stand_in_community_id", "device/sign_community.png", green, shortBody,
                                      "stand_in_sign_in",      "stand_in_not_now"};
constexpr Sheet::Look communityLook{
    "stand_in_community", "device/sign_community.png", green, wideBody, "", "stand_in_close", true};
constexpr Sheet::Look achievementsLook{"stand_in_achievements", "device/sign_games.png", blue, wideBody,
                                       "stand_in_sign_out",     "stand_in_close",        true};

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

// A picture at the left; beside it a heading and a text, and between these maybe one large word.
Made illustrated(const Sheet::Look& look, const char* picture, const std::string& heading, const char* text,
                 Sheet::Answer answer, const std::string& large = "") {
    Made sheet = build<Sheet>(look, std::move(answer));
    const float room = look.body.x - textLeft;
    std::vector column{line(heading, 44, room, brown), paragraph(wordsOf(text), 32, room, softBrown, Align::Start)};
    if (!large.empty())
        column.insert(column.begin() + 1, line(large, 76, room, look.colors.edge));
    put(sheet->body(), Picture::load(picture), {0, look.body.y / 2}, leftEnd);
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
    const std::string title = offer ? wordsOf(offer->shopTitle) : "";
    return title.empty() ? productId : title;
}
}

Made leaveVideo(Sheet::Answer answer) {
    return illustrated(leaveVideoLook, "device/leave.png", wordsOf("stand_in_leave_question"), "stand_in_leave_text",
                       std::move(answer));
}

Made payment(const std::string& productId, const std::string& price, Sheet::Answer answer) {
    return illustrated(paymentLook, "device/store.png", productName(productId), "stand_in_nothing_paid",
                       std::move(answer), price);
}

Made gameServiceSignIn(Sheet::Answer answer) {
    return illustrated(gameServiceLook, "device/games.png", wordsOf("stand_in_games_question"), "stand_in_games_text",
                       std::move(answer));
}

Made communitySignIn(Sheet::Answer answer) {
    return illustrated(communityIdLook, "device/community.png", wordsOf("stand_in_community_question"),
                       "stand_in_community_text", std::move(answer));
}

Made communityArticle(int article, Sheet::Answer answer) {
    Sheet::Look look = communityLook;
    look.body = shortBody;
    return illustrated(look, "device/article.png", numbered(wordsOf("stand_in_article"), article),
                       "stand_in_article_text", std::move(answer));
}

Made communityHome(Sheet::Answer answer) {
    constexpr int posts = 3;
    Made sheet = build<Sheet>(communityLook, std::move(answer));
    for (int post = 0; post < posts; ++post)
        fillPost(addRow(sheet->body(), post, posts, 0, wideBody.x), post);
    return sheet;
}

Made interstitial(Sheet::Answer answer) {
    constexpr float middle = 880, room = 600; // the poster's free side
    Made sheet = build<Sheet>(interstitialLook, std::move(answer));
    Node& body = sheet->body();
    put(body, Picture::load("device/poster.png"), wideBody * 0.5f);
    put(body, line(wordsOf("stand_in_ad_name"), 84, room, brown), {middle, 390});
    put(body, paragraph(wordsOf("stand_in_ad_slogan"), 42, room, softBrown), {middle, 270});
    return sheet;
}

Made achievements(const Records& records, Sheet::Answer answer) {
    constexpr float listWidth = 880, tilesLeft = listWidth + 28;
    Made sheet = build<Sheet>(achievementsLook, std::move(answer));
    Node& body = sheet->body();
    for (int i = 0; i < achievementCount; ++i)
        fillAchievement(addRow(body, i, achievementCount, 0, listWidth), i, records.percent[size_t(i)]);
    for (int i = 0; i < leaderboardCount; ++i)
        fillScore(addRow(body, i, leaderboardCount, tilesLeft, wideBody.x - tilesLeft), i, records.best[size_t(i)]);
    return sheet;
}
}

/*
 * Shows what somebody says or thinks in a box with a tail, and finds a place for it where it can
 * be read. The node's origin is the speaker's head, and all places are reckoned from there.
 * showDialogBox() builds the box and lets it pop in, update() counts its seconds down once that is
 * over, and keepInSight() picks the side and decides whether the bubble is visible. All bubbles
 * share one list in order of creation, by which a newer one makes way for an older one.
 */
#include "town/units/layer_chat_bubble.h"
#include "canvas/app.h"
#include "canvas/fonts.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "canvas/utf8.h"
#include "engine/label.h"
#include "engine/language.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "town/game_map.h"
#include "town/game_ui.h"

using namespace canvas;

struct vqLayerChatBubble::Look {
    Ptr<Node> (*makeBox)();
    const char* tail;
    float textWidth;      // at most, unless a phrase needs more
    Vec2 growth, margins; // the box is the words' size times the one, and the other
    float leastHeight;
    float gap;        // between tip and box
    float tailMargin; // the tail keeps this far from the box's sides
};

namespace {
constexpr vqLayerChatBubble::Look speech{.makeBox = [] { return makeScale9Button("ui/Dialogue_Box_S01"); },
                                         .tail = "ui/Dialogue_Box_tail.png",
                                         .textWidth = 423,
                                         .growth = {1, 1},
                                         .margins = {64, 48},
                                         .leastHeight = 88,
                                         .gap = 28,
                                         .tailMargin = 62};
constexpr vqLayerChatBubble::Look thought{
    .makeBox = [] { return Ptr<Node>(Picture::load("ui/Thinking_Box_cloud.png")); },
    .tail = "ui/Thinking_Box_trail.png",
    .textWidth = 354,
    .growth = {1.15f, 1.3f},
    .margins = {70, 76},
    .leastHeight = 126,
    .gap = 46,
    .tailMargin = 95};
constexpr float restingScale = 0.75f;
constexpr float downToHisChest = 0.65f, downToHisMouth = 0.3f, besideHisMouth = 0.25f; // of his height
constexpr float leastProportion = 1.55f;                                               // width to height

// Width of the longest piece that has no place for a line break inside. The sum starts again at
// each newline and wherever a phrase ends between two signs.
float widestPhrase(const Text& words) {
    Font& font = Font::of(words.style().font, words.style().size, false);
    float widest = 0, width = 0;
    char32_t before = 0;
    for (const char32_t sign : fromUtf8(words.text())) {
        // The exchange must stay left of the "or": there it runs for every sign, so that "before"
        // is always the sign just passed.
        if (endsPhrase(std::exchange(before, sign), sign) || sign == '\n')
            width = 0;
        widest = std::max(widest, width += font.glyph(sign).advance);
    }
    return widest;
}

// As narrow as it can be without another line, so that the lines are about equally long.
void wrapEvenly(Text& words, float mostWidth) {
    constexpr float step = 12, forLongPhrases = 1.3f;
    if (words.size().x <= mostWidth)
        return;
    const auto heightAt = [&](float width) {
        TextStyle style = words.style();
        style.box.x = width;
        words.setStyle(std::move(style));
        return words.size().y;
    };
    // No line may get narrower than this, or a phrase would have to be broken. With a limit of
    // 423, a longest phrase of 200 starts the search at 423, while one of 500 starts it at 501 and
    // leaves no room to narrow. Beyond 1.3 times the limit, here about 550, the box doesn't grow.
    const float leastWidth = widestPhrase(words);
    float width = std::clamp(leastWidth + 1, mostWidth, mostWidth * forLongPhrases);
    const float height = heightAt(width);
    while (width - step > leastWidth && heightAt(width - step) == height)
        width -= step;
    // Each trial changes the words themselves, and the last one may have been too narrow, so the
    // chosen width is set once more.
    heightAt(width);
}

Ptr<Text> makeWords(std::string_view text, float mostWidth) {
    const float fontSize = engine::byLanguage(32.f, 34.f, 34.f);
    Ptr<Text> words = makeTextLabel(text, {0, 0, 0, 1}, TEXTURE_FONT_NAME(true), fontSize, {-1, -1}, Align::Centre);
    words->setAnchor({0.5f, 0.5f});
    wrapEvenly(*words, mostWidth);
    return words;
}

// Two opposite corners are enough for an upright rectangle.
bool isInWindow(const Rect& area) {
    const Rect window{0, 0, app::window().x, app::window().y};
    return window.contains(area.origin()) && window.contains(area.origin() + area.size());
}

bool isUnderControls(const Rect& area) { return vqGameUi::ifAny() && vqGameUi::the().covers(area); }

std::vector<const vqLayerChatBubble*> openBubbles; // the newest last

bool hidesCoins(const Rect& area) {
    const vqGameMap* town = vqGame::the().getCurrentGameMap();
    return town && town->hasCoinsIn(area);
}
}

vqLayerChatBubble::vqLayerChatBubble() { openBubbles.push_back(this); }
// The list holds plain pointers, so a bubble has to leave it before its memory goes.
vqLayerChatBubble::~vqLayerChatBubble() { std::erase(openBubbles, this); }

void vqLayerChatBubble::showTalkBubble(std::string_view text, float seconds) { showDialogBox(speech, text, seconds); }
void vqLayerChatBubble::showChatBubble(std::string_view text, float seconds) { showDialogBox(thought, text, seconds); }

void vqLayerChatBubble::showDialogBox(const Look& look, std::string_view text, float seconds) {
    m_remaining = seconds;
    Ptr<Node> box = text.empty() ? nullptr : look.makeBox();
    // An empty text makes no box and counts as ended at once.
    m_ended = !box;
    if (m_ended)
        return;
    takeAway(m_whole);
    m_look = &look;
    m_whole = add(build<Node>());
    m_box = m_whole->add(std::move(box));
    m_box->setAnchor({0.5f, 0.5f});
    m_tail = m_whole->add(Picture::load(look.tail));
    m_tail->setAnchor({0.5f, 0});
    Text* words = m_box->add(makeWords(text, look.textWidth));
    // For a thought with words of 200 by 40, the height is 40 * 1.3 + 76 = 128, above the least of
    // 126. The width is 200 * 1.15 + 70 = 300, above the 198.4 that the least proportion asks for.
    const float height = std::max(look.leastHeight, words->size().y * look.growth.y + look.margins.y);
    m_box->setSize({std::max(height * leastProportion, words->size().x * look.growth.x + look.margins.x), height});
    words->setPosition(m_box->size() * 0.5f);
    take({});

    const float slow = app::timeScale();
    m_whole->setScale(0.1f);
    m_whole->start(inOrder({easeIn(scaleTo(0.95f, 0.15f * slow), 2), scaleTo(restingScale, 0.05f * slow),
                            call([this] { endTalkSpriteAnimation(); })}));
    // While this is set, the seconds don't run and keepInSight() may still move the box to a
    // better place.
    m_popsIn = true;
    updateEachStep();
}

void vqLayerChatBubble::update(float dt) {
    // A time of 0 or less from the start is never counted down, so such a bubble doesn't go away
    // by itself here.
    if (!m_whole || m_popsIn || m_remaining <= 0)
        return;
    m_remaining -= dt;
    if (m_remaining > 0)
        return;
    takeAway(m_whole);
    m_ended = true;
}

// --- where the box stands ---

Vec2 vqLayerChatBubble::tipFor(Stance stance) const {
    // Where the tail points, seen from the head, with y growing upward. For a speaker 200 high,
    // Below gives {0, -130} at the chest and Left gives {-50, -60} beside the mouth.
    switch (stance.side) {
    case Below: return {0, -m_speakerHeight * downToHisChest};
    case Left: return Vec2{-besideHisMouth, -downToHisMouth} * m_speakerHeight;
    case Right: return Vec2{besideHisMouth, -downToHisMouth} * m_speakerHeight;
    default: return {};
    }
}

Vec2 vqLayerChatBubble::middleFor(Stance stance) const {
    // The box's middle seen from the tip, before scaling. A lean of 1 or -1 shifts the box until
    // the tail is just tailMargin from its side: a speech box of 364 by 88 above the head, leaning
    // 1, has its middle at {120, 72} and so its left edge at -62.
    const Vec2 half = m_box->size() * 0.5f;
    const float leaning = stance.lean * (half.x - m_look->tailMargin);
    switch (stance.side) {
    case Below: return {leaning, -m_look->gap - half.y};
    case Left: return {-m_look->gap - half.x, 0};
    case Right: return {m_look->gap + half.x, 0};
    default: return {leaning, m_look->gap + half.y};
    }
}

Rect vqLayerChatBubble::boxInWindow() const { return m_whole ? boxInWindow(m_stance) : Rect{}; }

Rect vqLayerChatBubble::boxInWindow(Stance stance) const {
    // Reckoned with the resting scale and not the current one, so a box that is still popping in
    // is judged by its final size. Only the part beyond the tip is scaled, as the tip is where the
    // scaled node itself stands.
    const Vec2 middle = tipFor(stance) + middleFor(stance) * restingScale, half = m_box->size() * (restingScale / 2);
    const Vec2 low = toWorld(middle - half), high = toWorld(middle + half);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void vqLayerChatBubble::take(Stance stance) {
    m_stance = stance;
    m_whole->setPosition(tipFor(stance));
    m_box->setPosition(middleFor(stance));
    // Indexed by the side, so the angles must keep the order of the sides' values. The tail turns
    // about the tip, where its lower end is anchored.
    constexpr float turned[] = {0, 180, -90, 90};
    m_tail->setAngle(turned[stance.side]);
}

bool vqLayerChatBubble::isSpeakerInSight() const {
    const Vec2 head = toWorld({}), chest = toWorld({0, -m_speakerHeight / 2});
    // The slack is a tenth of the speaker's height on screen, and only a bubble already visible
    // gets it: at 200 high it goes once the chest is more than 20 outside, but comes back only
    // when the chest is inside.
    const float slack = visible() ? (head.y - chest.y) / 5 : 0; // who breathes at the edge doesn't make it blink
    const Rect near{-slack, -slack, app::window().x + 2 * slack, app::window().y + 2 * slack};
    return near.contains(chest);
}

bool vqLayerChatBubble::hidesEarlierOne(const Rect& inWindow) const {
    // Only bubbles before this one in the list are asked, and the search ends at itself. Of two
    // that overlap just the newer one gives way, so they can't keep dodging each other.
    for (const vqLayerChatBubble* other : openBubbles)
        if (other == this)
            return false;
        else if (other->parent() && other->visible() && other->boxInWindow().meets(inWindow))
            return true;
    return false;
}

void vqLayerChatBubble::keepInSight(float speakerHeight) {
    // In order of preference, as each search below takes the first that fits.
    constexpr Stance stances[] = {{Above}, {Above, -1}, {Above, 1}, {Below}, {Below, -1}, {Below, 1}, {Left}, {Right}};
    if (!m_whole)
        return;
    m_speakerHeight = speakerHeight;
    const auto isClear = [this](Stance stance) {
        const Rect box = boxInWindow(stance);
        return isInWindow(box) && !isUnderControls(box);
    };
    const auto canBeRead = [&](Stance stance) { return isClear(stance) && !hidesEarlierOne(boxInWindow(stance)); };
    const auto isBest = [&](Stance stance) { return canBeRead(stance) && !hidesCoins(boxInWindow(stance)); };
    if (!(m_popsIn ? isBest(m_stance) : isClear(m_stance))) { // later it stays: who reads must not lose his line
        // The demands are lowered step by step: first a place that hides neither coins nor an
        // earlier bubble, then one that may hide coins, then one that is merely inside the window
        // and clear of the controls. If even that fails, the old stance stays and the bubble is
        // hidden below.
        const Stance* better = std::ranges::find_if(stances, isBest);
        if (better == std::end(stances))
            better = std::ranges::find_if(stances, canBeRead);
        if (better == std::end(stances))
            better = std::ranges::find_if(stances, isClear);
        if (better != std::end(stances))
            take(*better);
    }
    // isSpeakerInSight() is asked before the new value is set, so its slack depends on whether the
    // bubble was visible until now.
    setVisible(isClear(m_stance) && isSpeakerInSight());
}

#include "puzzle/start/characters.h"
#include "canvas/picture.h"
#include "engine/spine_sprite.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace prestage {
namespace {
using puzzle::partners;

int chosenSlot() { return int(puzzle::characterOf(player().puzzleCharacter)); }
bool hasCome(int slot) { return player().isOpendNpc(partners[slot].employee); }
bool isAtHand(int slot) { return slot == 0 || hasCome(slot); }
Widget figureOf(int slot, const char* state) { return puzzle::actor(partners[slot], state); }

enum { Frame = 1, Portrait };
constexpr auto cornerLook =
    table(picture("ui/Board_stagestart_03.png").at(-680, -200), clip(Frame, 250, 400).at(-805, -337).z(2),
          pictureButton(OpenChoice, "ui/Btn_Start.png").at(-680, -390),
          label("msg_198", 46, onOrange).at(140, 61).fit(230).in(OpenChoice));
constexpr auto challengeLook =
    table(figure("Icn_Block", "Spine_Gui", "Icn_Block").at(700, 340), label("msg_248", 44).at(700, 364).fit(180).z(2),
          picture("ui/Icn_stagemove02.png").at(650, 290).z(2));

enum { Name = 1, SkillCondition, SkillEffect, OpenCondition, ConditionTab, EffectTab, NoPrevious, NoNext };
constexpr const char *arrow = "ui/choice_arrow.png", *paleArrow = "ui/icon_collection_next_disabled.png";
constexpr auto tab(int id, const char* file, const char* key, float x) {
    return table(picture(file).at(x, -225).z(4).as(id), label(key, 30, white).at(84, 23).fit(140).in(id));
}
constexpr Widget about(int id, float x, float width) {
    return label("", 34).at(x, -318).wrap(width).fit(0, 130).z(5).as(id);
}
constexpr auto choiceLook =
    table(picture("ui/choice_light.png").at(0, 110), picture("ui/Board_chrinfo.png").at(0, -351).scale(1.048f).z(3),
          picture("ui/Bar_Title02.png").at(0, 420).z(3),
          label("msg_204", 56, {{255, 255, 255}, {36, 72, 139}, 3}).at(0, 420).fit(640).z(4),
          tab(ConditionTab, "ui/img_collection_post03.png", "msg_205", -245),
          tab(EffectTab, "ui/img_collection_post05.png", "msg_206", 245),
          picture("ui/Line_N_C.png").at(-185, -398).z(4), picture("ui/Line_N_C.png").at(0, -398).z(4),
          picture("ui/Line_N_C.png").at(185, -398).z(4), picture("ui/Clip_A01.png").at(0, -222).z(4),
          label("", 56, {{255, 195, 28}, {13, 15, 17}, 3}).at(0, -132).fit(700).z(5).as(Name),
          about(SkillCondition, -245, 440), about(SkillEffect, 245, 440), about(OpenCondition, 0, 800),
          picture(paleArrow).at(-676, 0).as(NoPrevious), picture(paleArrow).at(676, 0).flipped().as(NoNext),
          pictureButton(Previous, arrow).at(-676, 0), pictureButton(Next, arrow).at(676, 0).flipped(),
          textButton(Choose, "ui/Btn_N_A", "button_normal_0", 40).size(300, 76).at(0, -450),
          pictureButton(CloseChoice, "ui/btn_close_02.png").at(670, 390));

constexpr float moveSeconds = 0.2f, side = 342, middleScale = 0.5f, sideScale = 0.4f;
constexpr float leastSwipe = 10; // in the window's points
}

bool CharacterCorner::init(bool isEnabled, Clicked clicked) {
    Sheet::init(std::move(clicked));
    widgets.lay(cornerLook);
    widgets.get<canvas::Button>(OpenChoice)->setEnabled(isEnabled);
    reloadSelectedChr();
    if (const ChallengeRun& run = vqGame::the().challenge().run; run.isOn()) {
        widgets.lay(challengeLook);
        widgets.add(label("", 44).at(736, 290).fit(100).z(2), std::to_string(run.movesLeft()));
    }
    return true;
}

void CharacterCorner::reloadSelectedChr() {
    widgets.remove(Portrait);
    widgets.add(figureOf(chosenSlot(), "Fighting_Front").at(125, -50).scale(0.41f).in(Frame).as(Portrait));
}

bool CharacterChoice::init(Clicked clicked) {
    Sheet::init(std::move(clicked));
    cover(Picture::load("ui/graylayer.png"));
    widgets.lay(choiceLook);
    for (int slot = 0; slot < slots; ++slot)
        m_figures[size_t(slot)] = static_cast<vqSpineSprite*>(widgets.add(figureOf(slot, "Stand_Front").z(2)));
    m_slot = m_slotAtOpening = chosenSlot();
    drawSelectingCharacter();
    listenToSwipes();
    updateEachStep();
    return true;
}

void CharacterChoice::listenToSwipes() {
    listen(Finger{.began =
                      [this](const Touch& touch) {
                          if (!m_moving)
                              m_swipeStart = int(touch.at.x);
                          return true;
                      },
                  .moved =
                      [this](const Touch& touch) {
                          const float way = m_swipeStart ? touch.at.x - float(*m_swipeStart) : 0;
                          if (std::abs(way) <= leastSwipe)
                              return;
                          m_swipeStart.reset();
                          move(way > 0 ? Back : Forth);
                      },
                  .ended = [this](const Touch&) { m_swipeStart.reset(); },
                  .swallow = true});
}

bool CharacterChoice::canBeChosen() const { return isAtHand(m_slot); }

void CharacterChoice::move(Direction direction) {
    m_moving = direction;
    m_moveElapsed = 0;
}

void CharacterChoice::update(float dt) {
    if (!m_moving)
        return;
    const int next = std::clamp(m_slot + *m_moving, 0, slots - 1);
    if ((m_moveElapsed += dt) > moveSeconds) {
        m_moving.reset();
        m_slot = next;
        drawSelectingCharacter();
    } else if (next != m_slot)
        drawMovingChar(m_moveElapsed / moveSeconds);
}

void CharacterChoice::drawSelectingCharacter() {
    for (int slot = 0; slot < slots; ++slot) {
        m_figures[size_t(slot)]->setSpriteState(slot == m_slot ? "Ready_Front" : "Stand_Front");
        m_figures[size_t(slot)]->setVisible(false);
    }
    pose(m_slot - 1, -side, sideScale, 0);
    pose(m_slot, 0, middleScale, 1);
    pose(m_slot + 1, side, sideScale, 0);
    widgets.show(Previous, m_slot > 0);
    widgets.show(NoPrevious, m_slot == 0);
    widgets.show(Next, m_slot < slots - 1);
    widgets.show(NoNext, m_slot == slots - 1);

    const std::string texts = partners[m_slot].texts;
    widgets.setText(Name, textOf("employee_name_" + std::to_string(partners[m_slot].employee)));
    widgets.setText(SkillCondition, textOf("puzzle_skill_condition_" + texts));
    widgets.setText(SkillEffect, textOf("puzzle_skill_effect_" + texts));
    widgets.setText(OpenCondition, textOf("puzzle_char_condition_" + texts));
    for (const int ofSkill : {SkillCondition, SkillEffect, ConditionTab, EffectTab})
        widgets.show(ofSkill, hasCome(m_slot));
    widgets.show(OpenCondition, !hasCome(m_slot));
    widgets.setEnabled(Choose, canBeChosen());
}

void CharacterChoice::drawMovingChar(float share) {
    const int step = *m_moving;
    const float ahead = side * float(step), growth = (middleScale - sideScale) * share;
    for (vqSpineSprite* figure : m_figures)
        figure->setVisible(false);
    pose(m_slot - step, -ahead, sideScale - growth, 0);
    pose(m_slot, -ahead * share, middleScale - growth, 1 - share);
    pose(m_slot + step, ahead * (1 - share), sideScale + growth, share);
    pose(m_slot + 2 * step, ahead, 0.16f * share, 0);
}

void CharacterChoice::pose(int slot, float x, float scale, float light) {
    if (slot < 0 || slot >= slots)
        return;
    const auto lit = [share = isAtHand(slot) ? light : 0](float inShadow) { return std::lerp(inShadow, 1.f, share); };
    vqSpineSprite& figure = *m_figures[size_t(slot)];
    figure.setVisible(true);
    figure.setPosition({x, -70});
    figure.setScale(scale);
    figure.setColor(vqColorF{lit(0.32f), lit(0.4f), lit(0.75f), 1}); // the shadow is as blue as the room
}
}

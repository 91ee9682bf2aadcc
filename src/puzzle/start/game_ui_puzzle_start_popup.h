#pragma once
#include "framework/kit/back_button.h"
#include "framework/scenes/game_ui_stage.h"
#include "gamedata/assets.h"
#include "net/errand.h"

inline bool g_ignoreLastStage = false; // of the test pages: every stage is open, until one starts

namespace framework {
struct BoostedOutfit;
}
namespace prestage {
class CharacterChoice;
class CharacterCorner;
class ItemRow;
class LessonTurn;
class Offers;
class Sheet;
struct Item;
}

// Stands before every puzzle stage: its goals, the items to take along, who helps. It spends no heart and no item; the
// stage does. Its pieces are sheets, each a class of this folder, and all their buttons come to menuCallback().
class vqGameUiPuzzleStartPopup : public vqGameUiStage, public vqBackbuttonAction {
public:
    vqGameUiPuzzleStartPopup();
    ~vqGameUiPuzzleStartPopup() override;
    void setStartByTutorial(bool on) { m_startByTutorial = on; }                       // only the start button answers
    void offerAgain(canvas::Task leaveStage) { m_leaveStage = std::move(leaveStage); } // that was lost, and lies below
    void initGameUiStage() override;
    void update(float dt) override;
    void leave() override; // ends the challenge, and saves its run
    void setNextRemoveFromParent() { m_removeOnNextUpdate = true; }
    void menuCallback(int button); // a prestage::Button
    void clickBackbutton() override;
    int getBackButtonPriority() const { return z(); }
    int stageIndex() const { return m_stage; }

    // For its offers
    std::function<void(int button)> clicks();
    bool checkHeart();          // false: there is none, and the hearts window opens
    bool checkPopupCatAssist(); // true: the cat has come, and the start waits for another press
    bool refuseAfterSeason();   // true: the challenge has ended meanwhile, and the player is told so
    void startPuzzle();
    void changeChallengeStage();

private:
    // In start_popup_layout.cpp
    void layOpenStage();
    void drawStartPopup();
    void addStartButtons();
    void initEventUi();
    void showVideoStart();
    void explain(canvas::Vec2 about, const std::string& text); // in place of the last balloon

    bool onTouchBegan(const canvas::Touch&) override;
    void onTouchEnded(const canvas::Touch& touch) override;
    void clickInChoice(int button);
    void clickClose();
    void leaveForTown();
    void clickStart();
    void clickItem(const prestage::Item& item);
    void showAssets(); // as they are now
    void openBoost();
    void wear(const framework::BoostedOutfit& outfit);
    void openChoice();
    void closeChoice(int slot);

    int m_stage = 0;
    bool m_startByTutorial = false, m_isLocked = false, m_hasStarted = false, m_removeOnNextUpdate = false;
    canvas::Task m_leaveStage;
    float m_startX = 0; // of the plain start button
    vqGameResourceData m_shownAssets;
    net::Errand m_wearing;
    std::unique_ptr<prestage::Offers> m_offers;
    canvas::Node* m_windows = nullptr; // for those that open more beside themselves
    canvas::Weak<prestage::Sheet> m_panel, m_startButtons, m_explainBalloon;
    canvas::Weak<prestage::ItemRow> m_items;
    canvas::Weak<prestage::CharacterCorner> m_corner;
    canvas::Weak<prestage::CharacterChoice> m_choice;
    canvas::Weak<prestage::LessonTurn> m_lesson;
};

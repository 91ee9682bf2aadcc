// Questions and messages over the screen. Those of one text come through vqPopupWindowManager; those that build more
// derive from vqWindowCommonPopup.
#pragma once
#include "framework/kit/modal.h"

class vqPopupWindowListener { // counted, as nodes are: it may die before the player answers
public:
    // The button is one of framework::answer, or closeNumber.
    virtual void clickPopupWindow(int popupId, int button, void* userData) = 0;

protected:
    virtual ~vqPopupWindowListener() = default;
};

// Whoever hears the player's answer, as long as it lives.
class vqPopupAnswer {
public:
    vqPopupAnswer() = default;
    vqPopupAnswer(canvas::Counted* owner, std::function<void(int button)> told)
        : m_owner(owner)
        , m_told([told = std::move(told)](int, int button) { told(button); }) {}
    vqPopupAnswer(vqPopupWindowListener* listener, void* userData = nullptr)
        : m_owner(dynamic_cast<canvas::Counted*>(listener))
        , m_told([=](int id, int button) { listener->clickPopupWindow(id, button, userData); }) {}
    void operator()(int popupId, int button) const {
        if (m_owner)
            m_told(popupId, button);
    }

private:
    canvas::Weak<canvas::Counted> m_owner;
    std::function<void(int popupId, int button)> m_told;
};

class vqPopupWindow : public framework::Modal {
public:
    ~vqPopupWindow() override;
    enum class Board { Classic, Neo, Neo2, Neo3, Neo4, Neo5 };

    // The buttons are of framework::offer.
    void ask(int popupId, std::string_view title, int button1, int button2, vqPopupAnswer answer);
    void clickBackbutton() override;
    void update(float dt) override;
    void setClosable(bool on) { m_closable = on; } // by the back key

    void setTitle(std::string_view text);
    void updateTitle(std::string_view text); // spare; of one that has a title
    // Lays a paper on the board, with the text in the middle of the room, and answers it. Long texts wrap and shrink.
    canvas::Node* setMessage(std::string_view text, float fontSize = 32, std::optional<canvas::Rect> room = {});

protected:
    void layBoard(Board kind);
    void removeRibbon();              // for a title of its own
    virtual void clicked(int number); // of every button

private:
    void makeButtons(int look1, int look2);
    int m_id = 0;
    bool m_closable = true;
    Board m_board = Board::Neo;
    vqPopupAnswer m_answer;
};

// Popups that their owners make, fill and take away.
class vqWindowCommonPopup : public vqPopupWindow {
public:
    int initPopup(Board kind, vqPopupAnswer answer); // answers the popup's id
    static int getPopupId();                         // a new one

protected:
    void clicked(int number) override; // closes without a word; else the owner hears it and decides

private:
    int m_popupId = -1;
    vqPopupAnswer m_told;
};

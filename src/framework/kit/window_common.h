// The base of the game's windows. A window that only tells something needs no class of its own:
// openWindow<vqWindowCommon>(parent, itsTable).
#pragma once
#include "framework/kit/modal.h"

class vqSpineSprite;

class vqWindowCommon : public framework::Modal {
public:
    void initWindow(std::span<const framework::Widget> table); // every button closes it
    virtual void closeWindow();                                // not while it is locked
    void clickBackbutton() override;
    void leave() override;

    bool isRemoved() const { return m_removed; }
    void setLocked(bool on) { m_locked = on; } // while an ad plays
    void setBackKeyEnabled(bool on) { m_backKeyEnabled = on; }
    bool isBackKeyEnabled() const { return m_backKeyEnabled; } // spare
    void setClosesInTutorials(bool on) { m_closesInTutorials = on; }
    void onClose(std::function<void(vqWindowCommon&)> told) { m_told = std::move(told); } // once

    // For windows that are laid out by hand, from the upper left corner of their board; in window_extras.cpp.
    void initCommonBg(canvas::Ptr<vqSpineSprite> figure);  // spare; as the board; it plays "On" once
    canvas::Vec2 getCommonBgPos() const;                   // of a figure: its middle
    canvas::Button* addOkButton(canvas::Task answer = {}); // without an answer it closes the window
    void addExplanationWindow(std::string_view text);      // may have coloured parts
    void setExplanationWindow(std::string_view text);
    canvas::Node* setProgressTime(canvas::Vec2 place, int seconds); // answers its label; below 0 it goes

protected:
    // Lays the widgets out and darkens the screen behind them.
    void lay(std::span<const framework::Widget> table);
    void popIn();                                               // the board jumps up first
    virtual void clicked(int number);                           // of all buttons but those that close the window
    void closeUnanswered();                                     // with a word: a hotel's page came instead of a list
    void answerCloseButtons() { m_answersCloseButtons = true; } // from now on of those too

private:
    void click(int number);
    bool m_removed = false, m_locked = false, m_backKeyEnabled = true, m_closesInTutorials = false;
    bool m_answersCloseButtons = false;
    std::function<void(vqWindowCommon&)> m_told;
    canvas::Weak<canvas::Node> m_explanationBoard, m_explanation, m_progressTime;
};

template<class W, class... A> W* openWindow(canvas::Node* parent, A&&... args) {
    W* window = parent->add(canvas::build<W>(), framework::modalHeight);
    window->initWindow(std::forward<A>(args)...);
    return window;
}

constexpr bool isBackButton(int key) { return key == canvas::backKey; }

namespace framework {
// Tests and the gallery open every window that is listed here, by one of these in the window's own source file.
struct ListedWindow {
    using Open = std::function<void(canvas::Node* parent)>;
    ListedWindow(std::string name, Open open) { all().emplace(std::move(name), std::move(open)); }
    ListedWindow(std::string name, std::span<const Widget> table)
        : ListedWindow(std::move(name), [table](canvas::Node* parent) { openWindow<vqWindowCommon>(parent, table); }) {}
    static std::map<std::string, Open>& all();
};
}

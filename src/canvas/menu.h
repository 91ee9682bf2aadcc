// Buttons. A button's z is its number.
#pragma once
#include "canvas/node.h"

namespace canvas {

class Button : public Node { // anchor (0.5, 0.5), as large as its normal face
public:
    Button();
    // One node may come as two or three of the faces. Chosen and disabled may be null: then the normal one shows.
    bool init(Ptr<Node> normal, Ptr<Node> chosen, Ptr<Node> disabled, std::function<void(Button&)> clicked);
    virtual void selected();   // a finger is on it
    virtual void unselected(); // it left, or was lifted
    virtual void activate();   // the click; a release calls unselected() first
    void setEnabled(bool);
    bool enabled() const { return m_enabled; }
    bool chosen() const { return m_chosen; }
    Node* face() const; // the one that shows now
    Node* normalFace() const { return m_normal.get(); }
    Node* chosenFace() const { return m_selected.get(); }
    Node* disabledFace() const { return m_disabled.get(); }
    void setFaces(Ptr<Node> normal, Ptr<Node> chosen, Ptr<Node> disabled);
    void onClick(std::function<void(Button&)> clicked);
    void setOpacity(uint8_t) override; // covers its faces, but nothing further down

private:
    void showFace();
    Ptr<Node> m_normal, m_selected, m_disabled;
    std::shared_ptr<std::function<void(Button&)>> m_clicked; // lives through its own call
    bool m_enabled = true, m_chosen = false;
};

// Its buttons are its children. The origin of a new menu stands at half the window, whatever its parent is.
class Menu : public Node {
public:
    Menu();
    void setEnabled(bool on) { m_enabled = on; }
    bool enabled() const { return m_enabled; }
    virtual Button* hit(Vec2 world); // the button drawn last there; null when it can't be clicked

protected:
    bool isOpenAt(Vec2 world) const; // it shows, and nothing cuts it away there
    void exited() override;          // whoever is held is let go

private:
    Weak<Button> m_held;
    bool m_enabled = true;
};
}

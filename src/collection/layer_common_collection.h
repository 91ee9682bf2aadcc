// The look of a card in the lists of the book and of the choice of a person.
#pragma once
#include "framework/kit/widgets.h"

class vqLayerCommonCollection : public canvas::Layer {
public:
    virtual void initLayer(bool selected);
    virtual void updateLayer(bool selected); // shows the check mark, or takes it away

    virtual bool isSelectable() const { return false; } // the player has it
    virtual bool isShowUnselectableImage() const { return !isSelectable(); }
    virtual bool isSelected() const { return m_selected; } // spare
    virtual bool isRepresentative() const { return false; }
    virtual std::string getShowName() const { return ""; }

protected:
    void initDefaultUi();
    canvas::Node* cardBoard() const; // icons lie on it

private:
    framework::Widgets m_widgets;
    bool m_selected = false;
};

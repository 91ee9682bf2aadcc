// The card of a person who may stand for the player.
#pragma once
#include "collection/layer_common_collection.h"

class vqLayerCharacterSelect : public vqLayerCommonCollection {
public:
    // Head and shoulders in the outfit that is worn, placed for a card. Null for a person without a row.
    static canvas::Ptr<canvas::Node> getCharacterPortrait(int character);

    void initCharacter(int character, bool selected);
    void updateCharacterPortrait(); // one more, above the old one
    int getNpcIndex() const { return m_character; }

    bool isSelectable() const override;
    bool isRepresentative() const override;
    std::string getShowName() const override;

private:
    int m_character = -1;
};

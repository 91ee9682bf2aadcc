// The card of one entry of the book.
#pragma once
#include "collection/layer_common_collection.h"

struct vqGameDataCollection;

class vqLayerCharacterBook : public vqLayerCommonCollection {
public:
    void initLayerCharacterBook(int kind, const vqGameDataCollection& entry, bool selected);
    void initCharacterBook(); // adds the entry's icon
    const vqGameDataCollection* getGameDataCollection() const { return m_entry; }

    bool isSelectable() const override;
    bool isRepresentative() const override;
    std::string getShowName() const override;

private:
    const vqGameDataCollection* m_entry = nullptr;
};

/*
 * Lays out one tab of the book in five columns and shows which entry is selected. initList sorts
 * the entries and deals a card to each; updateList moves the selection over the cards already
 * dealt.
 */
#include "collection/layer_character_book_list.h"
#include "gamedata/collection.h"

vqLayerCharacterBookList::vqLayerCharacterBookList() {
    m_cardSize = {240, 248};
    m_cardGap = {13, 5};
    m_columns = 5;
}

int vqLayerCharacterBookList::initList(int kind, int selected) {
    auto entries = vqGameDataCollectionManager::the().getGameDataCollectionListBySubmenu(kind);
    std::ranges::stable_sort(entries, compareGameDataCollection);
    // Taken after sorting, so that the default is the card that stands first. For an empty tab -1
    // goes back to the caller.
    if (selected == -1 && !entries.empty())
        selected = entries.front()->index;
    deal(entries, [&](vqLayerCharacterBook& card, const vqGameDataCollection* entry) {
        card.initLayerCharacterBook(kind, *entry, entry->index == selected);
    });
    return selected;
}

void vqLayerCharacterBookList::updateList(int selected) {
    // An index that isn't in this tab leaves every card unselected.
    for (vqLayerCharacterBook* card : cards())
        card->updateLayer(card->getGameDataCollection()->index == selected);
}

vqLayerCharacterBook* vqLayerCharacterBookList::getvqLayerCharacterBookByCharacterIndex(int character) const {
    vqLayerCharacterBook* found = nullptr;
    for (vqLayerCharacterBook* card : cards())
        if (gamedata::valueOf<int>(card->getGameDataCollection()->id) == character)
            found = card;
    return found;
}

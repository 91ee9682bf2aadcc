// The entries of the collection: people, buildings, decorations and pages of the loading screen.
#pragma once
#include "gamedata/table.h"

struct vqGameDataCollection : vqGameDataCommon { // the id says what it shows
    enum Kind { Unknown = -1, Character, Building, Deco, Webtoon };
    int kind = Unknown;
    int sortOrder = 0;
    std::string openStringId;
    int openEpisode = 0; // the story whose opening shows a page; -1: there from the start
    std::string iconList, iconMain, iconListDisable;

    bool isSelectable() const;     // the player has it
    bool isRepresentative() const; // the character that stands for the player
    std::string getTitle() const;
    std::string getDetailDesc() const;
    std::string getOpenDesc() const;
};

class vqGameDataCollectionManager : public gamedata::Table<vqGameDataCollection>,
                                    public vqSingleton<vqGameDataCollectionManager> {
public:
    vqGameDataCollectionManager();
    std::vector<const vqGameDataCollection*> getGameDataCollectionListBySubmenu(int kind) const;
    std::vector<std::string> openedWebtoonLoadingIdList() const;
    const vqGameDataCollection* getWebtoonLoadingDataOpenEpisode(int story) const;
    bool isExistBuildingSetId(std::string_view id) const;
};

int getCollectionSubmenuIndexByTypeString(std::string_view name); // -1: unknown
bool compareGameDataCollection(const vqGameDataCollection*, const vqGameDataCollection*);

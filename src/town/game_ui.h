#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"
#include "engine/types.h"

class vqGameMap;

// Lies over the town's map: shows what the player owns, and finds out whom or what a tap on the map means.
class vqGameUi : public canvas::Layer, public vqSingleton<vqGameUi> {
public:
    void initGameUi();
    // One of the bars, where it stands in the town; null if that has none for this asset.
    static canvas::Node* addBar(canvas::Node& on, int asset, int z);
    void hideGameUi() { showBars(false); }
    void showGameUi() { showBars(true); }
    bool covers(const canvas::Rect& inWindow) const; // with its bars, or the main screen with its buttons

private:
    void showBars(bool on);
    bool touchBegan(const canvas::Touch&);
    void touchEnded(const canvas::Touch&);
    void tapBuilding(vqGameMap& town, CVector2<int> tile);

    CVector2<int> m_startTile;
};

inline std::string g_clickedBuildingSetId; // spare; of the building that was tapped last

/*
 * Makes the icon for an asset number from a fixed table, either as a still picture or as a
 * skeleton that plays in a loop.
 */
#include "framework/asset_icon.h"
#include "canvas/picture.h"
#include "canvas/skeleton.h"

using namespace canvas;

namespace {
struct Icon {
    int asset;
    const char* file; // of a picture; the others move
    const char* state = nullptr;
    float scale = 1;
};
constexpr Icon icons[] = {
    {0, "spine_ui/Icn_Heart.json", "Idle"},
    {1, "spine_ui/Icn_Star.json", "Idle"},
    {2, "spine_ui/Icn_Coin.json", "Idle"},
    {3, "ui/Icn_itemc01.png"},
    {4, "ui/Icn_Potato.png"},
    {5, "ui/Icn_EnergyDrink.png"},
    {6, "ui/Icn_GWatch.png"},
    {7, "ui/Icn_stageitemhem.png"},
    {8, "ui/Icn_stageitem_buddy.png"},
    {9, "ui/Icn_solarcell.png"},
    {10, "ui/Icn_watercell.png"},
    {11, "ui/Icn_thundercell.png"},
    {12, "ui/Icn_ecocell.png"},
    {13, "ui/Icn_multicell.png"},
    {101, "spine_ui/Icn_Energycell.json", "Icn_Energycell", 0.6f},
};
}

// Null for a number that the table lacks, so the caller has to check before using it.
Ptr<Node> makeAssetSprite(int asset) {
    const auto icon = std::ranges::find(icons, asset, &Icon::asset);
    if (icon == std::end(icons))
        return nullptr;
    // The missing state is what marks a still picture; its scale is not applied.
    if (!icon->state)
        return Picture::load(icon->file);
    // The moving icons share this one atlas, so a new one must have its parts in it.
    Ptr<Skeleton> moving = Skeleton::load(icon->file, "spine_ui/Spine_Gui.atlas");
    moving->play(icon->state, true);
    moving->setScale(icon->scale);
    return moving;
}

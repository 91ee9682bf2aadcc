#pragma once
#include "engine/singleton.h"
#include "engine/sprite.h"

struct vqResourceSpriteDataFrame;

// Makes sprites by the ids of the resource lists.
class vqSpriteManager : public vqSingleton<vqSpriteManager> {
public:
    canvas::Ptr<vqVwSprite> makeVwsprite(std::string_view name); // null for an unknown id
    canvas::Ptr<vqVwSprite> getSprite(const vqResourceSpriteDataFrame* record);
    // For -1 and -2 see vqResourceSpriteData.
    canvas::Ptr<vqVwSprite> makeSprite(std::string_view file, int sx, int sy, int sw, int sh, int cx, int cy);
    void loadVwSpriteTexture(std::string_view name);
    void clearVwSpriteTexture(std::string_view name); // spare

private:
    struct Maker;
    std::vector<const vqResourceSpriteDataFrame*> m_making; // each inside the one before it
};

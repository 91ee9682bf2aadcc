#include "canvas/rehearsal.h"
#include "canvas/paint.h"
#include "canvas/skeleton_data.h"
#include "canvas/textures.h"
#include "canvas/window.h"

namespace canvas {
namespace {
struct Orderer : Painter {
    Orderer() {
        constexpr float far = 1e6f;
        m_view = {-far, -far, 2 * far, 2 * far};
    }
    void quads(const Texture& texture, std::span<const Vertex> corners, Shade) override {
        if (corners.size() >= 4)
            TextureStore::the().order(texture, TextureStore::halvingsFor(texture, shrink(m_place, texture, corners)),
                                      TextureStore::Need::Later);
    }
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void pushWarp(std::function<Vec2(Vec2)>) override {}
    void popWarp() override {}
};
}

void rehearse(Node& node) {
    if (!window::isOpen())
        return;
    Orderer orderer;
    node.drawTree(orderer, node.parent() ? node.parent()->worldPlacement() : Affine{}, true);
}

bool isRehearsal(const Painter& painter) { return dynamic_cast<const Orderer*>(&painter); }

void preloadFigure(Name file, Name atlas) {
    if (!window::isOpen())
        return;
    if (const std::string& picture = skeletonData(file, atlas)->picture; !picture.empty())
        textures::preload(picture);
}
}

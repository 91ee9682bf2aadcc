// The gallery's pages of what the tables name: rewards and the collection.
#include "devtools/gallery.h"
#include "framework/kit/icons.h"
#include "gamedata/collection.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"

namespace devtools {
using namespace canvas;
namespace {

template<class Manager> void showAll(Node& page, Vec2 cell, const auto& icon, const auto& text) {
    startGame();
    Vec2 at{0, page.size().y - cell.y};
    for (auto& row : Manager::the()) {
        auto* place = page.add(build<Node>());
        place->setPosition(at);
        if (auto shown = icon(row))
            place->add(std::move(shown));
        auto* label = place->add(Text::of(text(row), {.size = 18, .box = {cell.x - 8, 0}, .h = Align::Centre}));
        label->setColor(ink);
        label->setAnchor({0.5f, 1});
        label->setPosition({cell.x / 2, 26});
        at.x += cell.x;
        if (at.x + cell.x > page.size().x)
            at = {0, at.y - cell.y};
    }
}

const GalleryPage rewards{"Rewards", [](Node& page) {
                              showAll<vqGameDataRewardManager>(
                                  page, {180, 240},
                                  [](auto& row) {
                                      auto both = build<Node>();
                                      if (auto icon = getRewardItemSprite(row.index)) {
                                          icon->setPosition({90, 170});
                                          both->add(std::move(icon));
                                      }
                                      auto inShop = getRewardItemSpriteForShop(row.index);
                                      inShop->setPosition({90, 75});
                                      both->add(std::move(inShop));
                                      return both;
                                  },
                                  [](auto& row) { return textOf(row.rewardDescId); });
                          }};

const GalleryPage collection{"Collection", [](Node& page) {
                                 showAll<vqGameDataCollectionManager>(
                                     page, {220, 310}, [](auto& row) { return getIcon(row); },
                                     [](auto& row) { return row.getTitle(); });
                             }};
}
}

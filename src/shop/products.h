// Rows of the shop's sheet: what kind of thing each sells, and how it shows itself.
#pragma once
#include "framework/kit/widgets.h"

struct vqGameDataShop;
namespace assortment {
struct Customer;
}

namespace shop {

const vqGameDataShop* productOf(int shopIndex);   // null without such a row
bool isTicket(const vqGameDataShop& product);     // a right that lasts, not goods
bool costsNoMoney(const vqGameDataShop& product); // nothing, or a video
bool brings(const vqGameDataShop& product, int asset);

assortment::Customer customer(); // the player
bool sellsStars();               // to him: not when no story is left that they would buy
bool sells(int asset);           // to him, in the normal shop

// Where the art of a product stands, by what it is.
struct ArtPlaces {
    canvas::Vec2 person, figure, picture;
    canvas::Vec2 pictureAnchor{0.5f, 0.5f};
};
void addTitleArt(framework::Widgets& widgets, const vqGameDataShop& product, const ArtPlaces& places);

void addCounter(canvas::Node& window, int asset); // the player's coins or stars, at the upper left
}

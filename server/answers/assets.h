// What a player owns. Each of these first adds the hearts that time has brought.
#pragma once
#include "server/call.h"

namespace server {
vqGameResourceData assetsOf(Call&);
void giveAssets(Call&, const vqGameResourceData&); // hearts also above their cap
void takeAssets(Call&, const vqGameResourceData&); // refuses who can't pay
void spareThePrice(Call&); // the goods of this deal were the player's already: another device has paid for them
void tellAssets(Call&);    // all amounts, and when the next heart comes

vqGameResourceData oneHeart();
}

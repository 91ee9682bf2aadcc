#include "puzzle/flow/booking.h"
#include "net/requests.h"
#include "progress/save.h"

namespace puzzle {
namespace {
enum Way { Gained, Paid };

void book(Way way, int slot, int amount, std::string_view reason) {
    vqGameResourceData bundle;
    bundle.setValue(slot, amount);
    way == Paid ? vqSave::the().useAsset(bundle) : vqSave::the().addAsset(bundle);
    netSendAddAsset(bundle, way == Paid, nullptr, reason);
}
}

void gain(int slot, int amount, std::string_view reason) {
    book(Gained, slot, amount, reason);
    vqSave::the().saveGame(false);
}

void pay(int slot, int amount, std::string_view reason) {
    book(Paid, slot, amount, reason);
    vqSave::the().saveGame(false);
}

void trade(int price, int slot, int amount, std::string_view reason) {
    book(Paid, vqGameResourceData::Coin, price, reason);
    gain(slot, amount, reason);
}
}

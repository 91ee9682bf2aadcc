// What the player gains and pays in a stage is saved and told to the server at once.
#pragma once
#include <string_view>

namespace puzzle {
void gain(int slot, int amount, std::string_view reason);
void pay(int slot, int amount, std::string_view reason);
void trade(int price, int slot, int amount, std::string_view reason); // coins for goods, in one save
}

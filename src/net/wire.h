// How the JSON texts of requests and answers travel: scrambled with the setting "scramble_key", compressed, as Base64.
#pragma once
#include "prelude.h"

namespace net {
constexpr const char* timeHeader = "Lumo-Time";        // ms since 1970, in runs that have a clock of their own
constexpr std::string_view greeting = "listening on "; // and its address: what our own server says when it is ready
constexpr std::string_view withOlderBooks = " with older books";    // behind it: the newest were damaged
constexpr int cannotWrite = 507;                                    // the status when the server's disk takes nothing
constexpr size_t longestRequest = 1 << 16, longestAnswer = 4 << 20; // the game asks with 2 KB at most

std::string scramble(std::string text); // twice gives the text again
std::string vqUrlencode(std::string_view text);

// The game's side, then the server's. Null: it isn't what it should be, or too long.
std::string packRequest(std::string text);
std::optional<std::string> unpackAnswer(std::string_view body);
std::optional<std::string> unpackRequest(std::string_view body);
std::string packAnswer(std::string text);
}

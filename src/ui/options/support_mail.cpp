/*
 * Builds the support letter's address from the text table, the player's id, the versions and the
 * device, with subject and body encoded.
 */
#include "ui/options/support_mail.h"
#include "engine/engine_root.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "gamedata/string_table.h"
#include "net/protocol.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace ui {
namespace {
// Counted before encoding, where a byte can become three: 1023 may grow to 3069.
constexpr size_t longestBody = 1023; // bytes
}

std::string encodeForMail(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    // Bytes are unsigned so that those from 0x80 up give valid digit indexes. A space, 32, gives 2
    // and 0, thus "%20".
    for (const unsigned char byte : text)
        if (byte < 0x80 && (std::isalnum(byte) || byte == '-' || byte == '.'))
            encoded += char(byte);
        else
            encoded += {'%', digits[byte / 16], digits[byte % 16]};
    return encoded;
}

std::string supportMailUrl() {
    const vqStringManager& texts = vqStringManager::the();
    const std::string build = std::to_string(net::buildNumber) + "(" + g_server.version + ")";
    const std::string body = texts.format("msg_140", player().userId, vqEngineRoot::getVersionString(), build,
                                          vqEngineRoot::the().getDeviceInfo());
    // The cut comes before the encoding, so it can't split a %XX.
    return "mailto:" + engine::settings::text("support_address") + "?subject=" + encodeForMail(textOf("msg_139")) +
           "&body=" + encodeForMail(vqStringHelper::replaceEnterCodeToLineFeed(canvas::cutText(body, longestBody)));
}
}

#include "progress/save.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/settings.h"

namespace {
constexpr const char* configFile = "config.vq";
}

vqSave::vqSave() {
    auto device = canvas::app::language();
    m_settings.language = IS_ENGLISH_TEST_SERVER ? 0 : device == "ko" ? 1 : device == "ja" ? 2 : 0;
}

int vqSave::getLanguage() const { return IS_ENGLISH_TEST_SERVER ? 0 : m_settings.language; }

bool vqSave::saveConfig() {
    static_assert(sizeof(Settings) == 20);
    return canvas::files::replaceSafely(configFile, {reinterpret_cast<const char*>(&m_settings), sizeof m_settings});
}

bool vqSave::loadConfig() {
    auto bytes = vqFile::getAppFileData(configFile);
    if (!bytes || bytes->size() < sizeof m_settings)
        return false;
    std::memcpy(&m_settings, bytes->data(), sizeof m_settings);
    return true;
}

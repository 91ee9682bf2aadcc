#pragma once

namespace net {
// On the host of the setting "game_server": the version alone, the manifest, and the files by the manifest's names.
constexpr const char *patchPath = "/patch/", *versionFile = "version.json", *manifestFile = "manifest.json";
}

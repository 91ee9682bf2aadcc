// New files from the download server, before anything of the game is read.
#include "canvas/format.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/scenes/asset_patch.h"
#include "framework/scenes/state_loading.h"
#include "gamedata/string_table.h"
#include "net/patch_path.h"
#include "platform/analytics.h"

using framework::PatchNews;

namespace {
int failures = 0; // of this run of the program, also over restarts of the game
constexpr int mostFailures = 4;

std::string patchServer() {
    const std::string own = engine::settings::text("patch_server");
    return own.empty() ? engine::settings::text("game_server") + net::patchPath : own;
}

void log(std::string_view pattern, std::string_view one = "", std::string_view two = "") {
    vqLogger::the().log(vqLogger::Debug, pattern, one, two);
}
}

void vqStateLoading::checkPatchUpdate() {
    showLoadingBar();
    const char* manifest = IS_GOOGLE_FEATURE_VERSION ? "manifest/gp_prereserve.manifest"
                           : IS_RARODEZO_TEST        ? "manifest/gp_in_test.manifest"
                                                     : "manifest/gp_real.1.4.2501.manifest";
    m_patch = add(canvas::build<framework::AssetPatch>(manifest, patchServer(), patchFolder(),
                                                       [this](const PatchNews& news) { hear(news); }));
    m_patch->checkUpdate();
}

void vqStateLoading::hear(const PatchNews& news) {
    switch (news.kind) {
    case PatchNews::NoLocalManifest: log("No local manifest file found, skip assets update."); return failPatchFile();
    case PatchNews::NoServer: m_patch->leave(); return setLoadingPhase(NoNetwork);
    case PatchNews::ManifestMissing:
    case PatchNews::ManifestBroken: log("Fail to download manifest file, update skipped."); return failPatchFile();
    case PatchNews::NewVersion: log("New version found"); return askForPatch();
    case PatchNews::UpToDate:
    case PatchNews::Finished:
        log("Update finished. %s", news.message);
        m_patchPercent = 100;
        updateLoadingBar();
        return patchFinished();
    case PatchNews::Progress: {
        m_patchPercent = news.percent;
        const char* what = news.file == net::versionFile    ? "Version file: "
                           : news.file == net::manifestFile ? "Manifest file: "
                                                            : "";
        log("progress %s%s%%", what, canvas::formatText("%.2f", {news.percent}));
        return updateLoadingBar();
    }
    case PatchNews::FileUpdated: return;
    case PatchNews::FileFailed: return log("Asset %s : %s", news.file, news.message);
    case PatchNews::Failed: log("Update failed. %s", news.message);
    }
    if (++failures <= mostFailures)
        return m_patch->downloadFailedAssets();
    log("Reach maximum fail count, exit update process");
    failures = 0;
    failPatchFile();
}

void vqStateLoading::askForPatch() {
    m_patchPercent = 0; // that was the version alone
    updateLoadingBar();
    vqPopupWindowManager::the().addPopupWindow({.parent = this,
                                                .message = textOf("msg_require_patch"),
                                                .title = textOf("msg_information"),
                                                .answer = {this, [this](int button) {
                                                               button == framework::answer::Only ? m_patch->download()
                                                                                                 : exitGame();
                                                           }}});
}

void vqStateLoading::failPatchFile() {
    trackFunnel("Path_3");
    showMessageAndExitGame(textOf("msg_patch_failed"));
}

void vqStateLoading::patchFinished() {
    trackFunnel("Path_4");
    m_patch->leave();
    vqStringManager::the().init(); // it may have come anew
    setLoadingPhase(Resources);
}

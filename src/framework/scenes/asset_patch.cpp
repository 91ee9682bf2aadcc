/*
 * Brings the downloaded files in a folder up to the server's version. init() comes first and picks
 * the local manifest, checkUpdate() compares version numbers, and download() lists the files that
 * differ and fetches them one after another. All news goes to the one function given to init().
 * The new manifest is written last, once no file is missing, so a download that was cut short
 * still counts as the old version and is taken up again next time.
 */
#include "framework/scenes/asset_patch.h"
#include "canvas/files.h"
#include "canvas/http.h"
#include "canvas/json.h"
#include "engine/lib.h"
#include "engine/string_helper.h"
#include "gamedata/cipher.h"
#include "net/patch_path.h"
#include "net/wire.h"
#include <filesystem>

using namespace canvas;
using net::manifestFile, net::versionFile;

namespace framework {
namespace {
constexpr const char* keptManifest = "project.manifest"; // of what the folder holds
constexpr size_t longestVersion = 1 << 12, longestManifest = 8 << 20;

// Lists are compared part by part as numbers, so 1.10 is newer than 1.9, which plain text would
// get wrong. When one is the beginning of the other the longer is newer: 1.2.0 comes after 1.2.
std::vector<int> numbers(const std::string& version) {
    std::vector<int> numbers;
    for (const std::string& part : vqLib::Tokenize(version, "."))
        numbers.push_back(vqStringHelper::parseInt(part));
    return numbers;
}

// In one folder, beside the manifest itself.
bool canAllStand(const std::map<std::string, std::string>& files) {
    const auto isTaken = [&](const std::string& name) { return name == keptManifest || files.contains(name); };
    return std::ranges::all_of(files, [&](const auto& file) {
        const std::string& name = file.first;
        // Looks at each folder on the way to the file: for a/b/c these are a and a/b. If one is
        // also listed as a file, it would have to be file and folder at once, and the whole
        // manifest is refused.
        for (size_t slash = name.find('/'); slash != name.npos; slash = name.find('/', slash + 1))
            if (isTaken(name.substr(0, slash)))
                return false;
        return files::isSafeName(name) && name != keptManifest;
    });
}

// The parts are encoded one by one, so the slashes between them stay slashes.
std::string inAnAddress(const std::string& file) {
    std::string path;
    for (const std::string& part : vqLib::Tokenize(file, "/"))
        path += (path.empty() ? "" : "/") + net::vqUrlencode(part);
    return path;
}
}

// Missing text, broken JSON, a wrong type and names that can't stand together all give nothing, so
// callers have a single case to check.
std::optional<AssetPatch::Manifest> AssetPatch::Manifest::read(const std::optional<std::string>& text) {
    const auto json = text ? Json::parse(*text) : std::nullopt;
    if (!json || !(*json)["version"].isText() || !(*json)["files"].isObject())
        return {};
    Manifest manifest{(*json)["version"].text(), {}};
    for (const auto& [name, sum] : (*json)["files"].members())
        manifest.files[name] = sum.text();
    return canAllStand(manifest.files) ? std::optional(manifest) : std::nullopt;
}

bool AssetPatch::init(const std::string& packedManifest, std::string server, std::string folder, Told told) {
    m_server = std::move(server);
    m_folder = std::move(folder);
    m_told = std::move(told);
    m_local = Manifest::read(files::read(packedManifest));
    auto kept = Manifest::read(files::readWhole(m_folder + keptManifest));
    // Without a kept manifest the packed one counts and the folder is left alone, so isHere() can
    // still use files from a first download that never finished. A missing packed manifest is
    // reported later, by checkUpdate().
    if (!m_local || !kept)
        return true;
    // At equal versions the kept manifest wins, as it tells what the folder holds. If the game
    // brings 1.3 and the folder has 1.2, the folder is deleted, since its files are older than the
    // packed ones.
    if (numbers(kept->version) >= numbers(m_local->version))
        m_local = std::move(kept);
    else { // the game itself was updated since
        std::error_code ignored;
        std::filesystem::remove_all(m_folder, ignored);
    }
    return true;
}

void AssetPatch::checkUpdate() {
    if (!m_local)
        return tell({PatchNews::NoLocalManifest});
    const auto came = [this](const HttpReply& reply) {
        const auto json = reply.ok ? Json::parse(reply.body) : std::nullopt;
        // Status 0 means that no server answered at all; any other failure means that one did, but
        // without the file.
        if (!reply.ok)
            return tell({reply.status == 0 ? PatchNews::NoServer : PatchNews::ManifestMissing});
        if (!json || !(*json)["version"].isText())
            return tell({PatchNews::ManifestBroken});
        tell({PatchNews::Progress, versionFile, "", 100});
        const bool isNew = numbers((*json)["version"].text()) > numbers(m_local->version);
        tell({isNew ? PatchNews::NewVersion : PatchNews::UpToDate});
    };
    get(m_server + versionFile, this, came, longestVersion);
}

void AssetPatch::download() {
    const auto came = [this](const HttpReply& reply) {
        if (!reply.ok)
            return tell({reply.status == 0 ? PatchNews::NoServer : PatchNews::ManifestMissing});
        auto manifest = Manifest::read(reply.body);
        if (!manifest)
            return tell({PatchNews::ManifestBroken});
        if (numbers(manifest->version) <= numbers(m_local->version)) // the server isn't ready for what it promised
            return tell({PatchNews::UpToDate});
        tell({PatchNews::Progress, manifestFile, "", 100});
        m_new = std::move(*manifest);
        m_newText = reply.body;
        // A file is wanted if its sum is new or changed and the folder doesn't hold the right
        // bytes already. The manifests are compared first, so only files that differ are read and
        // hashed.
        for (const auto& [name, sum] : m_new.files)
            if (const auto old = m_local->files.find(name);
                (old == m_local->files.end() || old->second != sum) && !isHere(name, sum))
                m_wanted.push_back(name);
        // With nothing wanted this is 0, but downloadNext() then finishes before it divides by it.
        m_all = m_wanted.size();
        downloadNext();
    };
    get(m_server + manifestFile, this, came, longestManifest);
}

// m_all keeps its value, so the progress goes on from the files that are already done. The failed
// list is emptied because the new round fills it again.
void AssetPatch::downloadFailedAssets() {
    m_wanted = std::exchange(m_failed, {});
    downloadNext();
}

// Each reply starts the next file, so only one is on its way at a time. A failure doesn't stop the
// others; it is counted at the end, and then the manifest isn't written.
void AssetPatch::downloadNext() {
    if (m_wanted.empty()) {
        if (!m_failed.empty())
            return tell({PatchNews::Failed, "", std::to_string(m_failed.size()) + " files are missing"});
        if (!keep(keptManifest, m_newText))
            return tell({PatchNews::Failed, "", "the manifest can't be written"});
        return tell({PatchNews::Finished, "", m_new.version});
    }
    const std::string name = m_wanted.back();
    m_wanted.pop_back();
    get(m_server + inAnAddress(name), this, [this, name](const HttpReply& reply) {
        // The sum is checked before keep(), so damaged bytes don't replace a file in the folder.
        if (reply.ok && sha256(reply.body) == m_new.files[name] && keep(name, reply.body))
            tell({PatchNews::FileUpdated, name});
        else {
            m_failed.push_back(name);
            tell({PatchNews::FileFailed, name, reply.ok ? "is damaged" : reply.error});
        }
        // Counts only files that arrived: of 10, with 4 still waiting and 1 failed, 5 are done,
        // which makes 50.
        tell({PatchNews::Progress, "", "", float(m_all - m_wanted.size() - m_failed.size()) * 100 / float(m_all)});
        downloadNext();
    });
}

// Names may contain folders, so these are made first. If that fails, the write fails too, and its
// result is what the caller gets.
bool AssetPatch::keep(const std::string& name, std::string_view bytes) {
    std::error_code ignored; // writing tells
    std::filesystem::create_directories(std::filesystem::path(m_folder + name).parent_path(), ignored);
    return files::replaceSafely(m_folder + name, bytes);
}

bool AssetPatch::isHere(const std::string& name, const std::string& sum) const { // from a download that was cut short
    const auto bytes = files::readWhole(m_folder + name);
    return bytes && sha256(*bytes) == sum;
}
}

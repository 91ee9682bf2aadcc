// Brings the packed files up to date. What is new lands in a folder that is searched before the package.
#pragma once
#include "canvas/node.h"

namespace framework {

struct PatchNews {
    enum Kind {
        NoLocalManifest,
        NoServer,        // nobody answers
        ManifestMissing, // on the server
        ManifestBroken,
        NewVersion,
        UpToDate,
        Progress,
        FileUpdated,
        FileFailed,
        Finished,
        Failed // some files are missing: downloadFailedAssets() tries them again
    };
    Kind kind;
    std::string file{}, message{};
    float percent = 0;
};

// A manifest is {"version": "1.4.2", "files": {"ui/a.png": its SHA-256, ...}}. The server has it as "manifest.json",
// the version alone in "version.json", and the files by their names.
class AssetPatch : public canvas::Node {
public:
    using Told = std::function<void(const PatchNews&)>;

    bool init(const std::string& packedManifest, std::string server, std::string folder, Told told);
    void checkUpdate();
    void download();
    void downloadFailedAssets();

private:
    struct Manifest {
        std::string version;
        std::map<std::string, std::string> files; // the sums by the names
        static std::optional<Manifest> read(const std::optional<std::string>& text);
    };
    void tell(PatchNews news) { m_told(news); }
    void downloadNext();
    bool keep(const std::string& name, std::string_view bytes); // false: it can't be written
    bool isHere(const std::string& name, const std::string& sum) const;

    std::string m_server, m_folder;
    Told m_told;
    std::optional<Manifest> m_local;
    Manifest m_new;
    std::string m_newText;
    std::vector<std::string> m_wanted, m_failed;
    size_t m_all = 0;
};
}

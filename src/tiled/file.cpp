#include "tiled/file.h"
#include "tiled/cells.h"
#include <charconv>
#include <fstream>
#include <sstream>
#include <tinyxml2.h>

using tinyxml2::XMLElement;

namespace tiled {
namespace {
constexpr int maxSide = 8192;
constexpr int64_t maxCells = 1 << 25; // of all layers together
constexpr int maxPixels = 1 << 14;    // of a tile, a gap or a picture: sums over a whole map stay numbers

std::string_view text(const XMLElement* element, const char* name) {
    const char* value = element->Attribute(name);
    return value ? value : "";
}

int number(const XMLElement* element, const char* name, int missing) {
    std::string_view value = text(element, name);
    double number = 0;
    value.remove_prefix(std::min(value.find_first_not_of(" +"), value.size()));
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    if (error != std::errc{} || end != value.data() + value.size() || !(std::abs(number) < 2147483648.0))
        return missing;
    return int(number);
}

template<class Do> void eachChild(const XMLElement* parent, const char* name, Do&& act) {
    for (const XMLElement* child = parent->FirstChildElement(name); child; child = child->NextSiblingElement(name))
        act(child);
}
}

struct File::Parsed {
    tinyxml2::XMLDocument document;
    const XMLElement* root = nullptr;
    Surroundings around;
    int width = 0, height = 0;

    void complain(const std::string& what) const {
        if (around.complain)
            around.complain("map " + around.fileName + ": " + what);
    }
    int pixels(const XMLElement* element, const char* name, int missing) const;
    void readSize();
    const XMLElement* findLayer(std::string_view name) const;
    void readTileset(const XMLElement* element, std::optional<int> firstGid, std::vector<Tileset>& to, int depth) const;
    void readNotes(const XMLElement* tile, int firstGid, std::vector<Tileset>& to) const;
    std::vector<Gid> readCells(const XMLElement* layer) const;
    std::optional<Layer> readLayer(const XMLElement* layer, int index) const;
    ObjectLayer readObjects(const XMLElement* group, int index) const;
};

File::File(std::unique_ptr<Parsed> parsed)
    : m_parsed(std::move(parsed)) {}
File::File(File&&) noexcept = default;
File& File::operator=(File&&) noexcept = default;
File::~File() = default;

std::optional<File> File::parse(std::string_view text, Surroundings around) {
    auto parsed = std::make_unique<Parsed>();
    parsed->around = std::move(around);
    if (parsed->document.Parse(text.data(), text.size()) != tinyxml2::XML_SUCCESS) {
        parsed->complain("does not parse, line " + std::to_string(parsed->document.ErrorLineNum()));
        return {};
    }
    parsed->root = parsed->document.FirstChildElement("map");
    if (!parsed->root) {
        parsed->complain("is no map");
        return {};
    }
    parsed->readSize();
    return File(std::move(parsed));
}

int File::Parsed::pixels(const XMLElement* element, const char* name, int missing) const {
    const int value = number(element, name, missing);
    if (std::abs(value) <= maxPixels)
        return value;
    complain("a " + std::string(name) + " of " + std::to_string(value) + " cannot be");
    return missing;
}

void File::Parsed::readSize() {
    width = number(root, "width", -1);
    height = number(root, "height", -1);
    int64_t layers = 0;
    eachChild(root, "layer", [&](const XMLElement*) { ++layers; });
    const bool isSound = width >= 0 && height >= 0 && width <= maxSide && height <= maxSide &&
                         std::max<int64_t>(layers, 1) * width * height <= maxCells;
    if (isSound)
        return;
    complain("a size of " + std::to_string(width) + " x " + std::to_string(height) + " cannot be, in " +
             std::to_string(layers) + " layers");
    width = height = 0;
}

Map File::read(const Choice& choice) const {
    const Parsed& file = *m_parsed;
    Map map;
    if (text(file.root, "orientation") == "orthogonal")
        map.orientation = Orientation::Orthogonal;
    if (text(file.root, "orientation") == "isometric")
        map.orientation = Orientation::Isometric;
    map.width = file.width;
    map.height = file.height;
    map.tileWidth = file.pixels(file.root, "tilewidth", -1);
    map.tileHeight = file.pixels(file.root, "tileheight", -1);
    eachChild(file.root, "tileset", [&](auto* e) { file.readTileset(e, {}, map.tilesets, 0); });

    std::unordered_map<std::string_view, int> wanted;
    for (size_t i = 0; i < choice.wanted.size(); ++i)
        wanted.emplace(choice.wanted[i], int(i));
    int index = 0;
    auto add = [&](const XMLElement* element, int place) {
        std::optional<Layer> layer = file.readLayer(element, index);
        if (layer) {
            layer->wanted = place;
            map.layers.push_back(std::move(*layer));
        }
    };
    eachChild(file.root, nullptr, [&](const XMLElement* element) {
        const std::string_view kind = element->Name();
        if (kind == "layer" && !wanted.empty()) {
            const auto place = wanted.find(text(element, "name"));
            if (place != wanted.end())
                add(element, place->second);
            ++index;
        } else if (kind == "layer" && number(element, "visible", -1) != 0) {
            if (choice.only.empty() || text(element, "name") == choice.only)
                add(element, -1);
            ++index;
        } else if (kind == "objectgroup" && wanted.empty()) {
            map.objectLayers.push_back(file.readObjects(element, index));
            ++index;
        }
    });
    return map;
}

const XMLElement* File::Parsed::findLayer(std::string_view name) const {
    const XMLElement* element = root->FirstChildElement("layer");
    while (element && text(element, "name") != name)
        element = element->NextSiblingElement("layer");
    return element;
}

std::vector<Gid> File::cells(std::string_view name) const {
    const XMLElement* element = m_parsed->findLayer(name);
    return element ? m_parsed->readCells(element) : std::vector<Gid>();
}

std::optional<Layer> File::layer(std::string_view name) const {
    const XMLElement* element = m_parsed->findLayer(name);
    return element ? m_parsed->readLayer(element, 0) : std::nullopt;
}

// --- tilesets ---

void File::Parsed::readTileset(const XMLElement* element, std::optional<int> firstGid, std::vector<Tileset>& to,
                               int depth) const {
    const int first = firstGid ? *firstGid : number(element, "firstgid", -1);
    const std::string source(text(element, "source"));
    if (!source.empty()) {
        tinyxml2::XMLDocument other;
        const std::optional<std::string> content =
            depth < 4 && around.readFile ? around.readFile(source) : std::nullopt;
        const bool isSound = content && other.Parse(content->data(), content->size()) == tinyxml2::XML_SUCCESS;
        if (const XMLElement* set = isSound ? other.FirstChildElement("tileset") : nullptr)
            readTileset(set, first, to, depth + 1);
        else
            complain("tileset " + source + " is missing or broken");
        return;
    }
    Tileset set;
    set.name = text(element, "name");
    set.firstGid = first;
    set.tileWidth = pixels(element, "tilewidth", -1);
    set.tileHeight = pixels(element, "tileheight", -1);
    set.spacing = pixels(element, "spacing", 0);
    set.margin = pixels(element, "margin", 0);
    // The picture's size decides how many tiles there are. Where it isn't written down, the counts of the set do.
    set.columns = std::max(0, number(element, "columns", 0));
    set.rows = set.columns > 0 ? std::max(0, number(element, "tilecount", 0)) / set.columns : 0;
    bool isCut = false; // only tiles of a picture that came before can carry notes
    const auto cut = [&] {
        to.push_back(set);
        isCut = true;
    };
    if (!element->FirstChildElement("image") && set.rows > 0)
        cut();
    eachChild(element, nullptr, [&](const XMLElement* child) {
        const std::string_view kind = child->Name();
        if (kind == "image" && !isCut) {
            set.image = text(child, "source");
            if (set.image.ends_with(".png"))
                set.image.resize(set.image.size() - 4);
            const int width = pixels(child, "width", -1), height = pixels(child, "height", -1);
            if (width > 0)
                set.columns = set.tileWidth > 0 ? width / set.tileWidth : 0;
            if (height > 0)
                set.rows = set.tileHeight > 0 ? height / set.tileHeight : 0;
            if (set.columns == 0 || set.rows == 0)
                complain("tileset " + set.name + " does not say how many tiles it has");
            cut();
        } else if (kind == "tile" && isCut)
            readNotes(child, first, to);
    });
}

void File::Parsed::readNotes(const XMLElement* tile, int firstGid, std::vector<Tileset>& to) const {
    const XMLElement* properties = tile->FirstChildElement("properties");
    const int id = number(tile, "id", -1);
    if (!properties || id < 0 || firstGid < 0)
        return;
    const int64_t gid = int64_t(firstGid) + id;
    const auto owner = std::find_if(to.begin(), to.end(), [=](const Tileset& s) { return s.holds(Gid(gid)); });
    if (owner == to.end())
        return;
    const int local = int(gid - owner->firstGid);
    auto at = std::partition_point(owner->notes.begin(), owner->notes.end(), [=](auto& n) { return n.first < local; });
    if (at == owner->notes.end() || at->first != local)
        at = owner->notes.insert(at, {local, {}});
    at->second.id = id;
    at->second.type = text(tile, "type");
    eachChild(properties, "property", [&](const XMLElement* property) {
        at->second.properties.emplace_back(text(property, "name"), text(property, "value"));
    });
}

// --- layers ---

std::optional<Layer> File::Parsed::readLayer(const XMLElement* element, int index) const {
    Layer layer;
    layer.name = text(element, "name");
    if (layer.name.starts_with("_TEST")) // the author's try-outs
        return {};
    layer.index = index;
    layer.isVisible = number(element, "visible", -1) != 0;
    if (const XMLElement* properties = element->FirstChildElement("properties"))
        eachChild(properties, "property", [&](const XMLElement* property) {
            if (text(property, "name") == "ignore_zorder")
                layer.ignoresZOrder = text(property, "value") == "true";
        });
    layer.width = width;
    layer.height = height;
    layer.cells = readCells(element);
    return layer;
}

std::vector<Gid> File::Parsed::readCells(const XMLElement* layer) const {
    const size_t count = size_t(width) * size_t(height);
    const XMLElement* data = layer->FirstChildElement("data");
    const char* written = data ? data->GetText() : nullptr;
    const std::string_view encoding = data ? text(data, "encoding") : "";
    Cells cells;
    if (written && encoding == "csv")
        cells = fromCsv(written, count);
    else if (written && encoding == "base64" && text(data, "compression") == "zlib")
        cells = fromPackedBase64(written, count);
    if (!cells.isSound || cells.gids.size() < count)
        complain("layer " + std::string(text(layer, "name")) + " has unreadable, missing or surplus cells");
    cells.gids.resize(count);
    return std::move(cells.gids);
}

ObjectLayer File::Parsed::readObjects(const XMLElement* group, int index) const {
    ObjectLayer layer{
        std::string(text(group, "name")), index, number(group, "tilewidth", -1), number(group, "tileheight", -1), {}};
    eachChild(group, "object", [&](const XMLElement* object) {
        const std::string_view written = text(object, "gid");
        Gid gid = 0;
        std::from_chars(written.data(), written.data() + written.size(), gid);
        if (gid) // shapes and points have none
            layer.objects.push_back({gid, number(object, "x", -1), number(object, "y", -1)});
    });
    return layer;
}

std::optional<Map> readMapFile(const std::string& path, std::function<void(const std::string&)> complain) {
    auto read = [](const std::string& name) -> std::optional<std::string> {
        std::ifstream stream(name, std::ios::binary);
        std::ostringstream content;
        if (!stream || !(content << stream.rdbuf()))
            return {};
        return std::move(content).str();
    };
    const std::optional<std::string> content = read(path);
    if (!content) {
        complain("map " + path + ": cannot be read");
        return {};
    }
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    const std::optional<File> file =
        File::parse(*content, {path, [&](const std::string& name) { return read(folder + name); }, complain});
    return file ? std::optional(file->read()) : std::nullopt;
}
}

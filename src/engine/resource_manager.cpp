/*
 * Reads lists of fonts, sounds and sprites from XML and answers questions about them by id.
 * loadResourceFile() first puts what holds for the whole list into members, then passes the
 * children of the root one by one to read(), which picks a loader by the element's name. The
 * loaders take those settings from the members, so they must be set before the first entry. The
 * four kinds of sprite end in keepSprite(), which adds what they have in common. An id that comes
 * again, in the same list or a later one, replaces the earlier entry.
 */
#include "engine/resource_manager.h"
#include "canvas/sound.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/sprite_manager.h"
#include "engine/string_helper.h"
#include "engine/xml.h"
#include <numbers>
#include <tinyxml2.h>

namespace {
using Element = tinyxml2::XMLElement;
using Xml = vqTinyXmlSystem;

// The fallback is itself the variable handed to the helper, so it is what comes back when the
// helper leaves it alone.
std::string text(const Element* e, const char* name, std::string value = "") {
    Xml::getStringAttributeValue(e, name, value);
    return value;
}
int whole(const Element* e, const char* name, int otherwise) { return Xml::getIntAttributeValue(e, name, otherwise); }
CVector2<float> pair(const Element* e, const char* name, CVector2<float> otherwise) {
    return Xml::getVector2fAttributeValue(e, name, otherwise);
}
// The lists give degrees: 90 becomes about 1.571.
float radians(const Element* e) {
    return Xml::getFloatAttributeValue(e, "rotate", 0) * std::numbers::pi_v<float> / 180;
}

void complain(const std::string& id, std::string_view what) {
    vqLogger::the().log(vqLogger::Error, "anisprite %s: %s", id, what);
}

// How long each frame stands. Data that gives no sound length counts as one tenth of a second, or one frame.
std::vector<float> durations(const vqResourceAniSpriteData& ani, const Element* e, const std::string& id) {
    // A piece counts frames, not seconds: "5/5/10" at 10 fps gives 0.5, 0.5 and 1 second.
    const std::vector<std::string> sequence = vqLib::Tokenize(text(e, "framesequence"), "/");
    // A mismatch is only logged; the lengths still follow the sequence and the number of frames,
    // not framesize.
    if (int(sequence.size()) != ani.framesize)
        vqLogger::the().log(vqLogger::Error, "anisprite %s framesize=%d but framesquence size=%d", id, ani.framesize,
                            sequence.size());
    // A missing fps arrives as -1. Without the replacement the divisions below would give negative
    // or infinite lengths.
    int fps = ani.fps;
    if (fps < 1) {
        complain(id, "fps must be 1 or more");
        fps = 10;
    }
    std::vector<float> seconds;
    // Negative pieces count as 0, so the start times summed up from them can't run backwards.
    for (const std::string& piece : sequence)
        seconds.push_back(float(std::max(0, vqStringHelper::parseInt(piece))) / float(fps));
    // The larger size keeps this from cutting anything off and gives setTimes() a length for every
    // frame. Three frames with "4/4" at 20 fps stand 0.2, 0.2 and 0.05 seconds.
    seconds.resize(std::max(ani.frames.size(), seconds.size()), 1.f / float(fps));
    return seconds;
}

// The values stand in the order of vqAniData's fields. The start time read from "frame" lasts only
// if setTimes() doesn't run afterwards.
vqAniData readFrame(const Element* part) {
    return {text(part, "sprite"),
            Xml::getFloatAttributeValue(part, "frame", 0),
            pair(part, "scale", {1, 1}),
            pair(part, "pos", {}),
            radians(part),
            Xml::getFloatAttributeValue(part, "alpha", 1),
            Xml::getBoolAttributeValue(part, "center", false)};
}

// Frames without "linerPos" keep their own "pos" unless a later one has it; then those in between
// are spread evenly. With the anchored frame at x = 0 and the third one after it at "linerPos" x =
// 30, the two between get 10 and 20.
std::vector<vqAniData> readFrames(const Element* e) {
    std::vector<vqAniData> frames;
    size_t anchored = 0; // a place to which the frames since the last such one move in a straight line
    for (const Element* part = e->FirstChildElement("anidata"); part; part = part->NextSiblingElement("anidata")) {
        frames.push_back(readFrame(part));
        // Stands for a missing attribute, so a real target can't have exactly this value.
        constexpr CVector2<float> none{-9999, -9999};
        const CVector2<float> target = pair(part, "linerPos", none);
        if (target == none)
            continue;
        const size_t last = frames.size() - 1;
        // The divisor can't be 0: the body runs only if at least one frame lies between the two
        // places. If the very first frame has a target, nothing is spread.
        for (size_t i = anchored + 1; i < last; ++i)
            frames[i].pos = frames[i - 1].pos + (target - frames[anchored].pos) / float(last - anchored);
        // Set directly rather than by one more step, so rounding doesn't add up from one stretch
        // to the next.
        frames[last].pos = target;
        anchored = last;
    }
    return frames;
}

// From the sequence: when each frame begins, and which of them every pass but the first plays.
void setTimes(vqResourceAniSpriteData& ani, const Element* e, const std::string& id) {
    const std::vector<float> lengths = durations(ani, e, id);
    // Happens only with neither frames nor a sequence; start and end then stay as the element gave
    // them.
    if (lengths.empty())
        return;
    // From here on the sequence decides, and the "startframe" and "endframe" of the element are
    // dropped.
    ani.start = ani.end = 0;
    for (size_t i = 0; i < ani.frames.size(); ++i) {
        // The end so far is where the next frame begins: lengths of 0.5, 0.5 and 1 give starts at
        // 0, 0.5 and 1 and an end at 2.
        ani.frames[i].frame = ani.end;
        ani.end += lengths[i];
    }
    // Two frame indices, counted from 0 and read as a pair of floats; without the attribute all
    // frames up to framesize repeat.
    const CVector2<float> repeat = pair(e, "repeatframe", {0, float(ani.framesize - 1)});
    ani.firstRepeated = int(repeat.x);
    ani.lastRepeated = int(repeat.y);
    const int count = int(ani.frames.size());
    // Checked against the frames really read, not framesize. With no frames there is nothing to
    // check, and loadAniSprite() reports that case.
    if (count > 0 && (ani.firstRepeated < 0 || ani.firstRepeated >= count)) {
        complain(id, "repeatframe names no frame");
        ani.firstRepeated = 0;
    }
}

vqResourceAniSpriteData loadAniSprite(const Element* e) {
    const std::string id = text(e, "id");
    vqResourceAniSpriteData ani{.start = Xml::getFloatAttributeValue(e, "startframe", 0),
                                .end = Xml::getFloatAttributeValue(e, "endframe", 0),
                                .isloop = Xml::getBoolAttributeValue(e, "isloop", false),
                                .framesize = whole(e, "framesize", -1),
                                .fps = whole(e, "fps", -1),
                                .frames = readFrames(e)};
    ani.lastRepeated = int(ani.frames.size());
    // Without a framesize the times come from the "frame" of each picture and from "startframe"
    // and "endframe".
    if (ani.framesize >= 1)
        setTimes(ani, e, id);
    // An animation without frames is reported but still returned and kept, so whoever plays it
    // must expect an empty vector.
    if (ani.frames.empty())
        complain(id, "no frames");
    return ani;
}

// Entries keep the order of the file, doubles included. The sprites are only named here, not
// looked up.
vqResourceSpriteListData loadSpriteList(const Element* e) {
    vqResourceSpriteListData list{text(e, "default"), {}};
    for (const Element* entry = e->FirstChildElement("listdata"); entry; entry = entry->NextSiblingElement("listdata"))
        list.entries.push_back({text(entry, "id"), text(entry, "sprite")});
    return list;
}

vqResourceSpriteFrameData loadSpriteFrame(const Element* e) {
    vqResourceSpriteFrameData frame;
    frame.scale = pair(e, "scale", {1, 1});
    const std::string main = text(e, "mainframe");
    for (const Element* part = e->FirstChildElement("sprite"); part; part = part->NextSiblingElement("sprite")) {
        frame.parts.push_back({text(part, "id"), pair(part, "pos", {}), pair(part, "scale", {1, 1}),
                               Xml::getFloatAttributeValue(part, "alpha", 1)});
        // The index of the part just added. If several parts have this id the last one counts; if
        // none has it, main stays 0, which is no valid index when there are no parts.
        if (frame.parts.back().id == main)
            frame.main = int(frame.parts.size()) - 1;
    }
    return frame;
}

// The maps compare with std::less<>, so a string_view is looked up without building a string. The
// pointer holds until the entry is erased; loading the same id again changes the value behind it.
template<class Map> auto* findIn(const Map& map, std::string_view id) {
    const auto found = map.find(id);
    return found == map.end() ? nullptr : &found->second;
}
}

// Expects the extension without its dot: "ogg" becomes ".ogg".
void vqResourceManager::setSoundExtension(const std::string& extension) { WAV_EXTENSION = "." + extension; }

bool vqResourceManager::loadResourceFile(const std::string& file, bool preload, bool plainNames, bool force,
                                         const Progress& progress) {
    vqLogger& logger = vqLogger::the();
    const bool known = std::ranges::find(m_files, file) != m_files.end();
    if (known && !force) {
        logger.log(vqLogger::Debug, "vqResourceManager::loadResourceFile load existing file so pass [" + file + "]");
        return false;
    }
    logger.log(vqLogger::Debug, "vqResourceManager::loadResourceFile load [" + file + "]");
    // Noted before the file is opened, so a list that failed to load counts as known too and needs
    // force for another try.
    if (!known)
        m_files.push_back(file);
    m_preload = preload;
    m_plainNames = plainNames;
    vqTinyXmlSystem xml;
    if (!xml.loadFile(file))
        return false;
    const Element* root = xml.getFirstChildElement("resource");
    // A readable file with another root counts as loaded, though nothing comes from it.
    if (!root)
        return true;
    logger.log(vqLogger::Debug, "load resource group = " + text(root, "group"));
    // Belongs to the whole list; loadSprite() copies it into each plain sprite.
    m_forTile = Xml::getBoolAttributeValue(root, "for_tile", false);
    // Counted in a pass of its own, because progress is told the total from the first entry on.
    // Three entries report 0, 1 and 2 of 3.
    int count = 0, index = 0;
    for (const Element* e = root->FirstChildElement(); e; e = e->NextSiblingElement())
        ++count;
    for (const Element* e = root->FirstChildElement(); e; e = e->NextSiblingElement()) {
        // Calling an empty std::function would throw.
        if (progress)
            progress(file, index, count);
        ++index;
        read(e);
    }
    return true;
}

// Elements of any other name are passed over without a message.
void vqResourceManager::read(const Element* e) {
    const std::string_view kind = e->Name();
    if (kind == "font")
        loadFont(e);
    else if (kind == "sound")
        loadSound(e);
    else if (kind == "sprite")
        keepSprite(e, loadSprite(e));
    else if (kind == "anisprite")
        keepSprite(e, loadAniSprite(e));
    else if (kind == "spritelist")
        keepSprite(e, loadSpriteList(e));
    else if (kind == "spriteframe")
        keepSprite(e, loadSpriteFrame(e));
}

// The scaled size is what gets stored, so a new font scale affects only fonts loaded after it.
// Fractions are cut off: 25 at 1.5 gives 37.
void vqResourceManager::loadFont(const Element* e) {
    const std::string id = text(e, "id");
    m_fonts.insert_or_assign(id, vqFontData{id, text(e, "name"), text(e, "clone"),
                                            int(m_fontScale * float(whole(e, "size", -1))), pair(e, "scale", {1, 1})});
}

void vqResourceManager::loadSound(const Element* e) {
    const std::string id = text(e, "id"), type = text(e, "type", "wav");
    m_sounds.insert_or_assign(id, vqSoundData{id, nameOf(text(e, "name")), type});
    // The preloaded file is named by id and extension, not by the path just stored; other types
    // wait until they are used.
    if (m_preload && type == "wav") {
        vqLogger::the().log(vqLogger::Info, "vqResourceManager::loadSound " + id + WAV_EXTENSION);
        canvas::effects::preload(id + WAV_EXTENSION);
    }
}

// With plain names off, "a.png" under the root path "res" becomes "res/a.png".
vqResourceSpriteData vqResourceManager::loadSprite(const Element* e) const {
    return {.texturename = nameOf(text(e, "texturename")),
            .blend = text(e, "blend"),
            .sx = whole(e, "sx", 0),
            .sy = whole(e, "sy", 0),
            .sw = whole(e, "sw", -1),
            .sh = whole(e, "sh", -1),
            .cx = whole(e, "cx", 0),
            .cy = whole(e, "cy", 0),
            .flip_lr = Xml::getBoolAttributeValue(e, "flip_lr", false),
            .flip_ud = Xml::getBoolAttributeValue(e, "flip_ud", false),
            .scale = pair(e, "scale", {1, 1}),
            .rotate = radians(e),
            .forTile = m_forTile};
}

// Each loader's result turns into its own alternative of the variant, which later tells what kind
// of sprite the id stands for.
void vqResourceManager::keepSprite(const Element* e, decltype(vqResourceSpriteDataFrame::what) what) {
    const auto rect = [e](const char* name) { return Xml::getRectfAttributeValue(e, name, noRect); };
    const std::string id = text(e, "id");
    // Stored before the preload below, which passes on nothing but the id.
    m_sprites.insert_or_assign(
        id, vqResourceSpriteDataFrame{
                id, rect("collision_rect"), {rect("rect_0"), rect("rect_1"), rect("rect_2")}, std::move(what)});
    if (m_preload)
        vqSpriteManager::the().loadVwSpriteTexture(id);
}

// Null for an unknown id. Don't hold the pointer across clearSpriteDataMap().
const vqResourceSpriteDataFrame* vqResourceManager::getSpriteData(std::string_view id) const {
    return findIn(m_sprites, id);
}
const vqFontData* vqResourceManager::getFontData(std::string_view id) const { return findIn(m_fonts, id); }
const vqSoundData& vqResourceManager::getSoundData(std::string_view id) const {
    // Static, so that the reference returned for an unknown id stays valid.
    static const vqSoundData none;
    const vqSoundData* sound = findIn(m_sounds, id);
    return sound ? *sound : none;
}

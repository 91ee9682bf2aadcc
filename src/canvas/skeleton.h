// Figures of bones. Data and atlas are shared per file; a node keeps only its track, its skin and what it hides.
#pragma once
#include "canvas/node.h"

namespace canvas {

struct SkeletonData;

// One playing of an animation. It stays safe to use after it ended or was replaced.
struct Track : Counted {
    std::string animation;
    float time = 0; // in the animation's own seconds
    float speed = 1;
    float length = 0;
    bool loop = false;
    // From the end of the first full pass, until the time is set back; also when it loops. Thirty steps add up to a
    // hair less than half a second.
    bool complete() const { return length > 0 && passed >= length - 0.001f; }
    void setTime(float seconds) { time = passed = seconds; }
    void advance(float dt);
    float passed = 0; // like time, but never wrapped
};

struct PartName {
    std::string slot, attachment;
};
using Parts = std::span<const PartName>;

class Skeleton : public Node { // its origin is the figure's: feet or middle; it updates itself
public:
    ~Skeleton() override;
    bool init(Name file, Name atlas, float scale = 1); // always true; see load()
    // Missing or broken: an empty one without animations, and one log line.
    static Ptr<Skeleton> load(Name file, Name atlas, float scale = 1);

    Ptr<Track> play(Name animation, bool loop); // null for an unknown name
    const Ptr<Track>& track() const { return m_track; }
    bool has(Name animation) const;
    float length(Name animation) const; // in seconds; 0 for an unknown one
    std::vector<std::string> animations() const;
    std::vector<std::string> skins() const;
    bool hasSkin(Name skin) const;
    void setSkin(Name skin);
    const std::string& skin() const { return m_skin; }
    // Of this node alone: other nodes of the same figure keep theirs.
    void hideParts(Parts);
    void showOnlyParts(Parts);
    void showAllParts();

    Rect bounds() const override; // of what shows now, right at once after loading and after a change of skin
    Rect partsBox() const;        // the same in its own space
    void update(float dt) override;

protected:
    Skeleton(); // of no figure: load() makes whole ones
    void paint(Painter&) override;
    Rect ink() const override;

private:
    struct Look;
    void markParts(Parts, bool hidden);
    template<class Visit> void eachPiece(const Visit&) const;
    std::shared_ptr<const SkeletonData> m_data;
    std::unique_ptr<Look> m_look;
    Ptr<Track> m_track;
    std::string m_skin;
};
}

#include "canvas/motion.h"
#include "canvas/machine.h"

namespace canvas {

// A started motion. advance() answers the time that is left over when it has ended, and `goesOn` before.
// It has all its memory from the start.
class Play {
public:
    static constexpr float goesOn = -1;
    virtual ~Play() = default;
    virtual float advance(Node&, float dt) = 0;
    virtual void rewind() {}
    bool stopped = false;
};

struct Motion::Kind {
    virtual ~Kind() = default;
    virtual std::shared_ptr<Play> play() const = 0;
    virtual float seconds() const { return 0; }
};

namespace {

Play* current = nullptr; // the outermost one that advances now

template<class T, class... A> Motion kind(A&&... args) {
    return Motion(std::make_shared<const T>(std::forward<A>(args)...));
}

// From the node's value at the beginning to a target. `Change` has begin(Node&) and at(Node&, share).
template<class Change> struct Timed : Motion::Kind {
    struct Playing : Play {
        Playing(const Change& c, float s)
            : change(c)
            , length(s) {}
        float advance(Node& node, float dt) override {
            if (!begun)
                change.begin(node);
            begun = true;
            age += dt;
            change.at(node, age >= length ? 1 : age / length);
            return age >= length ? age - length : goesOn;
        }
        void rewind() override { age = 0, begun = false; }
        Change change;
        float length, age = 0;
        bool begun = false;
    };
    Timed(Change c, float s)
        : change(c)
        , length(std::max(0.f, s)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(change, length); }
    float seconds() const override { return length; }
    Change change;
    float length;
};
template<class Change> Motion timed(Change change, float seconds) { return kind<Timed<Change>>(change, seconds); }

struct MoveTo {
    Vec2 to, from{};
    void begin(Node& n) { from = n.position(); }
    void at(Node& n, float t) { n.setPosition(t == 1 ? to : from + (to - from) * t); }
};
struct ScaleTo {
    Vec2 to, from{};
    void begin(Node& n) { from = n.scale(); }
    void at(Node& n, float t) { n.setScale(t == 1 ? to : from + (to - from) * t); }
};
struct SpringFrom {
    float share;
    Vec2 whole{};
    void begin(Node& n) { whole = n.scale(); }
    void at(Node& n, float t) {
        constexpr float vigour = 4;
        const float back = t - 1, way = 1 + back * back * ((vigour + 1) * back + vigour);
        n.setScale(t == 1 ? whole : whole * std::lerp(share, 1.f, way));
    }
};
struct FadeTo {
    uint8_t to, from = 0;
    void begin(Node& n) { from = n.opacity(); }
    void at(Node& n, float t) { n.setOpacity(uint8_t(std::lround(from + (float(to) - from) * t))); }
};
struct TurnBy {
    float by, from = 0;
    void begin(Node& n) { from = n.angle(); }
    void at(Node& n, float t) { n.setAngle(from + by * t); }
};
struct CurveTo {
    Vec2 c1, c2, to, from{};
    void begin(Node& n) { from = n.position(); }
    void at(Node& n, float t) {
        const float u = 1 - t;
        n.setPosition(from * (u * u * u) + c1 * (3 * u * u * t) + c2 * (3 * u * t * t) + to * (t * t * t));
    }
};
struct Wait {
    void begin(Node&) {}
    void at(Node&, float) {}
};

struct Once : Motion::Kind { // done at once, in no time
    struct Playing : Play {
        explicit Playing(std::function<void(Node&)> d)
            : deed(std::move(d)) {}
        float advance(Node& node, float dt) override {
            deed(node);
            return dt;
        }
        std::function<void(Node&)> deed;
    };
    explicit Once(std::function<void(Node&)> d)
        : deed(std::move(d)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(deed); }
    std::function<void(Node&)> deed;
};

struct Each : Motion::Kind {
    struct Playing : Play {
        explicit Playing(std::function<void(Node&, float)> d)
            : deed(std::move(d)) {}
        float advance(Node& node, float dt) override {
            deed(node, dt);
            return goesOn;
        }
        std::function<void(Node&, float)> deed;
    };
    explicit Each(std::function<void(Node&, float)> d)
        : deed(std::move(d)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(deed); }
    float seconds() const override { return INFINITY; }
    std::function<void(Node&, float)> deed;
};

std::vector<std::shared_ptr<Play>> playsOf(const std::vector<Motion>& motions) {
    std::vector<std::shared_ptr<Play>> plays;
    plays.reserve(motions.size());
    for (const Motion& motion : motions)
        plays.push_back(motion.kind()->play());
    return plays;
}

struct Order : Motion::Kind {
    struct Playing : Play {
        explicit Playing(const std::vector<Motion>& motions)
            : steps(playsOf(motions)) {}
        float advance(Node& node, float dt) override {
            for (; next < steps.size(); ++next) {
                dt = steps[next]->advance(node, dt);
                if (dt == goesOn || current->stopped)
                    return goesOn;
            }
            return dt;
        }
        void rewind() override {
            next = 0;
            for (auto& step : steps)
                step->rewind();
        }
        std::vector<std::shared_ptr<Play>> steps;
        size_t next = 0;
    };
    explicit Order(std::vector<Motion> s)
        : steps(std::move(s)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(steps); }
    float seconds() const override {
        float sum = 0;
        for (const Motion& step : steps)
            sum += step.kind()->seconds();
        return sum;
    }
    std::vector<Motion> steps;
};

struct Together : Motion::Kind {
    struct Playing : Play {
        explicit Playing(const std::vector<Motion>& motions)
            : plays(playsOf(motions)) {}
        float advance(Node& node, float dt) override {
            for (auto& play : plays) {
                if (play->stopped)
                    continue;
                const float over = play->advance(node, dt);
                if (current->stopped)
                    return goesOn;
                if (over != goesOn) {
                    play->stopped = true;
                    left = std::min(left, over);
                }
            }
            const bool done = std::all_of(plays.begin(), plays.end(), [](auto& p) { return p->stopped; });
            const float over = std::min(left, dt);
            left = INFINITY;
            return done ? over : goesOn;
        }
        void rewind() override {
            for (auto& play : plays) {
                play->stopped = false;
                play->rewind();
            }
        }
        std::vector<std::shared_ptr<Play>> plays;
        float left = INFINITY;
    };
    explicit Together(std::vector<Motion> m)
        : motions(std::move(m)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(motions); }
    float seconds() const override {
        float longest = 0;
        for (const Motion& motion : motions)
            longest = std::max(longest, motion.kind()->seconds());
        return longest;
    }
    std::vector<Motion> motions;
};

struct Forever : Motion::Kind {
    struct Playing : Play {
        explicit Playing(const Motion& motion)
            : now(motion.kind()->play())
            , length(motion.kind()->seconds()) {}
        float advance(Node& node, float dt) override {
            dt = now->advance(node, dt);
            if (dt == goesOn || current->stopped)
                return goesOn;
            rewind();
            if (dt > 0 && length > dt) // the rest of this step; a motion without length runs once a step
                now->advance(node, dt);
            return goesOn;
        }
        void rewind() override { now->rewind(); }
        std::shared_ptr<Play> now;
        float length;
    };
    explicit Forever(Motion m)
        : motion(std::move(m)) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(motion); }
    float seconds() const override { return INFINITY; }
    Motion motion;
};

struct Eased : Motion::Kind {
    struct Playing : Play {
        Playing(const Motion& motion, float p)
            : inner(motion.kind()->play())
            , length(motion.kind()->seconds())
            , power(p) {}
        float advance(Node& node, float dt) override {
            age += dt;
            const bool last = age >= length;
            const float target = last ? length * 1.001f + 1e-4f : std::pow(age / length, power) * length;
            const float way = std::max(0.f, target - passed);
            passed = target;
            inner->advance(node, way);
            return last ? age - length : goesOn;
        }
        void rewind() override {
            age = passed = 0;
            inner->rewind();
        }
        std::shared_ptr<Play> inner;
        float length, power, age = 0, passed = 0;
    };
    Eased(Motion m, float p)
        : motion(std::move(m))
        , power(p) {}
    std::shared_ptr<Play> play() const override { return std::make_shared<Playing>(motion, power); }
    float seconds() const override { return motion.kind()->seconds(); }
    Motion motion;
    float power;
};

std::vector<Motion> sound(std::vector<Motion> motions) {
    std::erase_if(motions, [](const Motion& m) { return !m.kind(); });
    return motions;
}
}

Motion moveTo(Vec2 place, float seconds) { return timed(MoveTo{place}, seconds); }
Motion scaleTo(Scale scale, float seconds) { return timed(ScaleTo{scale}, seconds); }
Motion fadeTo(uint8_t opacity, float seconds) { return timed(FadeTo{opacity}, seconds); }
Motion springFrom(float share, float seconds) { return timed(SpringFrom{share}, seconds); }
Motion turnBy(float degrees, float seconds) { return timed(TurnBy{degrees}, seconds); }
Motion curveTo(Vec2 c1, Vec2 c2, Vec2 end, float seconds) { return timed(CurveTo{c1, c2, end}, seconds); }
Motion wait(float seconds) { return timed(Wait{}, seconds); }
Motion call(Task task) {
    return kind<Once>([task = std::move(task)](Node&) {
        if (task)
            task();
    });
}
Motion leaveParent() {
    return kind<Once>([](Node& node) {
        node.leave();
        current->stopped = false; // what stands behind this in the same order still happens
    });
}
Motion eachStep(std::function<void(Node&, float dt)> deed) { return kind<Each>(std::move(deed)); }
Motion inOrder(std::vector<Motion> steps) { return kind<Order>(sound(std::move(steps))); }
Motion together(std::vector<Motion> motions) { return kind<Together>(sound(std::move(motions))); }
Motion forever(Motion motion) { return motion.kind() ? kind<Forever>(std::move(motion)) : motion; }
Motion easeIn(Motion motion, float rate) { return motion.kind() ? kind<Eased>(std::move(motion), rate) : motion; }
Motion easeOut(Motion motion, float rate) { return motion.kind() ? kind<Eased>(std::move(motion), 1 / rate) : motion; }

void Running::begin(const Motion& motion) {
    if (motion.kind())
        plays.push_back(motion.kind()->play());
}

void Running::stop() {
    for (auto& play : plays)
        play->stopped = true;
    if (!advancing)
        plays.clear();
}

void Running::advance(Node& node, float dt) {
    advancing = true;
    for (size_t i = 0, count = plays.size(); i < count; ++i) { // what starts meanwhile begins in the next step
        const std::shared_ptr<Play> play = plays[i];
        if (play->stopped)
            continue;
        Play* outer = std::exchange(current, play.get());
        if (play->advance(node, dt) != Play::goesOn)
            play->stopped = true;
        current = outer;
    }
    advancing = false;
    std::erase_if(plays, [](auto& play) { return play->stopped; });
}
}

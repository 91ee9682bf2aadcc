#include "canvas/node.h"
#include "canvas/log.h"
#include "canvas/machine.h"
#include "canvas/paint.h"
#include "canvas/picture.h"
#include <numbers>

namespace canvas {

void Timer::stop() { Machine::the().stopTimer(m_id); }
Timer::operator bool() const { return Machine::the().hasTimer(m_id); }

Node::Node() = default;

Node::~Node() {
    Machine::the().forget(*this);
    for (Ptr<Node>& child : m_children)
        child->m_parent = nullptr;
}

// --- tree ---

// The first child that is drawn after (z, order).
size_t Node::insertionPlace(int z, uint32_t order) const {
    auto after = [=](const Ptr<Node>& child) { return child->m_z < z || (child->m_z == z && child->m_order <= order); };
    return size_t(std::partition_point(m_children.begin(), m_children.end(), after) - m_children.begin());
}

size_t Node::indexOf(const Node* child) const { return insertionPlace(child->m_z, child->m_order) - 1; }

void Node::addNode(Ptr<Node> child, std::optional<int> z) {
    if (!child) {
        reportError("a missing node was added to another one");
        return;
    }
    for (Node* above = this; above; above = above->m_parent)
        if (above == child.get()) {
            reportError("a node was added to itself");
            return;
        }
    Node& node = *child;
    if (node.m_parent)
        node.m_parent->take(&node);
    if (z)
        node.m_z = *z;
    static uint32_t lastOrder = 0;
    node.m_order = ++lastOrder;
    node.m_parent = this;
    node.m_placeDirty = true;
    m_children.insert(m_children.begin() + long(insertionPlace(node.m_z, node.m_order)), std::move(child));
    if (node.m_running != m_running)
        node.setRunning(m_running);
}

Ptr<Node> Node::take(Node* child) {
    const size_t at = indexOf(child);
    Ptr<Node> taken = std::move(m_children[at]);
    m_children.erase(m_children.begin() + long(at));
    child->m_parent = nullptr;
    return taken;
}

void Node::leave() {
    stopMotions();
    if (m_hasTimers)
        Machine::the().stopTimers(*this);
    if (!m_parent)
        return;
    Ptr<Node> self = m_parent->take(this);
    setRunning(false);
    Call::outlive(std::move(self));
}

void Node::clear() {
    std::vector<Ptr<Node>> children = std::move(m_children);
    m_children.clear();
    for (Ptr<Node>& child : children) {
        child->m_parent = nullptr;
        child->setRunning(false);
        Call::outlive(std::move(child));
    }
}

Node* Node::parent(int up) const {
    Node* node = m_parent;
    while (node && --up > 0)
        node = node->m_parent;
    return node;
}

void Node::setZ(int z) {
    if (z == m_z)
        return;
    if (!m_parent) {
        m_z = z;
        return;
    }
    std::vector<Ptr<Node>>& all = m_parent->m_children;
    const size_t from = m_parent->indexOf(this);
    size_t to = m_parent->insertionPlace(z, m_order);
    m_z = z;
    // A Ptr is nothing but a pointer, so the ones between can be moved as bytes: a town has 20,000 siblings.
    static_assert(sizeof(Ptr<Node>) == sizeof(Node*));
    Node** raw = reinterpret_cast<Node**>(static_cast<void*>(all.data()));
    if (to > from)
        std::memmove(raw + from, raw + from + 1, (--to - from) * sizeof(Node*));
    else
        std::memmove(raw + to + 1, raw + to, (from - to) * sizeof(Node*));
    raw[to] = this;
}

void Node::setRunning(bool on) {
    if (m_running == on)
        return;
    m_running = on;
    m_placeDirty = true;
    const Ptr<Node> self{this}; // entered() may remove it
    if (on)
        entered();
    else
        exited();
    // They may come and go meanwhile, so those of now line up; all calls within this one share the line's memory.
    static auto& line = *new std::vector<Ptr<Node>>;
    const size_t first = line.size(), end = first + m_children.size();
    line.insert(line.end(), m_children.begin(), m_children.end());
    for (size_t i = first; i < end; ++i)
        if (const Ptr<Node> child = std::move(line[i]); child->m_parent == this)
            child->setRunning(m_running);
    line.resize(first);
}

bool Node::shown() const {
    for (const Node* node = this; node; node = node->m_parent)
        if (!node->m_visible)
            return false;
    return true;
}

// --- place ---

void Node::setPosition(Vec2 p) { m_position = p, m_placeDirty = true; }
void Node::setScale(Scale s) { m_scale = s, m_placeDirty = true; }
void Node::setAngle(float clockwise) { m_angle = clockwise, m_placeDirty = true; }
void Node::setSkew(Vec2 degrees) { m_skew = degrees, m_placeDirty = true; }
void Node::setAnchor(Vec2 share) { m_anchor = share, m_placeDirty = true; }
void Node::setSize(Vec2 size) { m_size = size, m_placeDirty = true; }

const Affine& Node::placement() const {
    if (!m_placeDirty)
        return m_place;
    constexpr float radians = std::numbers::pi_v<float> / 180;
    Affine turned{m_scale.x, 0, 0, m_scale.y, 0, 0};
    if (m_skew != Vec2{})
        turned = Affine{1, std::tan(m_skew.y * radians), std::tan(m_skew.x * radians), 1, 0, 0} * turned;
    if (m_angle != 0) {
        const float sine = std::sin(m_angle * radians), cosine = std::cos(m_angle * radians);
        turned = Affine{cosine, -sine, sine, cosine, 0, 0} * turned;
    }
    const Vec2 pivot = m_anchor * m_size, moved = turned(pivot);
    turned.x0 = m_position.x - moved.x + (m_cornerPlaced ? pivot.x : 0);
    turned.y0 = m_position.y - moved.y + (m_cornerPlaced ? pivot.y : 0);
    return m_place = turned; // drawing lowers the mark, when it has passed the change on
}

Affine Node::worldPlacement() const {
    Affine world = placement();
    for (const Node* node = m_parent; node; node = node->m_parent)
        world = node->placement() * world;
    return world;
}

Rect Node::bounds() const { return placement()({0, 0, m_size.x, m_size.y}); }
Vec2 Node::toWorld(Vec2 own) const { return worldPlacement()(own); }
Vec2 Node::toLocal(Vec2 world) const { return worldPlacement().inverse()(world); }

// --- time ---

void Node::start(const Motion& motion) {
    if (!m_motions)
        m_motions = std::make_unique<Running>();
    m_motions->begin(motion);
    if (m_motions->slot < 0)
        Machine::the().moveNode(*this);
}
void Node::stopMotions() {
    if (m_motions)
        m_motions->stop();
}

void Node::updateEachStep(bool on) { Machine::the().updateNode(*this, on); }
Timer Node::every(float seconds, Task task) {
    return Timer(Machine::the().addTimer(*this, seconds, std::move(task), true));
}
Timer Node::after(float seconds, Task task) {
    return Timer(Machine::the().addTimer(*this, seconds, std::move(task), false));
}

// --- listeners ---

namespace {
template<class T> void hear(auto& listeners, Node& node, T what) {
    using Listeners = std::remove_reference_t<decltype(*listeners)>;
    if (!listeners)
        listeners = std::make_unique<Listeners>();
    auto one = typename Listeners::One{.what = std::move(what), .since = Machine::the().steps};
    listeners->all.push_back(std::make_shared<typename Listeners::One>(std::move(one)));
    Machine::the().hearNode(node);
}
}
void Node::listen(Finger finger) { hear(m_listeners, *this, std::move(finger)); }
void Node::listen(Fingers fingers) { hear(m_listeners, *this, std::move(fingers)); }
void Node::listen(Wheel wheel) { hear(m_listeners, *this, std::move(wheel)); }
void Node::listen(KeyUp key) { hear(m_listeners, *this, std::move(key)); }

void Node::ignoreInput() {
    if (!m_listeners)
        return;
    for (auto& listener : m_listeners->all)
        listener->gone = true;
    m_listeners->all.clear();
}

// --- drawing ---

void Node::drawTree(Painter& painter, const Affine& parentWorld, bool parentMoved) {
    if (!m_visible) {
        m_placeDirty |= parentMoved; // catches up when it shows again
        return;
    }
    if (m_drawLast && !painter.drawingLast) {
        painter.last.push_back({this, parentWorld});
        m_placeDirty |= parentMoved;
        return;
    }
    const bool moved = parentMoved || m_placeDirty;
    if (moved) {
        m_world = parentWorld * placement();
        m_reach = m_world(ink());
        m_placeDirty = false;
    }
    if (m_wraps)
        open(painter);
    size_t i = 0;
    for (; i < m_children.size() && m_children[i]->m_z < 0; ++i)
        m_children[i]->drawTree(painter, m_world, moved);
    if (const Rect& view = painter.view(); view.w > 0 && view.h > 0 && m_reach.meets(view)) { // clips may leave none
        painter.setPlace(m_world);
        paint(painter);
    }
    for (; i < m_children.size(); ++i)
        m_children[i]->drawTree(painter, m_world, moved);
    if (m_wraps)
        close(painter);
}

Layer::Layer() {
    setSize(app::window());
    setAnchor({0.5f, 0.5f});
    m_cornerPlaced = true;
}

bool ColorLayer::init(Rgb color, uint8_t opacity) {
    setColor(color);
    setOpacity(opacity);
    return true;
}

void ColorLayer::paint(Painter& painter) {
    const Rgba color = tint();
    if (color.a == 0)
        return;
    const float w = size().x, h = size().y;
    const Vertex corners[] = {{{0, 0}, {}, color}, {{w, 0}, {}, color}, {{0, h}, {}, color}, {{w, h}, {}, color}};
    painter.quads(textures::white(), corners, shade());
}
}

// Life of objects. The tree owns nodes through Ptr; whoever else remembers one keeps a Weak.
#pragma once
#include "prelude.h"

namespace canvas {

class Counted;
template<class T> class Ptr;
template<class T> class Weak;
template<class T, class... A> Ptr<T> build(A&&... args);

struct WeakLink { // stands between an object and its weak references, and outlives the object
    Counted* object;
    int uses;
};

// Base of nodes, and of listeners that are no nodes. The count lives in the object. It starts high and is lowered by
// build(), and is high again while the object dies: a Ptr or Weak to `this` is harmless in constructors and
// destructors. An object that was not made by build() (a member, a manager) is never deleted by its count.
class Counted {
public:
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;
    static size_t alive(); // all counted objects, for leak checks

protected:
    Counted();
    virtual ~Counted();

private:
    template<class> friend class Ptr;
    template<class> friend class Weak;
    template<class T, class... A> friend Ptr<T> build(A&&...);

    static constexpr int standing = 1 << 28;
    void hold() { ++m_owners; }
    void release() {
        if (--m_owners == 0)
            die();
    }
    void die();
    WeakLink* link();

    int m_owners = standing;
    bool m_dying = false;
    WeakLink* m_link = nullptr;
};

template<class T> class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    explicit Ptr(T* object)
        : m_object(object) {
        hold();
    }
    Ptr(const Ptr& o)
        : m_object(o.m_object) {
        hold();
    }
    Ptr(Ptr&& o) noexcept
        : m_object(std::exchange(o.m_object, nullptr)) {}
    template<class U>
    requires std::is_convertible_v<U*, T*> Ptr(Ptr<U> o)
        : m_object(o.drop()) {}
    ~Ptr() {
        if (m_object)
            counted(m_object).release();
    }
    Ptr& operator=(Ptr o) noexcept { // the old object dies after this one holds the new
        std::swap(m_object, o.m_object);
        return *this;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    explicit operator bool() const { return m_object != nullptr; }
    bool alone() const { return m_object && counted(m_object).m_owners == 1; } // nobody else holds it
    bool operator==(const T* o) const { return m_object == o; }
    bool operator==(const Ptr& o) const { return m_object == o.m_object; }

private:
    template<class> friend class Ptr;
    static Counted& counted(T* o) { return *const_cast<std::remove_const_t<T>*>(o); }
    void hold() {
        if (m_object)
            counted(m_object).hold();
    }
    T* drop() { return std::exchange(m_object, nullptr); }
    T* m_object = nullptr;
};

// Null as soon as the object begins to die. T may be a listener interface; the object behind it must be Counted.
template<class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) {
        Counted* counted;
        if constexpr (std::is_convertible_v<T*, Counted*>)
            counted = object;
        else
            counted = dynamic_cast<Counted*>(object);
        if (counted && (m_link = counted->link())) {
            ++m_link->uses;
            m_object = object;
        }
    }
    template<class U>
    requires std::is_convertible_v<U*, T*> Weak(const Ptr<U>& o)
        : Weak(static_cast<T*>(o.get())) {}
    template<class U>
    requires std::is_convertible_v<U*, T*> Weak(const Weak<U>& o)
        : Weak(static_cast<T*>(o.get())) {}
    Weak(const Weak& o)
        : m_object(o.m_object)
        , m_link(o.m_link) {
        if (m_link)
            ++m_link->uses;
    }
    Weak(Weak&& o) noexcept
        : m_object(std::exchange(o.m_object, nullptr))
        , m_link(std::exchange(o.m_link, nullptr)) {}
    ~Weak() {
        if (m_link && --m_link->uses == 0)
            delete m_link;
    }
    Weak& operator=(Weak o) noexcept {
        std::swap(m_object, o.m_object);
        std::swap(m_link, o.m_link);
        return *this;
    }

    T* get() const { return m_link && m_link->object ? m_object : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const T* o) const { return get() == o; }

private:
    T* m_object = nullptr;
    WeakLink* m_link = nullptr;
};

// new T, then init(args...). Null when init answers false: then the object is gone already.
template<class T, class... A> Ptr<T> build(A&&... args) {
    T* object = new T;
    Ptr<T> made{object};
    bool sound = true;
    if constexpr (sizeof...(A) > 0 || requires { object->init(); })
        sound = object->init(std::forward<A>(args)...);
    static_cast<Counted*>(object)->m_owners -= Counted::standing;
    return sound ? made : nullptr;
}

// Stands around every call into the game. What leaves the tree meanwhile dies when the outermost call returns, so a
// callback may remove its own node, menu or window and go on using them.
class Call {
public:
    Call();
    ~Call();
    Call(const Call&) = delete;
    static void outlive(Ptr<Counted>); // keep this until the running call returns; outside of calls it may die at once
};
}

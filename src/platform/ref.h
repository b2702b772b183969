#pragma once
#include <boost/smart_ptr/intrusive_ptr.hpp>

#include <utility>

namespace kx {

// Base of everything that is reference-counted: nodes, textures, skeleton data. An object whose last reference is
// released lives on until the frame ends, because buttons, answers and timed steps free the very window they run in;
// weak handles are empty from that moment.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    int holders() const { return m_holders; }

protected:
    virtual ~Object();

private:
    struct Flag {  // shared with the weak handles
        Object* object;
        int handles;
    };
    friend void intrusive_ptr_add_ref(Object* object) { ++object->m_holders; }
    friend void intrusive_ptr_release(Object* object) {
        if (--object->m_holders == 0) object->bury();
    }
    friend class WeakBase;
    friend void buryReleased();
    void bury();
    void emptyHandles();

    int m_holders = 0;
    bool m_buried = false;
    Flag* m_flag = nullptr;
};

// Destroys what was released since the last call; the frame loop calls it last.
void buryReleased();

template<class T> using Ref = boost::intrusive_ptr<T>;

template<class T, class... Args> Ref<T> make(Args&&... args) { return Ref<T>(new T(std::forward<Args>(args)...)); }

// The part of `Weak` that does not depend on the type.
class WeakBase {
public:
    WeakBase() = default;
    explicit WeakBase(Object* object);
    WeakBase(const WeakBase& other) : m_flag(other.m_flag) {
        if (m_flag) ++m_flag->handles;
    }
    WeakBase(WeakBase&& other) noexcept : m_flag(std::exchange(other.m_flag, nullptr)) {}
    WeakBase& operator=(WeakBase other) noexcept {
        std::swap(m_flag, other.m_flag);
        return *this;
    }
    ~WeakBase();

protected:
    Object* object() const { return m_flag ? m_flag->object : nullptr; }

private:
    Object::Flag* m_flag = nullptr;
};

// A handle that is empty once its object has been released.
template<class T> class Weak : WeakBase {
public:
    Weak() = default;
    Weak(T* object) : WeakBase(object) {}
    Weak(const Ref<T>& object) : WeakBase(object.get()) {}
    T* get() const { return static_cast<T*>(object()); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return object(); }
};

}  // namespace kx

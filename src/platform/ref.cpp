#include "platform/ref.h"

#include <vector>

namespace kx {
namespace {
std::vector<Object*>& released() {
    static auto* list = new std::vector<Object*>;  // outlives every static object that releases one
    return *list;
}
}  // namespace

Object::~Object() { emptyHandles(); }

void Object::emptyHandles() {  // from here on the flag belongs to the handles alone
    if (m_flag) std::exchange(m_flag, nullptr)->object = nullptr;
}

void Object::bury() {
    emptyHandles();
    if (std::exchange(m_buried, true)) return;
    released().push_back(this);
}

void buryReleased() {
    auto& list = released();
    while (!list.empty()) {  // destroying one may release others
        Object* object = list.back();
        list.pop_back();
        delete object;
    }
}

WeakBase::WeakBase(Object* object) {
    if (!object || object->m_buried) return;
    if (!object->m_flag) object->m_flag = new Object::Flag{object, 0};
    m_flag = object->m_flag;
    ++m_flag->handles;
}

WeakBase::~WeakBase() {
    if (m_flag && --m_flag->handles == 0) {
        if (m_flag->object) m_flag->object->m_flag = nullptr;
        delete m_flag;
    }
}

}  // namespace kx

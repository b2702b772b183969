#pragma once
#include "gamecore/error_code.h"
#include "gamecore/player/game_data.h"

namespace kx {

// The fields of an answer or a notice.
class Reply {
public:
    template<class T> Reply& add(std::string_view name, const T& value) { return addJson(name, toJson(value)); }
    Reply& add(std::string_view name, const Reply& fields) { return addJson(name, fields.json()); }
    template<class T> Reply& add(const T& record) { return add(recordName<T>(), record); }
    Reply& addJson(std::string_view name, std::string_view json);
    std::string json() const { return m_fields + '}'; }

private:
    std::string m_fields = "{";
};

// Thrown to answer with an error. Whatever the request has changed is rolled back.
struct Refused {
    EErrorCode code;
};

inline void require(bool condition, EErrorCode otherwise = EErrorCode::NotPossible) {
    if (!condition) throw Refused{otherwise};
}

// Dereferences a row or record that a request names, and refuses the request if it is null.
template<class T> T& existing(T* found, EErrorCode otherwise = EErrorCode::NotPossible) {
    require(found != nullptr, otherwise);
    return *found;
}

}  // namespace kx

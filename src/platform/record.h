#pragma once
#include "platform/json.h"

#include <array>
#include <map>
#include <type_traits>
#include <utility>
#include <vector>

// A record is a plain struct whose fields are declared once:
//
//     struct ShopSlot { int ShopIndex = 0; Award SlotGoods; };
//     RECORD(ShopSlot, ShopIndex, SlotGoods)
//
// Server messages, design rows and settings are read and written through that list.
#define RECORD(Type, ...)                                                           \
    template<class Visit> constexpr void forEachField(const Type*, Visit&& visit) { \
        (void)visit;                                                                \
        KX_EACH(KX_FIELD, Type __VA_OPT__(, ) __VA_ARGS__)                          \
    }
#define KX_FIELD(Type, field) visit(#field, &Type::field);

// KX_EACH(macro, type, a, b, c) expands to macro(type, a) macro(type, b) macro(type, c); up to 340 names.
#define KX_PARENS ()
#define KX_EXPAND(...) KX_EXPAND4(KX_EXPAND4(KX_EXPAND4(KX_EXPAND4(__VA_ARGS__))))
#define KX_EXPAND4(...) KX_EXPAND3(KX_EXPAND3(KX_EXPAND3(KX_EXPAND3(__VA_ARGS__))))
#define KX_EXPAND3(...) KX_EXPAND2(KX_EXPAND2(KX_EXPAND2(KX_EXPAND2(__VA_ARGS__))))
#define KX_EXPAND2(...) KX_EXPAND1(KX_EXPAND1(KX_EXPAND1(KX_EXPAND1(__VA_ARGS__))))
#define KX_EXPAND1(...) __VA_ARGS__
#define KX_EACH(macro, type, ...) __VA_OPT__(KX_EXPAND(KX_EACH_STEP(macro, type, __VA_ARGS__)))
#define KX_EACH_STEP(macro, type, a, ...) macro(type, a) __VA_OPT__(KX_EACH_AGAIN KX_PARENS(macro, type, __VA_ARGS__))
#define KX_EACH_AGAIN() KX_EACH_STEP

namespace kx {

template<class T>
concept Record = requires { forEachField(static_cast<const T*>(nullptr), [](const char*, auto) {}); };

// ---- Limits. Whatever a message says, sums and percentages of its numbers must not overflow. A record takes no larger
// number than the type of its field allows: ten million in an `int`, ten trillion in 64 bits or a `double`. The log
// names the field of a number that is cut. Ids are exact: they are the 64-bit fields called "...Id", and the 64-bit
// lists. ----

void logLimit(std::string_view field, double number, double most);

template<class T>
concept LimitedNumber = std::is_same_v<T, int> || std::is_same_v<T, std::int64_t> || std::is_same_v<T, double>;

template<class T> void limit(std::string_view, T&) {}
template<LimitedNumber T> void limit(std::string_view field, T& number) {
    constexpr T kMost = static_cast<T>(std::is_same_v<T, int> ? 1e7 : 1e13);
    if (number >= -kMost && number <= kMost) return;
    if (std::is_same_v<T, std::int64_t> && (field.ends_with("Id") || field.ends_with("id"))) return;
    logLimit(field, static_cast<double>(number), static_cast<double>(kMost));
    number = number > 0 ? kMost : -kMost;
}
inline void limit(std::string_view, std::vector<std::int64_t>&) {}
template<class T> void limit(std::string_view field, std::vector<T>& list) {
    if constexpr (!std::is_same_v<T, bool>)
        for (T& item : list) limit(field, item);
}
template<class T> void limit(std::string_view field, std::optional<T>& value) {
    if (value) limit(field, *value);
}

// ---- Reading. A mistyped value leaves `out` unchanged, and so does an absent one, except that an absent list or map
// reads as an empty one. A record keeps the fields that are absent. ----

template<Record T> void readJson(JsonView in, T& out);
template<class T> void readJson(JsonView in, std::vector<T>& out);
template<class T> void readJson(JsonView in, std::optional<T>& out);
template<class T> void readJson(JsonView in, std::shared_ptr<const T>& out);
template<class T, std::size_t N> void readJson(JsonView in, std::array<T, N>& out);
template<class K, class T> void readJson(JsonView in, std::map<K, T>& out);

inline void readJson(JsonView in, bool& out) {
    if (auto value = in.integer()) out = *value != 0;
}
inline void readJson(JsonView in, std::string& out) {
    if (auto value = in.text()) out = std::move(*value);
}
inline void readJson(JsonView in, JsonDoc& out) {  // a field whose shape depends on another one
    if (in)
        if (auto doc = JsonDoc::parse(in.compact())) out = *doc;
}
template<class T>
    requires std::is_integral_v<T>
void readJson(JsonView in, T& out) {
    if (auto value = in.integer()) out = std::in_range<T>(*value) ? static_cast<T>(*value) : out;
}
template<class T>
    requires std::is_floating_point_v<T>
void readJson(JsonView in, T& out) {
    if (auto value = in.real()) out = static_cast<T>(*value);
}
template<class T>
    requires std::is_enum_v<T>
void readJson(JsonView in, T& out) {
    auto value = static_cast<std::underlying_type_t<T>>(out);
    readJson(in, value);
    out = static_cast<T>(value);
}

// An object fills fields by name; a list fills them in their order, as the short forms of tables do.
template<Record T> void readJson(JsonView in, T& out) {
    std::size_t position = 0;
    bool byName = in.isObject();
    forEachField(static_cast<const T*>(nullptr), [&](const char* name, auto field) {
        JsonView value = byName ? in[name] : in.at(position++);
        if (!value) return;
        readJson(value, out.*field);
        limit(name, out.*field);
    });
}

template<class T> void readJson(JsonView in, std::vector<T>& out) {
    if (in && !in.isListOrObject()) return;
    out.clear();
    out.reserve(in.size());
    for (std::size_t i = 0; i < in.size(); ++i) {
        T item{};
        readJson(in.at(i), item);
        out.push_back(std::move(item));
    }
}
template<class T, std::size_t N> void readJson(JsonView in, std::array<T, N>& out) {
    for (std::size_t i = 0; i < N && i < in.size(); ++i) readJson(in.at(i), out[i]);
}
template<class T> void readJson(JsonView in, std::optional<T>& out) {
    if (!in) return out.reset();
    readJson(in, out.emplace());
}
template<class T> void readJson(JsonView in, std::shared_ptr<const T>& out) {
    if (!in) return out.reset();
    auto value = std::make_shared<T>();
    readJson(in, *value);
    out = std::move(value);
}
template<class K, class T> void readJson(JsonView in, std::map<K, T>& out) {
    if (in && !in.isListOrObject()) return;
    out.clear();
    for (std::size_t i = 0; i < in.size(); ++i) {
        K key{};
        if constexpr (std::is_same_v<K, std::string>) {
            key = std::string(in.name(i));
        } else {
            for (char digit : in.name(i)) {
                if (digit < '0' || digit > '9') break;
                key = static_cast<K>(key * 10 + (digit - '0'));
            }
        }
        readJson(in.at(i), out[key]);
    }
}

// ---- Writing: one compact line, fields in their declared order, so equal records give equal texts. ----

template<Record T> void writeJson(std::string& out, const T& value);
template<class T> void writeJson(std::string& out, const std::vector<T>& list);
template<class T> void writeJson(std::string& out, const std::optional<T>& value);
template<class T> void writeJson(std::string& out, const std::shared_ptr<const T>& value);
template<class T, std::size_t N> void writeJson(std::string& out, const std::array<T, N>& list);
template<class K, class T> void writeJson(std::string& out, const std::map<K, T>& map);

inline void writeJson(std::string& out, bool value) { out += value ? "true" : "false"; }
inline void writeJson(std::string& out, const std::string& value) { appendJsonText(out, value); }
inline void writeJson(std::string& out, const JsonDoc& value) { out += value.root().compact(); }
template<class T>
    requires std::is_integral_v<T>
void writeJson(std::string& out, T value) {
    out += std::to_string(value);
}
template<class T>
    requires std::is_floating_point_v<T>
void writeJson(std::string& out, T value) {
    appendJsonNumber(out, value);
}
template<class T>
    requires std::is_enum_v<T>
void writeJson(std::string& out, T value) {
    writeJson(out, static_cast<std::underlying_type_t<T>>(value));
}

namespace detail {
void appendList(std::string& out, const auto& list) {
    out += '[';
    for (const auto& item : list) {
        if (out.back() != '[' || &item != &*std::begin(list)) out += ',';
        writeJson(out, item);
    }
    out += ']';
}
}  // namespace detail

// An optional field without a value is left out.
template<Record T> void writeJson(std::string& out, const T& value) {
    out += '{';
    bool first = true;
    forEachField(static_cast<const T*>(nullptr), [&](const char* name, auto field) {
        const auto& item = value.*field;
        if constexpr (requires { item.has_value(); }) {
            if (!item.has_value()) return;
        }
        if (!first) out += ',';
        first = false;
        out += '"';
        out += name;
        out += "\":";
        writeJson(out, item);
    });
    out += '}';
}
template<class T> void writeJson(std::string& out, const std::vector<T>& list) { detail::appendList(out, list); }
template<class T, std::size_t N> void writeJson(std::string& out, const std::array<T, N>& list) {
    detail::appendList(out, list);
}
template<class T> void writeJson(std::string& out, const std::optional<T>& value) {
    if (value) writeJson(out, *value);
    else out += "null";
}
template<class T> void writeJson(std::string& out, const std::shared_ptr<const T>& value) {
    if (value) writeJson(out, *value);
    else out += "null";
}
template<class K, class T> void writeJson(std::string& out, const std::map<K, T>& map) {
    out += '{';
    bool first = true;
    for (const auto& [key, item] : map) {
        if (!first) out += ',';
        first = false;
        if constexpr (std::is_same_v<K, std::string>) appendJsonText(out, key);
        else out += '"' + std::to_string(key) + '"';
        out += ':';
        writeJson(out, item);
    }
    out += '}';
}

template<class T> std::string toJson(const T& value) {
    std::string out;
    writeJson(out, value);
    return out;
}

// A record from a JSON text; nothing when it is no JSON.
template<class T> std::optional<T> fromJson(std::string_view text, std::string* error = nullptr) {
    auto doc = JsonDoc::parse(text, error);
    if (!doc) return {};
    T value{};
    readJson(doc->root(), value);
    return value;
}

}  // namespace kx

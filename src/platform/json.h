#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace boost::json {
class value;
}

namespace kx {

// A view of one JSON value that tolerates loose typing: a number may come as
// text, null and an absent field are the same, an empty list may come as {}.
class JsonView {
public:
    JsonView() = default;
    explicit JsonView(const boost::json::value* value) : m_value(value) {}

    explicit operator bool() const;  // there and not null
    std::optional<std::int64_t> integer() const;
    std::optional<double> real() const;
    std::optional<std::string> text() const;
    bool isObject() const;
    bool isListOrObject() const;
    std::size_t size() const;                    // elements of a list, members of an object
    JsonView at(std::size_t i) const;            // element, or the value of the i-th member
    std::string_view name(std::size_t i) const;  // name of the i-th member
    JsonView operator[](std::string_view name) const;
    std::string compact() const;  // the value as one line of JSON

private:
    const boost::json::value* m_value = nullptr;
};

// A parsed JSON text; it owns the values that its views refer to.
class JsonDoc {
public:
    // Nothing when the text is no JSON; `error` then says what is wrong and where.
    static std::optional<JsonDoc> parse(std::string_view text, std::string* error = nullptr);
    JsonView root() const { return JsonView(m_value.get()); }

private:
    std::shared_ptr<const boost::json::value> m_value;
};

void appendJsonText(std::string& out, std::string_view text);  // quoted and escaped
void appendJsonNumber(std::string& out, double value);

}  // namespace kx

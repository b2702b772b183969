/*
 * Reads JSON through Boost.JSON and forgives loose types. A document parses the whole text and
 * owns the tree, while views are bare pointers into it and must not outlive it. A view of nothing
 * answers each question with nothing, so a chain of lookups needs no test at each step. Two
 * helpers write texts and numbers in JSON form.
 */
#include "platform/json.h"

#include "platform/text.h"

#include <boost/json.hpp>

#include <charconv>
#include <cmath>

namespace kx {
namespace json = boost::json;

namespace {
// Only spaces at the ends are forgiven: " 12 " gives 12, but "12px" and an empty text give
// nothing.
template<class T> std::optional<T> parseNumber(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || text.empty()) return {};
    return value;
}

std::optional<std::int64_t> wholeOf(double value) {
    // Written as a negation so that NaN is refused too. The limit lies just below 2^63, beyond
    // which the cast would be undefined; fractions are cut off, so -2.7 gives -2.
    if (!(std::abs(value) < 9.2e18)) return {};
    return static_cast<std::int64_t>(value);
}
}  // namespace

JsonView::operator bool() const { return m_value && !m_value->is_null(); }

std::optional<std::int64_t> JsonView::integer() const {
    if (!m_value) return {};
    switch (m_value->kind()) {
        case json::kind::int64: return m_value->get_int64();
        case json::kind::uint64: return static_cast<std::int64_t>(m_value->get_uint64());
        case json::kind::double_: return wholeOf(m_value->get_double());
        case json::kind::bool_: return m_value->get_bool() ? 1 : 0;
        case json::kind::string: {
            std::string_view text = m_value->get_string();
            // Whole numbers are tried first, because a double would lose digits beyond 2^53. "1e3"
            // fails here and becomes 1000 by way of the double.
            if (auto whole = parseNumber<std::int64_t>(text)) return whole;
            if (auto real = parseNumber<double>(text)) return wholeOf(*real);
            return {};
        }
        default: return {};
    }
}

std::optional<double> JsonView::real() const {
    if (!m_value) return {};
    if (m_value->is_double()) return m_value->get_double();
    if (m_value->is_string()) return parseNumber<double>(std::string_view(m_value->get_string()));
    // Takes over the rules of integer(), so true counts as 1.
    if (auto whole = integer()) return static_cast<double>(*whole);
    return {};
}

std::optional<std::string> JsonView::text() const {
    if (!m_value) return {};
    if (m_value->is_string()) return std::string(std::string_view(m_value->get_string()));
    if (m_value->is_double()) return numberText(m_value->get_double());
    // Whole numbers are left to the serialiser. Truth values, lists and objects give no text.
    if (m_value->is_number()) return compact();
    return {};
}

bool JsonView::isObject() const { return m_value && m_value->is_object(); }
bool JsonView::isListOrObject() const { return isObject() || (m_value && m_value->is_array()); }

std::size_t JsonView::size() const {
    if (!m_value) return 0;
    if (m_value->is_array()) return m_value->get_array().size();
    if (m_value->is_object()) return m_value->get_object().size();
    return 0;
}

JsonView JsonView::at(std::size_t i) const {
    // Also guards the line for objects below: a value that is neither a list nor an object has the
    // size 0.
    if (i >= size()) return {};
    if (m_value->is_array()) return JsonView(&m_value->get_array()[i]);
    return JsonView(&(m_value->get_object().begin() + static_cast<std::ptrdiff_t>(i))->value());
}

std::string_view JsonView::name(std::size_t i) const {
    if (!isObject() || i >= size()) return {};
    return (m_value->get_object().begin() + static_cast<std::ptrdiff_t>(i))->key();
}

JsonView JsonView::operator[](std::string_view name) const {
    if (!isObject()) return {};
    // An absent name gives a null pointer and thus a view of nothing, so view["a"]["b"] works
    // without "a".
    return JsonView(m_value->get_object().if_contains(name));
}

std::string JsonView::compact() const { return m_value ? json::serialize(*m_value) : "null"; }

std::optional<JsonDoc> JsonDoc::parse(std::string_view text, std::string* error) {
    json::stream_parser parser;
    json::error_code code;
    // Stops behind the first complete value and tells how far it came, which the test for trailing
    // text and the line number both need.
    std::size_t read = parser.write_some(text.data(), text.size(), code);
    // Finds a text that ends too early, such as "[1,".
    if (!code) parser.finish(code);
    if (!code && text.find_first_not_of(" \t\r\n", read) != text.npos) code = json::error::extra_data;
    if (code) {
        if (error) {
            auto line = 1 + std::count(text.begin(),
                                       text.begin() + static_cast<std::ptrdiff_t>(std::min(read, text.size())), '\n');
            *error = str("line ", line, ": ", code.message());
        }
        return {};
    }
    JsonDoc doc;
    // Copies of a document share this tree, so views stay valid while one copy lives.
    doc.m_value = std::make_shared<const json::value>(parser.release());
    return doc;
}

void appendJsonText(std::string& out, std::string_view text) { out += json::serialize(json::string_view(text)); }

void appendJsonNumber(std::string& out, double value) {
    // JSON has no infinity and no NaN; 0 keeps the output readable.
    if (!std::isfinite(value)) value = 0;
    char digits[40];
    // Writes the shortest digits that read back as the same double, at most 24 characters, so the
    // buffer suffices.
    out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}

}  // namespace kx

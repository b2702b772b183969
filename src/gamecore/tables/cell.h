#pragma once
#include "platform/record.h"

#include <charconv>
#include <string_view>

namespace kx {

// Parses a table cell into a field of a row. A list is written in braces or brackets, {229,186} or [[1,2,3]], and fills
// a vector, an array or a record (in the order of its fields). An empty cell leaves the field unchanged.
class CellReader {
public:
    explicit CellReader(std::string_view text) : m_at(text.data()), m_end(text.data() + text.size()) {}

    // False when the text does not fit the field.
    template<class T> bool read(T& out) { return m_at == m_end || (value(out) && m_at == m_end); }

private:
    template<std::floating_point T> bool value(T& out) {
        auto [end, error] = std::from_chars(m_at, m_end, out);
        m_at = end;
        return error == std::errc();
    }
    template<std::integral T> bool value(T& out) {  // most cells are whole numbers
        bool negative = m_at != m_end && *m_at == '-';
        const char* digits = m_at += negative;
        std::int64_t number = 0;
        while (m_at != m_end && *m_at >= '0' && *m_at <= '9' && m_at - digits < 18)
            number = number * 10 + (*m_at++ - '0');
        if (negative) number = -number;
        out = static_cast<T>(number);
        return m_at != digits && std::in_range<T>(number);
    }
    bool value(bool& out) {
        int number = 0;
        bool good = value(number) && (number == 0 || number == 1);
        out = number == 1;
        return good;
    }
    template<class T>
        requires std::is_enum_v<T>
    bool value(T& out) {
        auto number = std::underlying_type_t<T>{};
        bool good = value(number);
        out = static_cast<T>(number);
        return good;
    }
    bool value(std::string& out) {  // in a list it ends at the next comma or bracket
        std::string_view text(m_at, m_end);
        if (m_depth) text = text.substr(0, text.find_first_of(",}]"));
        out = std::string(text);
        m_at += text.size();
        return true;
    }
    template<class T> bool value(std::optional<T>& out) { return value(out.emplace()); }
    template<class T> bool value(std::vector<T>& out) {
        if (!open()) return false;
        out.reserve(length());
        while (!close())
            if ((!out.empty() && !comma()) || !value(out.emplace_back())) return false;
        return true;
    }
    template<class T, std::size_t N> bool value(std::array<T, N>& out) {
        bool good = open();
        for (std::size_t i = 0; i < N && good; ++i) good = (i == 0 || comma()) && value(out[i]);
        return good && close();
    }
    template<Record T> bool value(T& out) {
        bool good = open(), first = true;
        forEachField(static_cast<const T*>(nullptr), [&](const char*, auto field) {
            good = good && (first || comma()) && value(out.*field);
            first = false;
        });
        return good && close();
    }

    // The number of elements in the list that begins here.
    std::size_t length() const {
        std::size_t count = 1;
        int depth = 0;
        for (const char* at = m_at; at != m_end && depth >= 0; ++at) {
            if (*at == '{' || *at == '[') ++depth;
            else if (*at == '}' || *at == ']') --depth;
            else if (*at == ',' && depth == 0) ++count;
        }
        return count;
    }
    bool open() { return skip('{', '[') && ++m_depth; }
    bool close() { return skip('}', ']') && m_depth--; }
    bool comma() { return skip(',', ','); }
    bool skip(char one, char other) {
        while (m_at != m_end && *m_at == ' ') ++m_at;
        if (m_at == m_end || (*m_at != one && *m_at != other)) return false;
        ++m_at;
        while (m_at != m_end && *m_at == ' ') ++m_at;
        return true;
    }

    const char* m_at;
    const char* m_end;
    int m_depth = 0;
};

}  // namespace kx

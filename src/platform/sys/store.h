#pragma once
#include <map>
#include <string>
#include <string_view>

namespace kx {

// Texts by key, kept in a file. Each set adds one line to it: cheap enough for any frame, and whatever
// moment the process ends at, only a line half written is lost. A file that is damaged or cannot be read is
// reported and never rewritten.
class Store {
public:
    using Entries = std::map<std::string, std::string, std::less<>>;

    explicit Store(std::string path);
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    const std::string& get(std::string_view key) const;  // "" when unset
    double number(std::string_view key) const;           // 0 when the text is not a number
    void set(std::string_view key, std::string_view value);
    void set(const Entries&);  // together: all of them or none
    const Entries& all() const { return m_values; }

private:
    bool load();  // false when the file should be rewritten
    void rewrite();

    static constexpr std::size_t ROOM = 64 << 10;  // bytes allowed for outdated lines

    std::string m_path;
    std::size_t m_size = 0, m_limit = ROOM;  // of the file; beyond the limit it is rewritten
    Entries m_values;
    int m_file = -1;
    bool m_damaged = false;
};

// The user's settings, "settings" in the writable folder.
Store& store();

}  // namespace kx

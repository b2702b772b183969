/*
 * Holds the settings in memory and appends each change to the file. `load` replays the lines in
 * order, so the last one for a key wins and an empty value removes the key. When outdated lines
 * outgrow the limit or an append fails, `rewrite` puts one line per key in their place.
 */
#include "platform/sys/store.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <charconv>
#include <optional>
#include <utility>

#include <fcntl.h>
#include <unistd.h>

namespace kx {

namespace {

// One entry a line: key, tab, value, with tab, line end and backslash escaped as \t \n \\.
void appendEscaped(std::string& out, std::string_view text) {
    for (char c : text) {
        if (c == '\\') out += "\\\\";
        else if (c == '\t') out += "\\t";
        else if (c == '\n') out += "\\n";
        else out += c;
    }
}

std::string unescaped(std::string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end stands for itself; before a character other than t and n it
        // yields that character.
        if (text[i] != '\\' || i + 1 == text.size()) {
            out += text[i];
            continue;
        }
        char c = text[++i];
        out += c == 't' ? '\t' : c == 'n' ? '\n' : c;
    }
    return out;
}

std::string lineOf(std::string_view key, std::string_view value) {
    std::string line;
    appendEscaped(line, key);
    line += '\t';
    appendEscaped(line, value);
    line += '\n';
    return line;
}

}  // namespace

Store& store() {
    // The path is fixed by the first call, so `setWritableFolder` has to come before it.
    static Store one(writableFolder() + "/settings");
    return one;
}

Store::Store(std::string path) : m_path(std::move(path)) {
    // This also creates a missing file, which `set` relies on: it opens without O_CREAT.
    if (!load()) rewrite();
    if (m_damaged) echoError(m_path, " is damaged or cannot be read; it is kept, and new settings are added to it");
}

Store::~Store() {
    if (m_file >= 0) ::close(m_file);
}

bool Store::load() {
    auto content = readFile(m_path);
    // No content from a file that exists means it cannot be read; a file not made yet is no
    // damage.
    m_damaged = !content && ::access(m_path.c_str(), F_OK) == 0;
    if (!content) return false;
    std::string_view rest = *content;
    for (std::size_t end; (end = rest.find('\n')) != rest.npos; rest.remove_prefix(end + 1)) {
        std::string_view line = rest.substr(0, end);
        std::size_t tab = line.find('\t');
        if (tab != line.npos) m_values[unescaped(line.substr(0, tab))] = unescaped(line.substr(tab + 1));
        else m_damaged = true;
    }
    // Only after the replay, since an empty value must first override the older lines of its key.
    std::erase_if(m_values, [](const auto& entry) { return entry.second.empty(); });
    // What is left follows the last line end. A half-written line there is no damage and is
    // dropped by the rewrite, but a zero byte is.
    m_damaged = m_damaged || rest.find('\0') != rest.npos;
    m_size = content->size();
    return rest.empty() && m_size <= m_limit;
}

void Store::rewrite() {
    if (m_damaged) return;
    std::string content;
    for (const auto& [key, value] : m_values) content += lineOf(key, value);
    // Closed so that the next `set` opens the new file by its path instead of appending to the
    // replaced one.
    if (m_file >= 0) ::close(std::exchange(m_file, -1));
    writeFile(m_path, content);
    m_size = content.size();
    // 100,000 bytes of entries allow the file to grow to 265,536.
    m_limit = 2 * m_size + ROOM;
}

const std::string& Store::get(std::string_view key) const {
    static const std::string unset;
    auto found = m_values.find(key);
    return found == m_values.end() ? unset : found->second;
}

double Store::number(std::string_view key) const {
    const std::string& text = get(key);
    double value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number: "12px" gives 0, not 12.
    return error == std::errc() && end == text.data() + text.size() ? value : 0;
}

void Store::set(std::string_view key, std::string_view value) { set({{std::string(key), std::string(value)}}); }

void Store::set(const Entries& entries) {
    std::string lines;
    for (const auto& [key, value] : entries) {
        // Clearing an unset key also ends here, as `get` returns an empty text for it.
        if (get(key) == value) continue;
        lines += lineOf(key, value);
        if (value.empty()) m_values.erase(key);
        else m_values[key] = value;
    }
    if (lines.empty()) return;

    if (m_damaged) lines.insert(0, 1, '\n');  // it may end in the middle of a line
    if (m_file < 0) m_file = ::open(m_path.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    bool written = m_file >= 0 && ::write(m_file, lines.data(), lines.size()) == ssize_t(lines.size());
    m_size += lines.size();
    // `m_values` already has the changes, so the rewrite includes them.
    if (!written || m_size > m_limit) rewrite();  // a failed write may leave half a line
}

}  // namespace kx

/*
 * Screens typed text in two ways: by a fixed set of allowed characters, and by a word list that is
 * read from a file on first use and then kept. The word functions put both the list and the text
 * into lower case, so the case of Latin letters does not matter. All of them work on UTF-8 bytes.
 */
#include "gamebase/text_check.h"

#include "gamebase/text_util.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <algorithm>

namespace kx {
namespace {

std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

const std::vector<std::string>& blockedWords() {
    static const auto words = [] {
        auto text = readFile("config/sensitive.txt");
        if (!text) echoError("config/sensitive.txt: the file is missing; no word is blocked");
        auto words = kxUtil::Split(lowerCase(text.value_or("")), "\n");
        // An empty word would be found in every text, and the loop in repValidText() would never
        // move on.
        std::erase(words, "");
        return words;
    }();
    return words;
}

}  // namespace

std::pair<std::string, bool> filter_spec_chars(std::string_view name) {
    std::string kept;
    for (std::size_t i = 0; i < name.size(); ++i) {
        // Reading past the end gives 0, so a character that is cut off fails the tests below.
        auto byte = [&](std::size_t k) { return i + k < name.size() ? static_cast<unsigned char>(name[i + k]) : 0u; };
        unsigned c = byte(0);
        bool plain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '_';
        bool three = c >= 0xE4 && c <= 0xE9 && (byte(1) & 0xC0) == 0x80 && (byte(2) & 0xC0) == 0x80;
        // 中 is E4 B8 AD, which gives 0x4E2D.
        unsigned code = three ? (c & 0xF) << 12 | (byte(1) & 0x3F) << 6 | (byte(2) & 0x3F) : 0;
        std::size_t length = plain ? 1 : code >= 0x4E00 && code <= 0x9FA5 ? 3 : 0;
        // A length of 0 keeps nothing and skips one byte, so longer characters are dropped byte by
        // byte.
        kept += name.substr(i, length);
        if (length) i += length - 1;
    }
    return {kept, kept.size() < name.size()};
}

bool kxUtil::isValidText(std::string_view text) {
    if (text.find_first_of("'\"\\") != text.npos) return false;
    std::string lower = lowerCase(text);
    return std::ranges::none_of(blockedWords(), [&](auto& word) { return lower.find(word) != lower.npos; });
}

std::string kxUtil::repValidText(std::string_view text) {
    std::string lower = lowerCase(text);
    // Stars keep the length, so the search can go on right behind them.
    for (const std::string& word : blockedWords())
        for (auto at = lower.find(word); at != lower.npos; at = lower.find(word, at + word.size()))
            lower.replace(at, word.size(), word.size(), '*');
    return lower;
}

}  // namespace kx

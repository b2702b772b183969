/*
 * Turns times, numbers and server texts into display strings, and splits or trims raw ones. Most
 * time formats go through Clock, which cuts a time into whole units. The digital clocks round to
 * the nearest second first, while the texts for elapsed and remaining time cut fractions off.
 * getPassTime2() and TimeMainBtn() hand part of their range on to the simpler formats.
 */
#include "gamebase/text_util.h"

#include "gamebase/fill_text.h"
#include "gamebase/time_units.h"

#include <cmath>
#include <ctime>

namespace kx::kxUtil {
namespace {

constexpr double kLongestAgo = 3 * kDay;  // anything older reads as three days ago

// A damaged file may hold any number as a time.
long long wholeSeconds(double time) {
    // Converting a double that does not fit into a long long is undefined, so the time is capped
    // first.
    constexpr double kMost = 1e15;
    // NaN fails the comparison and counts as 0, as negative times do.
    return time > 0 ? static_cast<long long>(std::min(time, kMost)) : 0;
}

// A length of time, split into its units.
struct Clock {
    long long days, hours, minutes, seconds;  // `hours` includes the days
    explicit Clock(double time) {
        long long whole = wholeSeconds(time);
        // 90061 seconds give 1 day, 25 hours, 1 minute and 1 second, so texts that also show the
        // days need hours % 24.
        days = whole / kDay, hours = whole / kHour, minutes = whole % kHour / kMinute, seconds = whole % kMinute;
    }
};
// Rounding before the split carries into the larger units: 59.5 becomes 01:00, not 00:60.
Clock rounded(double seconds) { return Clock(std::floor(seconds + 0.5)); }

std::string date(double time, const char* form) {
    std::time_t whole = wholeSeconds(time);
    std::tm parts{};
    gmtime_r(&whole, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof text, form, &parts)};
}

}  // namespace

std::string SprintfHHMM(double seconds) {
    Clock c = rounded(seconds);
    return fillText("%02d:%02d", c.hours % 24, c.minutes);
}
std::string SprintfHHMMSS(double seconds) {
    Clock c = rounded(seconds);
    return fillText("%02d:%02d:%02d", c.hours % 24, c.minutes, c.seconds);
}
std::string SprintfHHMMSSNo24(double seconds) {
    Clock c = rounded(seconds);
    return fillText("%02d:%02d:%02d", c.hours, c.minutes, c.seconds);
}
std::string SprintfMMSS(double seconds) {
    Clock c = rounded(seconds);
    return fillText("%02d:%02d", c.minutes, c.seconds);
}

std::string SprintfYYYYMMDD(double time) { return date(time, "%Y-%m-%d"); }
std::string SprintfMMDD(double time) { return date(time, "%m-%d"); }
std::string SprintfYYYYMM(double time) { return date(time, "%Y%m"); }
std::string SprintfMMDDCh(std::string_view date) {
    auto parts = Split(date.substr(0, date.find(' ')), "-");
    // A date with missing fields gets empty ones here, so that the indexes below stay in range.
    parts.resize(3);
    return fillText("%02d月%02d日", parts[1], parts[2]);
}

std::string getPassTime(double seconds) {
    // Five days are cut to 72 hours and read 3天前. The hours are shown only below 48.
    Clock c(std::min(seconds, kLongestAgo));
    if (c.hours >= 48) return fillText("%d天前", c.days);
    if (c.hours >= 24) return fillText("%d天%d小时前", c.days, c.hours % 24);
    if (c.hours > 0) return fillText("%d小时%d分钟前", c.hours, c.minutes);
    if (c.minutes > 0) return fillText("%d分钟前", c.minutes);
    return "1分钟内";
}

std::string getPassTimeShort(double seconds) {
    Clock c(std::min(seconds, kLongestAgo));
    if (c.days > 0) return fillText("%d天前", c.days);
    if (c.hours > 0) return fillText("%d小时前", c.hours);
    if (c.minutes > 0) return fillText("%d分钟前", c.minutes);
    return "一分钟内";
}

std::string getPassTime2(double seconds) {
    Clock c(seconds);
    if (c.days > 0) return fillText("%d天%02d:%02d:%02d", c.days, c.hours % 24, c.minutes, c.seconds);
    if (c.hours > 0) return fillText("%d小时%d分钟", c.hours, c.minutes);
    return getExpireTime(seconds);
}

std::string getExpireTime(double seconds) {
    Clock c(seconds);
    if (c.days > 0) return fillText("%d天", c.days);
    if (c.hours > 0) return fillText("%d小时", c.hours);
    if (c.minutes > 0) return fillText("%d分钟", c.minutes);
    // Rounded up, so that 0.3 seconds still read 1秒 and only a time that is over reads 0秒.
    return fillText("%d秒", std::ceil(std::max(seconds, 0.0)));
}

// 3599.6 seconds round to a full hour, which SprintfMMSS() would show as 00:00. They are raised to
// 3600 instead, so that getExpireTime() gives 1小时 and not 59分钟.
std::string TimeMainBtn(double seconds) {
    if (seconds <= 0) return "";
    // Minutes and seconds cannot show a full hour.
    return rounded(seconds).hours > 0 ? getExpireTime(std::max<double>(seconds, kHour)) : SprintfMMSS(seconds);
}

std::string getNumberBig(int number) {
    static constexpr std::string_view digits[] = {"", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    if (number < 1 || number > 99) return str(number);
    int tens = number / 10;
    // A single ten has no digit before it: 12 is 十二, but 20 is 二十, where the empty digit 0 adds
    // nothing.
    return str(tens > 1 ? digits[tens] : "", tens ? "十" : "", digits[number % 10]);
}

// The division cuts off, so 258000 reads 25万, while 99999 is still written out.
std::string formatMoney(std::int64_t amount) { return amount > 99999 ? str(amount / 10000, "万") : str(amount); }
// Only multiples of 10000 may be shortened without loss: 250000 becomes 25万.
std::string formatPrice(std::int64_t price) { return price % 10000 ? str(price) : formatMoney(price); }
std::string formatBossHurt(std::int64_t amount) {
    return amount >= 100'000'000 ? fillText("%.2f亿", static_cast<double>(amount) / 1e8) : str(amount);
}
// 30012 gives 12.
std::string serverNumber(std::int64_t serverId) { return str(serverId % 10000); }
std::string setServerString(std::int64_t serverId) { return "S-" + serverNumber(serverId); }

std::string getContentString(const ServerText& text) {
    // Without parameters the label is not used as a template, so a percent sign in it stays as it
    // is.
    return text.Params.empty() ? text.Label : fillText(text.Label, std::span<const std::string>(text.Params));
}

std::string getRichColorString(std::string_view text, std::string_view color) {
    // Text without a colour is dropped too, not returned plain.
    return text.empty() || color.empty() ? "" : str("[color=", color, "]", text, "[/color]");
}

std::string trimmed(std::string_view text) {
    std::size_t first = text.find_first_not_of(" \t\r\n");
    if (first == text.npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1));
}

std::vector<std::string> stringSplit(std::string text) {
    auto replace = [&](std::string_view from, std::string_view to) {
        // The search goes on behind the inserted text, so a replacement is never replaced again.
        for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
            text.replace(at, from.size(), to);
    };
    // The escapes come first, so that an escaped \r\n also ends up as one line feed.
    replace("\\r", "\r");
    replace("\\n", "\n");
    replace("\r\n", "\n");
    std::vector<std::string> lines;
    for (std::size_t at = 0; at < text.size();) {
        // Without another line feed, the end becomes the size of the text. "a\nb" gives "a\n" and
        // "b", and an empty text gives no lines.
        std::size_t end = std::min(text.find('\n', at), text.size() - 1) + 1;
        lines.push_back(text.substr(at, end - at));
        at = end;
    }
    return lines;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit) {
    std::vector<std::string> parts;
    for (auto end = text.find(separator); end != text.npos; end = text.find(separator)) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
        // "a,b,c" with a limit of 2 gives "a" and "b", and the rest is dropped. A limit of 0 never
        // matches, since at least one part is there by now.
        if (static_cast<int>(parts.size()) == limit) return parts;
    }
    // The remainder counts even if it is empty, so an empty text gives one empty field.
    parts.emplace_back(text);
    return parts;
}

}  // namespace kx::kxUtil

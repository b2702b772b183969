/*
 * Pins down the exact wording of the text helpers: times, dates, numbers, filled templates, split
 * texts, and the filters for names and words. Most tests are tables of input and expected text, so
 * a new case is one more row. The helpers take UTF-8, and several cases depend on how many bytes a
 * character has.
 */
#include "gamebase/fill_text.h"
#include "gamebase/text_check.h"
#include "gamebase/text_util.h"

#include <gtest/gtest.h>

#include <ctime>

namespace kx::kxUtil {
namespace {

using Texts = std::vector<std::string>;

TEST(TextUtil, FormatsTimes) {
    constexpr double hour = 3600, day = 24 * hour;
    // Shows where the functions differ. Seconds are rounded, so 3599.6 gives 01:00. SprintfHHMM
    // and SprintfHHMMSS drop whole days, so 25 hours give 01:00, while SprintfHHMMSSNo24 keeps 25.
    // SprintfMMSS drops the hour: 3725 seconds are 62:05 and give 02:05. getPassTime says three
    // days even for 30. getPassTime2 picks the unit before it rounds, so 59.5 becomes 60 seconds
    // and not a minute.
    const struct {
        std::string (*say)(double);
        double seconds;
        const char* text;
    } cases[] = {
        {SprintfHHMM, 3599.6, "01:00"},
        {SprintfHHMM, 25 * hour, "01:00"},
        {SprintfHHMMSS, 25 * hour + 5, "01:00:05"},
        {SprintfHHMMSSNo24, 25 * hour, "25:00:00"},
        {SprintfMMSS, 3725, "02:05"},
        {getPassTime, 59, "1分钟内"},
        {getPassTime, 90, "1分钟前"},
        {getPassTime, 2 * hour + 60, "2小时1分钟前"},
        {getPassTime, 25 * hour, "1天1小时前"},
        {getPassTime, 2 * day + hour, "2天前"},
        {getPassTime, 30 * day, "3天前"},
        {getPassTimeShort, 59, "一分钟内"},
        {getPassTimeShort, 25 * hour, "1天前"},
        {getPassTimeShort, 2 * hour + 60, "2小时前"},
        {getPassTime2, 59.5, "60秒"},
        {getPassTime2, day + hour + 61, "1天01:01:01"},
        {getPassTime2, hour + 61, "1小时1分钟"},
        {getExpireTime, 0, "0秒"},
        {getExpireTime, 30 * day, "30天"},
        {TimeMainBtn, 0, ""},
        {TimeMainBtn, 3599.7, "1小时"},
        {TimeMainBtn, 61, "01:01"},
        {TimeMainBtn, day, "1天"},
    };
    for (auto& c : cases) EXPECT_EQ(c.say(c.seconds), c.text) << c.seconds;
}

TEST(TextUtil, WritesDatesWithoutTheDevicesTimeZone) {
    constexpr double kEvening = 1773093540;  // 21:59 of 9 March 2026
    // In POSIX the sign counts westwards, so -8 means eight hours ahead of UTC. A helper that used
    // local time would give 05:59 of the 10th.
    setenv("TZ", "CST-8", 1);                // China, where it is the 10th already
    tzset();
    EXPECT_EQ(str(SprintfYYYYMMDD(kEvening), ' ', SprintfHHMM(kEvening)), "2026-03-09 21:59");
    EXPECT_EQ(SprintfMMDD(kEvening), "03-09");
    EXPECT_EQ(SprintfYYYYMM(kEvening), "202603");
    // The zone belongs to the whole process and would otherwise stay set for the tests that
    // follow.
    unsetenv("TZ");
    tzset();
    EXPECT_EQ(SprintfMMDDCh("2026-3-9 12:00:00"), "03月09日");
}

TEST(TextUtil, ShortensNumbers) {
    for (auto [number, text] : std::initializer_list<std::pair<int, const char*>>{
             {1, "一"}, {10, "十"}, {11, "十一"}, {20, "二十"}, {23, "二十三"}, {99, "九十九"}})
        EXPECT_EQ(getNumberBig(number), text);
    // formatMoney cuts off what is below 10,000, so 258,000 becomes 25 of them. formatPrice keeps
    // 258,000 in full, where shortening would lose something, and shortens 260,000. formatBossHurt
    // changes its form at 100,000,000.
    EXPECT_EQ(formatMoney(99'999), "99999");
    EXPECT_EQ(formatMoney(258'000), "25万");
    EXPECT_EQ(formatPrice(258'000), "258000");
    EXPECT_EQ(formatPrice(260'000), "26万");
    EXPECT_EQ(formatBossHurt(99'999'999), "99999999");
    EXPECT_EQ(formatBossHurt(100'000'000), "1.00亿");
    EXPECT_EQ(setServerString(10023), "S-23");
}

TEST(TextUtil, FillsTemplatesWhateverTheyHold) {
    EXPECT_EQ(fillText("%s打败了%s，损失%d%%", "甲", "乙", 12), "甲打败了乙，损失12%");
    // 0.125 is an exact tie in binary and goes to the even digit, hence 0.12 and not 0.13. The
    // whole number 2 is accepted for a real one.
    EXPECT_EQ(fillText("%02d:%.2f:%0.1f:%.3d", 7, 0.125, 2, 5), "07:0.12:2.0:005");
    // A text given for %d is cut to its whole number if it is one, and is put in as it stands if
    // not.
    EXPECT_EQ(fillText("%d %d", "12.7", "many"), "12 many");
    // A missing argument leaves nothing in its place, and a percent sign that starts no known form
    // stays as it is.
    EXPECT_EQ(fillText("%s和%s", "甲"), "甲和");
    EXPECT_EQ(fillText("%n 50%的 %", "甲"), "%n 50%的 %");
    // This is 2^53 + 1, which a double cannot hold, so whole numbers must not pass through one.
    EXPECT_EQ(fillText("%d", std::int64_t{9007199254740993}), "9007199254740993");
    EXPECT_EQ(getContentString({"100%", {}}), "100%");
    EXPECT_EQ(getContentString({"第%d名", {"3"}}), "第3名");
}

TEST(TextUtil, SplitsTexts) {
    // A written backslash and n breaks the line like a real break, and \r\n becomes \n, but a lone
    // \r stays. Pieces keep their break, and a break at the end starts no empty piece.
    EXPECT_EQ(stringSplit("a\\nb\r\nc\rd\n"), (Texts{"a\n", "b\n", "c\rd\n"}));
    EXPECT_EQ(stringSplit("a\nb"), (Texts{"a\n", "b"}));
    EXPECT_EQ(stringSplit(""), Texts{});
    EXPECT_EQ(Split("a|b|", "|"), (Texts{"a", "b", ""}));
    // The third argument limits the number of pieces, and what lies beyond is dropped, not joined
    // to the last. Unlike stringSplit, Split keeps an empty piece at the end.
    EXPECT_EQ(Split("a|b|c", "|", 2), (Texts{"a", "b"}));
    EXPECT_EQ(Split("a|b", "|", 5), (Texts{"a", "b"}));
    EXPECT_EQ(Split("ab", "|"), Texts{"ab"});
}

TEST(TextUtil, FiltersNames) {
    // Letters, digits, the underscore and Chinese characters up to U+9FA5 stay; the next one,
    // U+9FA6, goes. The two bytes \xE5\x85 are the start of a character of three and are dropped
    // too. The flag tells whether anything was removed.
    const struct {
        const char *name, *kept;
        bool changed;
    } cases[] = {
        {"ab_1", "ab_1", false},  {"a b", "ab", true},      {"关羽·云长", "关羽云长", true},
        {"张飞😀", "张飞", true}, {"一龥龦", "一龥", true}, {"\xE5\x85", "", true},
        {"", "", false},
    };
    for (auto& c : cases) EXPECT_EQ(filter_spec_chars(c.name), std::pair(std::string(c.kept), c.changed)) << c.name;
}

TEST(TextUtil, BlocksWords) {
    EXPECT_TRUE(isValidText("云长"));
    EXPECT_FALSE(isValidText("我是管理员"));
    EXPECT_FALSE(isValidText("o'neill"));
    // The text comes back in lower case, with one star for each byte: two characters of three
    // bytes give six.
    EXPECT_EQ(repValidText("ABC客服!"), "abc******!");
}

}  // namespace
}  // namespace kx::kxUtil

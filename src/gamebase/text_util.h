#pragma once
#include "platform/record.h"

// Formats times, dates, numbers and server texts for display. Seconds may have a fraction.
namespace kx::kxUtil {

// ---- Clocks and dates ----
std::string SprintfHHMM(double seconds);  // time of day: hours wrap at 24
std::string SprintfHHMMSS(double seconds);
std::string SprintfHHMMSSNo24(double seconds);  // countdown: hours do not wrap
std::string SprintfMMSS(double seconds);        // without the hours
// Dates. They and the clocks know no time zone: for the server's, add its getTimeZoneDelt() to the time.
std::string SprintfYYYYMMDD(double time);          // 2026-03-09
std::string SprintfMMDD(double time);              // 03-09
std::string SprintfYYYYMM(double time);            // 202603: part of stored keys
std::string SprintfMMDDCh(std::string_view date);  // "2026-3-9 12:00" gives 03月09日

// ---- Elapsed and remaining time ----
std::string getPassTime(double seconds);       // 1天5小时前; at most three days
std::string getPassTimeShort(double seconds);  // 1天前
std::string getPassTime2(double seconds);      // remaining, in full: 1天01:01:01
std::string getExpireTime(double seconds);     // remaining, in the largest unit
std::string TimeMainBtn(double seconds);       // remaining, for a button; "" once it is over

// ---- Numbers ----
std::string getNumberBig(int number);                // 1 to 99 in Chinese numerals
std::string formatMoney(std::int64_t amount);        // from 100000 on in ten thousands: 25万
std::string formatPrice(std::int64_t price);         // the same, but never rounded: 258000
std::string formatBossHurt(std::int64_t amount);     // from a hundred million on: 2.50亿
std::string serverNumber(std::int64_t serverId);     // within its area, as the players know it: 12
std::string setServerString(std::int64_t serverId);  // S-12

// ---- Server texts ----
// A template and its parameters, as in mails and in the guild and race logs.
struct ServerText {
    std::string Label;
    std::vector<std::string> Params;
};
RECORD(ServerText, Label, Params)
std::string getContentString(const ServerText&);

std::string trimmed(std::string_view text);  // without blanks around it
// A colour run of a rich label; the colour reads "0x0DFF2F".
std::string getRichColorString(std::string_view text, std::string_view color);
// Splits after each line feed, real or escaped as \n. Lines keep their line feed.
std::vector<std::string> stringSplit(std::string text);
// The fields between the separators; with a limit, only that many.
std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit = 0);

}  // namespace kx::kxUtil

#pragma once
#include "platform/record.h"

// The texts that the player reads: clocks, dates, time left and gone by, numbers, and what servers write.
// Seconds may have a fraction.
namespace kx::kxUtil {

// ---- Clocks and dates ----
std::string SprintfHHMM(double seconds);  // time of day: 25 hours are 1
std::string SprintfHHMMSS(double seconds);
std::string SprintfHHMMSSNo24(double seconds);  // countdown: 25 hours stay 25
std::string SprintfMMSS(double seconds);        // without the hours
// By the device's calendar, from seconds since the epoch.
std::string SprintfYYYYMMDD(double time);          // 2026-03-09
std::string SprintfMMDD(double time);              // 03-09
std::string SprintfYYYYMM(double time);            // 202603: part of stored keys
std::string SprintfMMDDCh(std::string_view date);  // "2026-3-9 12:00" gives 03月09日

// ---- How long ago, how long left ----
std::string getPassTime(double seconds);       // 1天5小时前; at most three days
std::string getPassTimeShort(double seconds);  // 1天前
std::string getPassTime2(double seconds);      // left, in full: 1天01:01:01
std::string getExpireTime(double seconds);     // left, in the largest unit
std::string TimeMainBtn(double seconds);       // left, on a button; "" at the end

// ---- Numbers ----
std::string getNumberBig(int number);             // 1 to 99 in Chinese numerals
std::string formatMoney(std::int64_t amount);     // from 100000 on in ten thousands: 25万
std::string formatBossHurt(std::int64_t amount);  // above a hundred million: 2.50亿
std::string setServerString(std::int64_t serverId);

// ---- Texts of servers ----
// A template and what fills it: mails, guild and race logs.
struct ServerText {
    std::string Label;
    std::vector<std::string> Params;
};
RECORD(ServerText, Label, Params)
std::string getContentString(const ServerText&);

std::string trimmed(std::string_view text);  // without blanks around it
// A colour run of a rich label; the colour reads "0x0DFF2F".
std::string getRichColorString(std::string_view text, std::string_view color);
// Cuts behind each line end, written out or as \n, which stays with its line.
std::vector<std::string> stringSplit(std::string text);
// The parts between the separators; with a limit the first ones only.
std::vector<std::string> Split(std::string_view text, std::string_view separator, int limit = 0);

}  // namespace kx::kxUtil

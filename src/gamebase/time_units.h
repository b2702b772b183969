#pragma once

namespace kx {

// Lengths of time in seconds, the unit of the server time and of all countdowns.
inline constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour, kWeek = 7 * kDay;

}  // namespace kx

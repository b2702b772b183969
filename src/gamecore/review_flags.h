#pragma once

// Features that a review build holds back or opens. At start-up each flag is read from the setting of its name, 0 or 1,
// and keeps the value below where that is not set.
namespace kx {

inline bool g_TESTCheck = true;    // no achievements, no hero awakening
inline bool g_VIPCheck = false;    // no growth fund, daily card and battle pass
inline bool g_IOSTSCheck = false;  // no privacy box at login, no gift codes
inline bool g_GRADECheck = true;   // the arena leads to the cross-server ranked race

}  // namespace kx

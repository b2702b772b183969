#pragma once
#include <string>

// Lets every unit strike with each of its skills on a battlefield without a window, and compares what the figures show
// with the damage. Returns 0 when all blows land.
int showTiming(double speed);

// Saves pictures of a unit's skill, fifteen for each second. The enemies stand on these cells, such as "27"; empty: on
// all.
int film(int hero, int slot, const std::string& folder, std::string_view cells);

// Saves a picture of how each hero's big skill opens, for one side and the other by turns.
int filmOpenings(const std::string& folder);

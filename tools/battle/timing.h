#pragma once
#include <string>

// Lets every unit strike with each of its skills on a battlefield without a window, and compares what the figures show
// with the damage. Returns 0 when all blows land.
int showTiming(double speed);

#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huaxiong: taunts whole columns. While he is well he strikes harder, and when he is not he guards himself.
static const Kit huaxiong{"Huaxiong", 40180, {
    {.aim = foes(Default, Column), .before = {3}, .walk = {16_f}, .beats = {{33_f, strike(give(Tiaoxin))}},
     .after = {4}, .ratio = 0.3},
    {.aim = foes(Default, Column), .walk = {23_f}, .beats = {{50_f, strike(give(Tiaoxin))}}, .ratio = 1.5},
    {.aim = foes(Default), .before = {3}, .walk = {13_f}, .beats = {{31_f, strike(give(Hunmi))}}, .after = {4},
     .ratio = 2},
    {.when = no(weak(49)), .sound = "rise_normal", .beats = {{11_f, change(Dealt, Both, +1, 1)}}, .ratio = 0.2},
    {.when = weak(50), .sound = "rise_normal", .beats = {{23_f, change(Taken, Both, +1, 2)}}, .ratio = 0.3},
}};

}  // namespace kx::kit

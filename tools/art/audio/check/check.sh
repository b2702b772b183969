#!/bin/sh
# Plays every file through SDL2_mixer, silently. Needs libsdl2-mixer-dev.
set -e
cd "$(dirname "$0")"
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT
g++ -std=c++20 -O2 play.cpp -o "$scratch/play" $(sdl2-config --cflags --libs) -lSDL2_mixer
SDL_AUDIODRIVER=dummy "$scratch/play" ../../../../assets/audio

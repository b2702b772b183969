#!/bin/sh
# Synthesises the game's music and sounds again: all of them, or those named.
# Needs g++ and lame.
set -e
cd "$(dirname "$0")"
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT
g++ -std=c++20 -O2 -ffast-math -Wall -Wextra -Wno-missing-field-initializers ./*.cpp -o "$scratch/record" -pthread
"$scratch/record" scores ../../../assets/audio "$scratch" "$@"

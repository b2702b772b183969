#!/bin/sh
# Draws the interface pieces anew, with their tables, contact sheets and mock screens. Needs python3 and rsvg-convert.
cd "$(dirname "$0")" && export PYTHONDONTWRITEBYTECODE=1 && for f in frames washes icons items scene props challenges city mapkit campaign stages digits bar arena equip idle peerage activity chat legion operate vip sheets mocks; do python3 $f.py || exit 1; done

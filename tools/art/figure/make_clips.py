#!/usr/bin/env python3
"""Writes assets/config/combat/clips.json: how long each figure's clips play, and where "fxdummy_behit" and "root" rest.

Battles are computed without pictures, so they read this. Places are those of the game: y up, the figure facing left.
"""
import json, os
import puppet

OUT = os.path.normpath(os.path.join(puppet.ASSETS, '../config/combat/clips.json'))
os.makedirs(os.path.dirname(OUT), exist_ok=True)
lines = []
for name, row in puppet.figures().items():
    sk = puppet.skeleton(row['skeleton']); world = sk.pose(None, 0); scale = float(row['scale'])
    bones = {b: [round(-world[b][4] * scale, 1) + 0.0, round(-world[b][5] * scale, 1) + 0.0] for b in ('fxdummy_behit', 'root')}
    clips = {c: v['length'] for c, v in sk.clips.items()} | {c: float(s) for c, s in (w.split('=') for w in row['clips'].split())}
    lines.append(f'"{name}": ' + json.dumps({'clips': clips, 'bones': bones}, separators=(',', ':')))
open(OUT, 'w').write('{\n' + ',\n'.join(lines) + '\n}\n')

#!/usr/bin/env python3
"""Writes how each hero is shown large: assets/figure/bearings, how he stands and what he does there now and then, and
assets/figure/moments, the one instant that tells who he is.

  make_bearings.py [ID...]     all of them, or some

The columns "bearing" and "moment" of figures.csv say it in words, which bearings.py explains. "lean=4" sets a channel.
"""
import math
import os
import sys
from concurrent.futures import ProcessPoolExecutor

import make_human
import make_rider
import puppet
from bearings import MOVES, POSES, THINGS
from rig import Clip, Rig, dump, near, reach, turn

BREATH = 3.2  # seconds
CALM = 0.9  # seconds before the first move, and between two
MOMENT, SNAPS = 1.4, (0.1, 0.3)  # its length, and when he gets into it
# What he is and where does not change as he gets into his moment.
KEPT = "armed armed_b look spin rx ry rr wx wy slide hold changed".split()
RIGS = {"human": make_human, "rider": make_rider}
# What a bearing sets beside the channels of the skeleton. A hand's place is on the body, from the waist.
CHANNELS = dict(
    breath=1,
    look=1,  # -1: the head looks the other way
    near=0,  # 1: the near hand is at nearx, neary
    nearx=0,
    neary=0,
    far=0,
    farx=0,
    fary=0,
    plant=0,  # 1: the weapon stands on the ground at px, leaning forward by w
    px=30,
    py=0,
    grip=0,
    hold=0,
    slide=0,  # how far up its shaft the weapon is held
    tilt=0,  # turns the weapon further
    tilt_b=0,  # and what the far hand holds
    armed=1,  # 0: the hand is empty
    armed_b=1,
    tx=0,  # moves and turns what the hero holds beside his weapon
    ty=0,
    tr=0,
    changed=0,  # 1: it has become the thing that is marked "later"
    shakes=0,  # in a moment: 1 for one who laughs, 2 for one who roars
)
# In a move these are added to what the hero does anyway; all others replace it, but a look of -1 is the other way.
ADDED = "x y hip lean head ay by nx ny na fx fy fa px py hx hy hp neck muz ax bx cx dx seat sx rx ry rr".split()
WHOLE_TURNS = "spin", "tilt", "tr"  # after which it need not turn back
TOL = dict(cloak=2.2, cloak2=3, plume=2.6, tail=2.6, beard=2.2, sleeve_f=3, sleeve_b=3, brush=2.6)


class Breathing(Clip):
    """The chest rises, and all that it carries."""

    def pose(self, t):
        p = super().pose(t)
        full = (1 - math.cos(t * math.tau / BREATH)) / 2 * p["breath"]
        if "y" in p:  # a rider's hips stay in the saddle
            p["y"] += 1.4 * full
        p["lean"] -= 1.6 * full
        p["head"] -= 0.8 * full
        for arm in ("au", "bu"):
            p[arm] += 2 * full
        for arm in ("af", "bf"):
            p[arm] += 2.6 * full
        return p


class Bearing:
    """One hero's words, and the clip that they make."""

    column, clip_name = "bearing", "idle"
    also = {"show": "idle", "win": "idle"}  # touched, he does what he does anyway

    def __init__(self, row):
        self.row = row
        self.made = RIGS[row["skeleton"]]
        parts, _, stance = puppet.dress(row)
        self.parts = parts
        base = dict(self.made.STAND, **CHANNELS)
        base.update(self.made.STANCES[stance or "one"])
        self.rest = self.base = dict(base, hold=0, grip=0)
        self.things, self.moves = [], []
        for word in row[self.column].split():
            self.take(word)

    def take(self, word):
        name, _, number = word.partition("=")
        if number:
            self.base = dict(self.base, **{self.known(name, self.base): float(number)})
            return
        self.known(name, {*MOVES, *THINGS, *POSES})
        if name in MOVES:
            self.moves.append(MOVES[name])
        if name in THINGS:
            thing = THINGS[name]
            self.things.append(dict(thing if "part" in thing else self.own_weapon(thing), name=name))
        self.base = dict(self.base, **POSES.get(name, {}))

    def own_weapon(self, thing):
        """One that stands by itself does so on its shaft, or with its blade in the ground."""
        part = self.parts.get("weapon") or self.parts["weapon_b"]
        (_, height), (_, above) = puppet.PARTS[part]["size"], puppet.PARTS[part]["pivot"]
        x, y, turned = thing["at"]
        if thing["on"] == "root" and not y:
            long = height - above > 45
            y, turned = (above - height + 3, turned) if long else (3 - above, turned + 180)
        return dict(thing, part=part, at=(x, y, turned))

    def known(self, name, words):
        if name not in words:
            raise SystemExit(f'figures.csv, {self.row["id"]}: no {self.column} is called "{name}"')
        return name

    def clip(self):
        poses, t = [(0, None)], CALM
        for move in self.moves:
            now = dict(self.base)
            poses.append((t, None))
            for at, change, *ease in move:
                now.update({c: self.changed(c, v) for c, v in change.items() if c in self.base})
                poses.append((t + at, dict(now), *ease))
            t = poses[-1][0]
            now.update({c: self.base[c] for c in WHOLE_TURNS if now[c] % 360 == self.base[c] % 360})
            poses.append((t, now, "hold"))
            t += CALM
            poses.append((t - CALM / 3, None))
        length = BREATH * max(2, math.ceil((t + 0.6) / BREATH))
        return Breathing(
            self.row["id"],
            length,
            self.base,
            poses,
            loop=True,
            wind=lambda t: -60 - 80 * math.sin(t * math.tau / BREATH),
        )

    def changed(self, channel, value):
        base = self.base[channel]
        return base + value if channel in ADDED else base * value if channel == "look" else value

    def solve(self, pose, _):
        p = dict(pose)
        waist = self.waist(p)
        p["w"] += p["tilt"]
        p["wb"] += p["tilt_b"]
        dx, dy = turn(0, p["slide"], p["w"])
        p["wx"] += dx
        p["wy"] += dy
        if p["plant"]:
            x, y = self.shaft(p)
            self.arm(p, "au", "af", waist, -6, (x, y), p["plant"])
        if p["near"]:
            dx, dy = turn(p["nearx"], p["neary"], p["lean"])
            self.arm(p, "au", "af", waist, -6, (waist[0] + dx, waist[1] + dy), p["near"])
        if p["far"]:
            dx, dy = turn(p["farx"], p["fary"], p["lean"])
            self.arm(p, "bu", "bf", waist, 8, (waist[0] + dx, waist[1] + dy), p["far"])
        frame, over = self.made.solve(p, p["hold"] if p["grip"] > 0 else None)
        frame["head"].append(math.copysign(max(abs(p["look"]), 0.6), p["look"]))
        frame["weapon"].append(p["armed"])
        frame["weapon_b"].append(p["armed_b"])
        for thing in self.things:
            frame[thing["name"]] = self.place(thing, p)
        return frame, over

    def place(self, thing, p):
        """Where it is on its bone. What is held stays upright, and may move."""
        x, y, turned = thing["at"]
        if thing["on"] == "root":
            return [x, y, turned, 1]
        upright = {"torso": -p["lean"], "hand_f": p["af"], "hand_b": p["bf"]}[thing["on"]]
        x, y = turn(x + p["tx"], y + p["ty"], upright)
        return [x, y, turned + p["tr"] + upright, p["changed"] if thing.get("later") else 1 - p["changed"]]

    def waist(self, p):
        if self.made is make_rider:
            dx, dy = turn(-5 + p["sx"], -21 + p["seat"], p["hp"])
            return p["hx"] + dx, make_rider.BACK + p["hy"] + dy
        dx, dy = turn(0, -2, p["hip"])
        return p["x"] + dx, make_human.HIP + p["y"] + dy

    def shaft(self, p):
        """Where the near hand holds a weapon that stands on the ground."""
        part = puppet.PARTS[self.parts["weapon"]]
        above = part["pivot"][1]
        below = part["size"][1] - above
        length = (below if math.cos(math.radians(p["w"])) > 0 else -above) - 2 + p["slide"]
        dx, dy = turn(0, -length, p["w"])
        return p["px"] + dx, p["py"] + dy

    def arm(self, p, upper, fore, waist, shoulder, hand, share):
        dx, dy = turn(shoulder, -33, p["lean"])
        u, l, _ = reach(waist[0] + dx, waist[1] + dy, *hand, make_human.UP, make_human.FO + 3, -1)
        p[upper] += (near(-u, p[upper]) - p[upper]) * share
        p[fore] += (near(-l, p[fore]) - p[fore]) * share

    def write(self):
        bones = list(self.made.BONES) + [(t["name"], t["on"], *t["at"][:2]) for t in self.things]
        tol = dict(self.made.TOL, **{b: v for b, v in TOL.items() if b in self.made.TOL})
        rig = Rig(bones, [], self.base, {}, self.solve, self.made.SWINGS, tol)
        rest, _ = self.made.solve(self.made.STAND)
        for bone in rest:
            if bone[0] != "_":
                rest[bone][2] = round(rest[bone][2], 1)
        for bone in ("head", "weapon", "weapon_b"):
            rest[bone].append(1)
        for thing in self.things:
            rest[thing["name"]] = [*thing["at"], 1]
        clip = self.clip()
        keys = rig.keys(rig.bake(clip, rest), rest)
        skeleton = puppet.skeleton(self.row["skeleton"])
        data = {
            "bones": skeleton.bones
            + [
                {"name": t["name"], "parent": t["on"], **dict(zip(("x", "y", "rotation"), t["at"]))}
                for t in self.things
            ],
            "slots": self.slots(skeleton.slots),
            "clips": {
                self.clip_name: {"length": round(clip.length, 2), "loop": clip.loop, "blows": [], "bones": keys},
                **self.also,
            },
        }
        path = os.path.join(puppet.ASSETS, self.column + "s", self.row["id"].lower() + ".json")
        dump(data, path)
        return os.path.getsize(path)

    def slots(self, all_slots):
        """Those that he wears something in, and his things among them."""

        def things(under):
            return [
                {"name": t["name"], "bone": t["name"], "part": t["part"]}
                for t in self.things
                if t.get("under") == under
            ]

        slots = []
        for slot in all_slots:
            slots += things(slot["name"])
            if slot["name"] in self.parts:
                slots.append(slot)
        return slots + things(None)


class Moment(Bearing):
    """He snaps from his resting pose into the one that his words describe, and holds it."""

    column, clip_name, also = "moment", "moment", {}

    def clip(self):
        rest = dict(self.base, **{c: v for c, v in self.rest.items() if c not in KEPT})
        held = dict(self.base, lean=self.base["lean"] + 2, head=self.base["head"] - 2)
        poses = [(0, rest), (SNAPS[0], rest), (SNAPS[1], self.base, "over"), (MOMENT, held, "lin")]
        clip = Trembling(self.row["id"], MOMENT, self.base, poses, wind=lambda t: -420, lead={}, settle=0)
        return clip


class Trembling(Clip):
    def pose(self, t):
        p = super().pose(t)
        if t > SNAPS[1]:
            p["head"] += 3 * p["shakes"] * math.sin(t * 50)
            p["lean"] += p["shakes"] * math.sin(t * 50 + 1)
        return p


def write(name):
    row = puppet.figures()[name]
    return name, sum(kind(row).write() for kind in (Bearing, Moment) if row[kind.column])


if __name__ == "__main__":
    for kind in (Bearing, Moment):
        os.makedirs(os.path.join(puppet.ASSETS, kind.column + "s"), exist_ok=True)
    wanted = sys.argv[1:] or [name for name, row in puppet.figures().items() if row["bearing"]]
    with ProcessPoolExecutor(3) as pool:
        sizes = dict(pool.map(write, wanted))
    print(len(sizes), "bearings,", sum(sizes.values()), "bytes, the largest", max(sizes.values()))

"""Lays out a campaign's land: glades that roads join into a tree,
so that the player cannot walk around an event on a road."""

import heapq
import itertools
import math


def around(cell):
    x, y = cell
    left = x if y % 2 else x - 1
    return [(left, y - 1), (left + 1, y - 1), (left, y + 1), (left + 1, y + 1), (x - 1, y), (x + 1, y)]


def point(cell):
    return cell[0] + cell[1] % 2 / 2, cell[1] * 103 / 140


def apart(a, b):
    return math.dist(point(a), point(b))


def noise(dice, grain):
    """A smooth random field over the cells, from 0 to 1, with features about `grain` cells wide."""
    knots = {}

    def at(cell):
        x, y = (v / grain for v in point(cell))
        return sum(
            knots.setdefault((i, j), dice.random()) * (1 - abs(x - i)) * (1 - abs(y - j))
            for i in (int(x), int(x) + 1)
            for j in (int(y), int(y) + 1)
        )

    return at


class NoRoom(Exception):
    """The random layout is unusable."""


class Land:
    """`glades` are lists of cells; the first is the start. Every other glade has a `parent` and a `road` from it."""

    def __init__(self, story, dice):
        self.dice, (self.width, self.height) = dice, story.size
        self.inner = {(x, y) for x in range(1, self.width - 1) for y in range(1, self.height - 1)}
        centres = self.spread(story.glades, story.start or (3, self.height - 5))
        self.glades = [[c] + around(c) for c in centres]
        self.taken = set(itertools.chain(*self.glades))
        self.parent, self.road = {}, {}
        rough = noise(dice, 2)
        joined = [0]
        while len(joined) < len(centres):
            pairs = sorted(
                (apart(centres[a], centres[b]), a, b) for a in joined for b in range(len(centres)) if b not in joined
            )
            for _, a, b in pairs[:8]:
                road = self.find_road(a, b, lambda cell: 1 + story.winding * rough(cell) ** 2)
                if road:
                    break
            else:
                raise NoRoom
            self.parent[b], self.road[b] = a, road
            self.taken |= set(road)
            joined.append(b)
        self.order = joined

    def spread(self, count, start):
        room = [(x, y) for x in range(2, self.width - 2) for y in range(2, self.height - 2)]
        centres = [start]
        while len(centres) < count:
            centres.append(max(self.dice.sample(room, 40), key=lambda c: min(apart(c, o) for o in centres)))
        for a, b in itertools.combinations(centres, 2):
            if {n for c in around(a) for n in around(c)} & set(around(b)):
                raise NoRoom
        return centres

    def find_road(self, a, b, cost):
        """The cheapest road between two glades that touches no other road or glade."""
        start, goal = set(self.glades[a]), set(self.glades[b])
        others = self.taken - start - goal
        queue, seen = [(0, cell, []) for cell in sorted(start)], set(start)
        while queue:
            spent, cell, road = heapq.heappop(queue)
            if goal & set(around(cell)):
                return road
            for step in around(cell):
                if step in self.inner and step not in seen and not others & {step, *around(step)}:
                    seen.add(step)
                    heapq.heappush(queue, (spent + cost(step), step, road + [step]))
        return None

    def way_to(self, glade):
        """The glades from the start to this one, without the start."""
        return self.way_to(self.parent[glade]) + [glade] if glade else []

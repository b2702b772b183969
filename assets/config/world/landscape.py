#!/usr/bin/env python3
"""Lays out what surrounds the places of the story map: two rivers, mountains and woods, all clear of
the towns and roads in worldMapCsv.csv. Positions are the pieces' middles, from the lower left."""
import math
import pathlib
import random
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import read, write  # noqa: E402

WIDTH, HEIGHT, TILE = 5600, 3500, 280


def rivers():
    """Tiles that join: (piece, x, y, turn). The bend leads from left to below; turned, it joins other sides."""
    middle = range(TILE // 2, WIDTH, TILE)
    for x in middle:
        yield ("river_straight", x, 2440, 0)
    for x in middle:
        if x < 3780:
            yield ("river_straight", x, 560, 0)
        elif x == 3780:
            yield ("river_bend", x, 560, 90)
            yield ("river_straight", x, 840, 90)
            yield ("river_bend", x, 1120, 270)
        else:
            yield ("river_straight", x, 1120, 0)


def segments():
    points = {row["id"]: row for row in read("world/worldMapCsv")}
    place = {id: tuple(map(int, row["position"].strip("{}").split(","))) for id, row in points.items()}
    roads = [
        (place[id], place[near])
        for id, row in points.items()
        for near in row["nearId"].strip("{}").split(",")
        if near in place
    ]
    return list(place.values()), roads


def away(point, road):
    (x, y), ((ax, ay), (bx, by)) = point, road
    length = (bx - ax) ** 2 + (by - ay) ** 2
    part = max(0, min(1, ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / length)) if length else 0
    return math.hypot(x - ax - part * (bx - ax), y - ay - part * (by - ay))


def landscape():
    places, roads = segments()
    water = list(rivers())
    rows = [(piece, (x, y), turn, 1, 0) for piece, x, y, turn in water]
    shapes = (
        ("mountain_1", 130, 1),
        ("mountain_2", 150, 1),
        ("mountain_3", 70, 0.9),
        ("wood", 62, 0.6),
        ("wood", 74, 0.75),
    )
    dice, taken = random.Random(7), []
    for _ in range(20000):
        piece, radius, size = dice.choice(shapes)
        x, y = dice.randrange(60, WIDTH - 60), dice.randrange(60, HEIGHT - 60)
        clear = (
            all(math.hypot(x - px, y - py) > radius + 84 for px, py in places)
            and all(away((x, y), road) > radius * 0.55 + 16 for road in roads)
            and all(max(abs(x - wx), abs(y - wy)) > TILE / 2 + 10 or abs(y - wy) > 160 for _, wx, wy, _ in water)
            and all(math.hypot(x - tx, y - ty) > (radius + other) * 0.85 for tx, ty, other in taken)
        )
        if clear:
            taken.append((x, y, radius))
            rows.append((piece, (x, y), 0, size, HEIGHT - y))
    write("world/landscapeCsv", "piece position turn scale depth", rows)


if __name__ == "__main__":
    landscape()

"""What the scripts beside the tables share: reading and writing them."""

import csv
import pathlib

CONFIG = pathlib.Path(__file__).parent


def read(name):
    with open(CONFIG / f"{name}.csv", newline="", encoding="utf-8") as file:
        return list(csv.DictReader(file))


def write(name, columns, rows):
    with open(CONFIG / f"{name}.csv", "w", newline="", encoding="utf-8") as file:
        out = csv.writer(file, lineterminator="\n")
        out.writerow(columns.split())
        out.writerows([cell(value) for value in row] for row in rows)


def cell(value):
    """Lists as the game reads them: {{1,1,1000},{3,4030201,1}}."""
    if isinstance(value, (list, tuple)):
        return "{" + ",".join(cell(part) for part in value) + "}"
    return f"{value:.10g}" if isinstance(value, float) else str(value)


def item(id, count):
    return 3, id, count


def money(id, count):
    return 1, id, count


def blocks(*runs):
    """Prices that stay the same for some levels: blocks((9, 1), (7, 10)) is 1 nine times, then 10 seven times."""
    return [value for length, value in runs for _ in range(length)]

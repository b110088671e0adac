#!/usr/bin/env python3
"""Writes the level tables of shops in which all machines count until the end: their last levels cost the same.

Each is drawn through points: a level, what it costs, and how many servings that is. Between them both change evenly,
and the price doubles at every star. The first three machines begin with the rows of an older table, a later one with
what it costs itself.
"""
import json
from decimal import Decimal
from itertools import pairwise
from pathlib import Path

CONFIGS = Path(__file__).resolve().parent.parent / "content/Data/Config"

# Shops 2 to 8. They are full at different levels, up to 250; beyond 225 all machines grow alike.
STARS = [0, 10, *range(25, 276, 25)]
END = [(225, 8e20, 50), (250, 1.4e22, 50)]
SHARED = {
    104: [4, (100, 2.5e10, 40), *END],
    105: [5, (100, 2.5e10, 40), *END],
    106: [6, (100, 2.5e10, 40), *END],
    112: [2.5e11, (1, 1e10, 0.5), (25, 2.5e12, 9), (90, 1.5e15, 16), *END],
}

# The ninth has five machines and fewer guests.
STARS_OF_NINTH = [0, 10, 25, 50, 75, 100, 125, 150, 180, 195, 215, 235, 260, 285]
NINTH = {
    204: [4, (100, 4.5e10, 51), (260, 7e27, 51)],
    205: [5, (100, 4.5e10, 51), (260, 7e27, 51)],
    206: [6, (100, 4.5e10, 51), (260, 7e27, 51)],
    212: [1.1e10, (1, 4e8, 0.6), (25, 3.6e11, 9), (75, 1e15, 26), (260, 7e27, 37)],
    213: [9e12, (1, 3e11, 0.6), (25, 3e14, 9), (75, 2e17, 20), (260, 7e27, 51)],
}


def path(table):
    return CONFIGS / f"KitchenLevelUp{table}Config.json"


def draw(begin, *points, stars):
    """Cost and price of each level."""
    if isinstance(begin, int):
        rows = [(int(row["LevelUpCost"]), int(row["LevelUpFoodPrice"])) for row in json.loads(path(begin).read_text())]
        cost, price = rows[-1]
        points = [(len(rows) - 1, cost, cost / price), *points]
    else:
        rows = [(begin, 0)]
    for level in range(len(rows), points[-1][0] + 1):
        (low, *there), (high, *ahead) = next(pair for pair in pairwise(points) if level <= pair[1][0])
        cost, servings = (a * (b / a) ** ((level - low) / (high - low)) for a, b in zip(there, ahead))
        star, following = next(pair for pair in pairwise(stars) if level < pair[1])
        rows.append((cost, cost / servings * 2 ** (0.5 - (level - star) / (following - star))))
    return rows


def text(gold):
    return str(int(Decimal(f"{gold:.4g}")))


for tables, stars in (SHARED, STARS), (NINTH, STARS_OF_NINTH):
    for table, points in tables.items():
        rows = [{"id": level, "Level": level, "LevelUpCost": text(cost), "LevelUpFoodPrice": text(price)}
                for level, (cost, price) in enumerate(draw(*points, stars=stars))]
        lines = ",\n".join("  { " + json.dumps(row)[1:-1] + " }" for row in rows)
        path(table).write_text(f"[\n{lines}\n]\n")

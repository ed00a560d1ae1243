"""Writes the cities of the run: art/bake City

Each city is a module here with its description and its pieces. It becomes content/City/NAME.json, a template for each piece below
content/City/NAME/, and the scene content/scenes/NAME.json. What stands on pieces lies in content/City/things/.
"""
import json
import os
import shutil
from functools import partial
from itertools import chain

import start
import things
import water
from layout import Layout, mirrored, template
from street import TILE, Street, height

CONTENT = things.CONTENT
CITIES = start, water


def write(path, value):
    path = os.path.join(CONTENT, path + ".json")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        file.write(text(value) + "\n")


def text(value, indent=0):
    """JSON with a line for each thing."""
    flat = json.dumps(value, ensure_ascii=False)
    if not isinstance(value, dict) or len(flat) + indent < 150 or not value:
        return flat
    inner = " " * (indent + 2)
    return "{\n" + ",\n".join(f"{inner}{json.dumps(key)}: {text(each, indent + 2)}" for key, each in value.items()) + "\n" + " " * indent + "}"


def thing_files():
    for thing in things.THINGS.values():
        for city in ("start", "water") if "{city}" in thing.model else ("start",):
            model = thing.model.format(city=city)
            yield f"City/things/{template(thing, city.capitalize())}", (thing.make or things.obstacle)(model)


def piece(city, street, record):
    """`rows` and `way` as layout.py reads them, `ground` as street.py does, the rest is for TrackPiece."""
    rows, way = record["rows"], record.get("way", "")
    tiles = -(-max(map(len, [*rows, way])) * 10 // TILE)
    ground = record.get("ground", "s" * tiles)
    rows, length = [row.ljust(tiles * 4, ".") for row in rows], tiles * TILE
    missing = ["".join("~" if row[i * 4:i * 4 + 4] == "~~~~" else "." for row in rows) for i in range(tiles)]
    about = {"zSize": length} | {key: record[key] for key in ("subscene", "trackPieceType", "probability", "zMinimum", "zMaximum",
                                                              "zMaximumActive", "CheckPoints") if key in record}
    content = [Layout(city.NAME, *picture, "Pickup", partial(height, ground), "once" in record).objects for picture in
               ([(rows, way)] if record.get("once") or "~" in "".join(rows) else [(rows, way), mirrored(rows, way)])]
    return {
        "position": [0, -1000, 0], "TrackPiece": about,
        "children": {
            "street": {"children": street.ground(ground, missing) | street.sides(ground, record.get("side", city.SIDE), record.get("away", 0))},
            **street.boxes(ground, missing), **record.get("also", {}),
            "things": {"children": content[0]} if len(content) == 1 else
            {"RandomizerOne": {}, "children": {side: {"children": each} for side, each in zip(("one", "mirrored"), content)}}}}


def city_files(city):
    street, pieces = Street(city.NAME.lower()), {}
    for record in city.PIECES:
        path = f"City/{city.NAME}/{record['name']}"
        yield path, piece(city, street, record)
        pieces[record["name"]] = {"template": path}
    yield f"City/{city.NAME}", city.CITY
    yield f"scenes/{city.NAME}", {"objects": {city.NAME: {
        "Track": {"cityName": city.NAME, "trackLeft": "left", "trackRight": "right"}, "Light": city.LIGHT,
        "children": {"left": {"position": [-20, 0, 0]}, "right": {"position": [20, 0, 0]}, **pieces}}}}


if __name__ == "__main__":
    files = dict(chain(thing_files(), *map(city_files, CITIES)))      # all of them first: a broken recipe leaves what is there
    shutil.rmtree(os.path.join(CONTENT, "City"), ignore_errors=True)
    for path, value in files.items():
        write(path, value)

"""Writes the cities of the run: art/bake City

Each city is a module in this folder, with its description and its pieces of street. It is written to
content/City/NAME.json, with a template for each piece below content/City/NAME/, and a scene, content/scenes/NAME.json.
The templates of obstacles and other things on the pieces are in content/City/things/.

This script adds the portals to all other cities, and the pieces below a flight (shared_pieces.py). `LATE` lists the pieces that
appear late in a run. They are built last, so that a new one doesn't change the houses along the others. The world of a
special mode also gets content/stage/NAME.json, the stage on which its runs begin.

With --check, the script writes nothing, and names the files that differ from their recipes.
"""
import json
import os
import shutil
import sys
from functools import partial
from glob import glob
from itertools import chain

import depot
import harbour
import mine
import shared_pieces
import start
import station
import things
import water
import winter
from layout import CELL, Layout, mirrored
from street import TILE, Street, height

CONTENT = things.CONTENT
CITIES = start, mine, water, winter, harbour
WORLDS = station, depot                      # of the special modes: no portal leads there, and each has a stage


def write(path, value):
    path = os.path.join(CONTENT, path + ".json")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "w") as file:
        file.write(to_json(value) + "\n")


def find_differences(files):
    """Names the files that are missing from content/ or differ there, and files in content/City/ without a recipe."""
    baked = {os.path.relpath(path, CONTENT).removesuffix(".json") for path in glob(f"{CONTENT}/City/**/*.json", recursive=True)}
    for path in files.keys() | baked:
        name = os.path.join(CONTENT, path + ".json")
        if path not in files or not os.path.exists(name) or open(name).read() != to_json(files[path]) + "\n":
            yield f"content/{path}.json differs from its recipe in art/track/: run art/bake City"


def to_json(value, indent=0):
    """Returns `value` as JSON. Objects that don't fit on one line get a line for each member."""
    flat = json.dumps(value, ensure_ascii=False)
    if not isinstance(value, dict) or len(flat) + indent < 150 or not value:
        return flat
    inner = " " * (indent + 2)
    return "{\n" + ",\n".join(f"{inner}{json.dumps(key)}: {to_json(each, indent + 2)}" for key, each in value.items()) + "\n" + " " * indent + "}"


TRACK_PIECE_FIELDS = ("subscene", "trackPieceType", "probability", "zMinimum", "zMaximum", "CheckPoints", "nextCityOrder",
                      "changeCityOnce")


def piece(street, record, templates):
    """Returns the template of a piece, and adds the templates of its things to `templates`.

    layout.py explains `rows` and `coins` in a record, street.py explains `ground`, and the keys in
    TRACK_PIECE_FIELDS are fields of TrackPiece. The game lays a piece as drawn or mirrored, at random. Pieces with
    `fixed` or with gaps are never mirrored.
    """
    rows, coins = record["rows"], record.get("coins", "")
    tiles = -(-max(map(len, [*rows, coins])) * CELL // TILE)
    ground = record.get("ground", "").ljust(tiles, "s")
    rows, length = [row.ljust(len(ground) * 4, ".") for row in rows], len(ground) * TILE
    gaps = ["".join("~" if row[i * 4 + 1:i * 4 + 4] == "~~~" else "." for row in rows) for i in range(len(ground))]
    for i, gap in enumerate(gaps):
        drawn = "".join("~" if "~" in row[i * 4:i * 4 + 4] else "." for row in rows)
        if gap != drawn or not street.has_ground(ground[i], gap):
            raise ValueError(f"{record['name']} has no piece of ground that shows its gap at {i * TILE}: the street would look solid there")
    letters = "".join(rows)
    layouts = [Layout(street.look, *picture, partial(height, ground), record.get("to", ""), "fixed" in record) for picture in
               ([(rows, coins)] if record.get("fixed") or "~" in letters else [(rows, coins), mirrored(rows, coins)])]
    for layout in layouts:
        templates |= layout.templates
        if record.get("trackPieceType") not in ("Tutorial", "Jetpack") and "to" not in record:
            layout.token_spot("token", "run/SeasonSpot")
            layout.token_spot("collection", "run/CollectionSpot")
    track_piece = {"zSize": length} | {key: record[key] for key in TRACK_PIECE_FIELDS if key in record}
    if "zMaximum" in track_piece:
        track_piece["zMaximumActive"] = True
    if layouts[0].checkpoints:
        track_piece["CheckPoints"] = [{"y": height(ground, z), "Z": z} for z in sorted(set(layouts[0].checkpoints))]
    wall = max(row.find("W") for row in rows) * CELL
    comes_down = bool(street.look.arch) and record.get("trackPieceType") == "Jetpacklanding"
    sides = street.sides(ground, record.get("side"), record.get("away", 0), range(wall - 10, wall + things.WALL + 10) if wall >= 0 else (),
                         open_sky="J" in letters or "P" in letters or comes_down, sparse=record.get("trackPieceType") == "Jetpack")
    return {
        "position": [0, -1000, 0], "TrackPiece": track_piece,
        "children": {
            "street": {"children": street.ground(ground, gaps) | sides}, **street.boxes(ground, gaps), **record.get("also", {}),
            "things": {"children": layouts[0].objects} if len(layouts) == 1 else
            {"RandomizerOne": {}, "children": {side: {"children": each.objects} for side, each in zip(("one", "mirrored"), layouts)}}}}


def city_files(city):
    street, pieces, templates = Street(city.LOOK), {}, {}
    portal = getattr(city, "portal", shared_pieces.portal)
    portals = [portal(other.NAME) | {"to": other.NAME, "nextCityOrder": other.CITY["order"]} for other in CITIES
               if city in CITIES and other is not city]
    flights = [record | {"subscene": part["order"]} for part in city.CITY["subScenes"] if part.get("allowFlypack")
               for record in shared_pieces.flight(city.LOOK)]
    for record in [*city.PIECES, *portals, *flights, *getattr(city, "LATE", [])]:
        if record["name"] in pieces:
            raise ValueError(f"{city.NAME} has two pieces called {record['name']}")
        path = f"City/{city.NAME}/{record['name']}"
        yield path, piece(street, record, templates)
        pieces[record["name"]] = {"template": path}
    yield from templates.items()
    yield f"City/{city.NAME}", city.CITY
    extra = getattr(city, "EXTRA_OBJECTS", {})  # further objects, named after the fields of Track that refer to them
    yield f"scenes/{city.NAME}", {"objects": {city.NAME: {
        "Track": {"cityName": city.NAME, "trackLeft": "left", "trackRight": "right", **{name: name for name in extra}}, "Light": city.LIGHT,
        "children": {"left": {"position": [-20, 0, 0]}, "right": {"position": [20, 0, 0]}, **extra, **pieces}}}}


def stage_file(world):
    """Returns the stage of a world: a street that leads up to the start line, and the props in STAGE."""
    street, ground = Street(world.LOOK), "s" * 14
    scenery = street.ground(ground, ["..."] * len(ground)) | street.sides(ground, None)
    scenery.pop("across", None)
    props = {f"{name.split('/')[-1]}{i}": street.model(name, *position) for i, (name, *position) in enumerate(world.STAGE)}
    return f"stage/{world.NAME}", {"children": {"street": {"position": [0, 0, -480], "children": scenery}, **props}}


if __name__ == "__main__":
    # Everything is made before anything is written, so a broken recipe changes no files.
    try:
        files = dict(chain([things.THINGS["4"].template("", 0, "")], *map(city_files, CITIES + WORLDS), map(stage_file, WORLDS)))
    except ValueError as error:
        sys.exit(f"art/track: {error}")
    if "--check" in sys.argv:
        sys.exit("\n".join(sorted(find_differences(files))) or None)
    shutil.rmtree(os.path.join(CONTENT, "City"), ignore_errors=True)
    for path, value in files.items():
        write(path, value)

"""Draws the portraits for the interface, without a background. Run: blender -b --python art/world/portraits.py --
FOLDER [NAME…]

It writes FOLDER/face_<figure>.png, face_<figure>_<n>.png for outfit n, and board_<board>.png, if they have changed or
are named. A NAME that isn't a portrait is ignored, since it is for art/interface/bake.py.

FOLDER/list.json says what each portrait is made from. art/interface/bake.py then puts the portraits on atlas pages.
Light and shading are the same as on the menu's stage.
"""
import json
import os
import sys
import tempfile
from math import radians

sys.path[:0] = [os.path.dirname(os.path.abspath(__file__)), os.path.dirname(os.path.dirname(os.path.abspath(__file__)))]

import bpy

import board
import changes
import clips
import look
import palette
import skeleton
from cast import CAST, OUTFITS
from cities import CITIES, STAGE_SUN
from figure import figure
from shape import build

SIZE = 240                                   # pixels of each side; the game shows it 120 units wide
TURN = 16                                    # degrees by which a face is turned away from the player
ROOM = .96                                   # share of the picture that is filled
CHEST = 2.1                                  # how much of the body is visible below the neck
LEAST = 8.8                                  # the least height of the view: small heads have loads, too


def corners(thing, bones=()):
    """Yields the positions of all visible points. With `bones`, these are only the points that mostly follow them."""
    graph = bpy.context.evaluated_depsgraph_get()
    for part in (thing, *thing.children_recursive):
        if part.type == "MESH" and not part.hide_render:
            shape = part.evaluated_get(graph)
            groups = {group.index for group in part.vertex_groups if group.name in bones}
            for corner in shape.to_mesh().vertices:
                if not bones or sum(share.weight for share in corner.groups if share.group in groups) > .5:
                    yield shape.matrix_world @ corner.co
            shape.to_mesh_clear()


def bust(record, looks):
    """Poses a figure, and returns a view of head and shoulders. It may cut off loads, but never hats or hair."""
    bones = figure(record, looks.solid)
    clips.hold(bones, "idle", 0)
    bones.rotation_euler.z = radians(TURN)
    bpy.context.view_layer.update()
    places = list(corners(bones, ("head", "hair1")))
    left, right = (side(place.x for place in places) for side in (min, max))
    low = (skeleton.start("head").z - CHEST) * record.size
    high = max(max(place.z for place in places) - low, right - left, LEAST * record.size) / ROOM
    return ((left + right) / 2, low + high / 2), high


def deck(record, looks):
    """Turns a board as if it leaned against a wall, and returns a view of it."""
    thing = build(record.name, board.shape(record, glides=False), looks.solid, reach=2, stands=False)
    thing.rotation_euler = (radians(76), radians(-32), radians(-14))
    bpy.context.view_layer.update()
    places = list(corners(thing))
    sides = [(min(place[axis] for place in places), max(place[axis] for place in places)) for axis in (0, 2)]
    return [sum(side) / 2 for side in sides], max(high - low for low, high in sides) / ROOM


def recipes():
    made = {f"face_{record.name}": (bust, record) for record in CAST}
    made |= {f"face_{name}_{n}": (bust, record) for name, outfits in OUTFITS.items() for n, record in enumerate(outfits, 1)}
    return made | {f"board_{record.name}": (deck, record) for record in board.BOARDS}


def draw(path, pose, record):
    look.clear()
    with tempfile.TemporaryDirectory() as folder:
        palette.write(f"{folder}/palette.png")
        looks = look.Look("start", f"{folder}/palette.png", STAGE_SUN)
        (x, z), high = pose(record, looks)
        look.camera((x, -150, z + 10), (x, 0, z), high, parallel=True)
        look.render(path, SIZE, SIZE, 24, 100, background=False)


def origin(name, pose):
    """Returns a hash of what a portrait is made from: the baked model, and how it is shown."""
    kind, _, who = name.partition("_")
    model = f"{'figures' if kind == 'face' else 'boards'}/{who}.glb"
    with open(__file__, encoding="utf-8") as file:
        return changes.origin("world", ("look", "motion"), changes.meaning(file.read()), changes.models("palette.png", model), CITIES["start"], STAGE_SUN,
                              pose is bust and clips.CLIPS["idle"], without=("cities", "palette"))


def read(path):
    if not os.path.exists(path):
        return {}
    with open(path, encoding="utf-8") as file:
        return json.load(file)


def main(folder, *names):
    made = recipes()
    os.makedirs(folder, exist_ok=True)
    origins = {name: origin(name, pose) for name, (pose, _) in made.items()}
    before = read(f"{folder}/list.json")
    for name in os.listdir(folder):                # removes portraits whose recipe has changed
        if name.endswith(".png") and before.get(name[:-4]) != origins.get(name[:-4], ""):
            os.remove(f"{folder}/{name}")
    with open(f"{folder}/list.json", "w", encoding="utf-8") as file:
        json.dump(origins, file)
    chosen = [name for name in made
              if name in names or not os.path.exists(f"{folder}/{name}.png") and changes.changed(f"sprites#{name}", origins[name])]
    for number, name in enumerate(chosen, 1):
        print(f"draws {name}, {number} of {len(chosen)}", flush=True)
        draw(f"{folder}/half.png", *made[name])
        os.replace(f"{folder}/half.png", f"{folder}/{name}.png")


if __name__ == "__main__":
    main(*sys.argv[sys.argv.index("--") + 1:])

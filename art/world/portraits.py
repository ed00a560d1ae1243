"""Draws the portraits for the interface, without a background. Run: blender -b --python art/world/portraits.py -- FOLDER [NAME…]

FOLDER/face_<figure>.png, face_<figure>_<n>.png in its n-th other outfit, and board_<board>.png: those that changed, and those
named (a NAME that is no portrait is left to art/interface/bake.py).
FOLDER/list.json tells of each what it is made from; art/interface/bake.py takes them from there to their pages. Light and
shading are those of the menu's stage.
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

SIZE = 240                                   # pixels of a side: shown at 120 units
TURN = 16                                    # degrees that a face looks past the player
ROOM = .96                                   # share of the picture that is filled
CHEST = 2.1                                  # what is seen of the body below the neck
LEAST = 8.8                                  # height that is seen of a small head: loads have room beside it


def corners(thing, bones=()):
    """Where the corners of what is drawn stand in the world; with bones only those that mostly follow them."""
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
    """Head and shoulders. Loads may be cut off by the edge, hats and hair never."""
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
    """A board as it leans against a wall."""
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
    """Its model as it is baked, and how it is shown."""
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
    for name in os.listdir(folder):                # drawn and not on a page yet: good while its recipe is the same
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

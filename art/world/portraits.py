"""Draws the portraits for the interface, without a background. Run: blender -b --python art/world/portraits.py --
FOLDER [NAME…]

It writes FOLDER/face_<figure>.png, face_<figure>_<n>.png for outfit n, and board_<board>.png, if they have changed or
are named. A NAME that isn't a portrait is ignored, since it is for art/interface/bake.py.

FOLDER/list.json has the recipe hash of each portrait. art/interface/bake.py then puts the portraits on atlas pages.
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
import palette
import rendering
import skeleton
from cast import CAST, OUTFITS
from cities import CITIES, STAGE_SUN
from figure import figure
from shape import build

SIZE = 240                                   # pixels of each side; the game shows it 120 units wide
ANGLE = 16                                   # degrees by which a face is rotated away from the player
FILLED = .96                                 # fraction of the picture that is filled
CHEST = 2.1                                  # how much of the body is visible below the neck
MIN_HEIGHT = 8.8                             # the minimum height of the view: small heads have backpacks, too


def visible_points(obj, bones=()):
    """Yields the positions of all visible points. With `bones`, these are only the points that mostly follow them."""
    graph = bpy.context.evaluated_depsgraph_get()
    for mesh in (obj, *obj.children_recursive):
        if mesh.type == "MESH" and not mesh.hide_render:
            evaluated = mesh.evaluated_get(graph)
            groups = {group.index for group in mesh.vertex_groups if group.name in bones}
            for vertex in evaluated.to_mesh().vertices:
                if not bones or sum(weight.weight for weight in vertex.groups if weight.group in groups) > .5:
                    yield evaluated.matrix_world @ vertex.co
            evaluated.to_mesh_clear()


def bust(character, materials):
    """Poses a figure, and returns a view of head and shoulders. It may cut off backpacks, but never hats or hair."""
    armature = figure(character, materials.solid)
    clips.apply_pose(armature, "idle", 0)
    armature.rotation_euler.z = radians(ANGLE)
    bpy.context.view_layer.update()
    points = list(visible_points(armature, ("head", "hair1")))
    left, right = (side(point.x for point in points) for side in (min, max))
    low = (skeleton.start("head").z - CHEST) * character.size
    height = max(max(point.z for point in points) - low, right - left, MIN_HEIGHT * character.size) / FILLED
    return ((left + right) / 2, low + height / 2), height


def leaning_board(record, materials):
    """Rotates a board as if it leaned against a wall, and returns a view of it."""
    obj = build(record.name, board.shape(record, glides=False), materials.solid, occlusion_distance=2, on_ground=False)
    obj.rotation_euler = (radians(76), radians(-32), radians(-14))
    bpy.context.view_layer.update()
    points = list(visible_points(obj))
    sides = [(min(point[axis] for point in points), max(point[axis] for point in points)) for axis in (0, 2)]
    return [sum(side) / 2 for side in sides], max(high - low for low, high in sides) / FILLED


def recipes():
    made = {f"face_{record.name}": (bust, record) for record in CAST}
    made |= {f"face_{name}_{n}": (bust, record) for name, outfits in OUTFITS.items() for n, record in enumerate(outfits, 1)}
    return made | {f"board_{record.name}": (leaning_board, record) for record in board.BOARDS}


def draw(path, pose, record):
    rendering.clear()
    with tempfile.TemporaryDirectory() as folder:
        palette.write(f"{folder}/palette.png")
        materials = rendering.Materials("start", f"{folder}/palette.png", STAGE_SUN)
        (x, z), height = pose(record, materials)
        rendering.camera((x, -150, z + 10), (x, 0, z), height, orthographic=True)
        rendering.render(path, SIZE, SIZE, 24, 100, background=False)


def recipe_hash(name, pose):
    """Returns a hash of what a portrait is made from: the baked model, and how it is shown."""
    kind, _, who = name.partition("_")
    model = f"{'figures' if kind == 'face' else 'boards'}/{who}.glb"
    with open(__file__, encoding="utf-8") as file:
        return changes.recipe_hash("world", ("rendering", "motion"), changes.normalized_source(file.read()),
                                   changes.model_hashes("palette.png", model), CITIES["start"], STAGE_SUN,
                                   pose is bust and clips.CLIPS["idle"], without=("cities", "palette"))


def read(path):
    if not os.path.exists(path):
        return {}
    with open(path, encoding="utf-8") as file:
        return json.load(file)


def main(folder, *names):
    made = recipes()
    os.makedirs(folder, exist_ok=True)
    hashes = {name: recipe_hash(name, pose) for name, (pose, _) in made.items()}
    old_hashes = read(f"{folder}/list.json")
    for name in os.listdir(folder):                # removes portraits whose recipe has changed
        if name.endswith(".png") and old_hashes.get(name[:-4]) != hashes.get(name[:-4], ""):
            os.remove(f"{folder}/{name}")
    with open(f"{folder}/list.json", "w", encoding="utf-8") as file:
        json.dump(hashes, file)
    chosen = [name for name in made
              if name in names or not os.path.exists(f"{folder}/{name}.png") and changes.changed(f"sprites#{name}", hashes[name])]
    for number, name in enumerate(chosen, 1):
        print(f"draws {name}, {number} of {len(chosen)}", flush=True)
        draw(f"{folder}/half.png", *made[name])
        os.replace(f"{folder}/half.png", f"{folder}/{name}.png")


if __name__ == "__main__":
    main(*sys.argv[sys.argv.index("--") + 1:])

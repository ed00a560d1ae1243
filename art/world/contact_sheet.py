"""Draws pictures for checking clips and figures: each clip in eight pictures, and the whole cast.

Run: blender -b --python art/world/contact_sheet.py -- FOLDER WHAT

WHAT is one of these:
clips [FAMILY or FAMILY/CLIP…] [from=DEGREES]    the clips, seen from this angle
cast [NAME…]                                     the figures from behind during a run, and from the front
black [NAME…]                                    the same as silhouettes
"""
import os
import sys
from math import radians

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)

import bpy

import cast
import clips
import look
import palette
from chaser import chaser
from cities import STAGE_SUN
from figure import figure
from moves_chaser import ANSWERS
from shape import build, pane

PICTURES, ROWS, WIDE, HIGH = 8, 8, 15, 21
PAPERS = ("lemon", "mint")
SIDE, VIEWS = -60, {"menu": 20, "chaser": 180}              # 0 shows the face, -90 the left side, 180 the back


def stage(folder):
    look.clear()
    palette.write(f"{folder}/palette.png")
    return look.Look("start", f"{folder}/palette.png", STAGE_SUN)


def stamp(bones, x=0.0, z=0.0, turn=0.0):
    """Adds a copy of the figure in its present pose."""
    bones.location, bones.rotation_euler.z = (x, 0, z), radians(turn)
    graph = bpy.context.evaluated_depsgraph_get()
    for thing in bones.children:
        if not thing.hide_render:
            mesh = bpy.data.meshes.new_from_object(thing.evaluated_get(graph), preserve_all_data_layers=True, depsgraph=graph)
            mesh.transform(thing.evaluated_get(graph).matrix_world)
            bpy.context.scene.collection.objects.link(bpy.data.objects.new("stamp", mesh))


def shoot(path, wide, high, scale, samples=10):
    for thing in [thing for thing in bpy.context.scene.objects if thing.parent or thing.type == "ARMATURE"]:
        bpy.data.objects.remove(thing)
    look.camera((0, -300, 0), (0, 0, 0), high, parallel=True)
    look.render(path, round(wide * scale), round(high * scale), samples, 15)


def clip_sheet(folder, title, names, turn, family, scale=10):
    """Draws a row for each clip, from its first frame to its last."""
    looks = stage(folder)
    runner = figure(cast.COURIER, looks.solid)
    bones = chaser(looks.solid) if family == "chaser" else runner
    for row, name in enumerate(names):
        z = ((len(names) - 1) / 2 - row) * HIGH
        paper = pane(WIDE * PICTURES, HIGH - .6, PAPERS[row % 2], .3, .5, .7, .9).move(0, 60, z - HIGH / 2)
        build("paper", paper, looks.far, reach=0)
        length, loops = clips.CLIPS[name].length, clips.CLIPS[name].loops
        for i in range(PICTURES):
            moment, place = length * i / (PICTURES if loops else PICTURES - 1), ((i - (PICTURES - 1) / 2) * WIDE, z - HIGH / 2 + 2.5, turn)
            clips.hold(bones, name, moment)
            stamp(bones, *place)
            if name in ANSWERS:
                clips.hold(runner, ANSWERS[name], min(moment, clips.CLIPS[ANSWERS[name]].length))
                stamp(runner, *place)
    shoot(f"{folder}/{title}.png", WIDE * PICTURES, HIGH * len(names), scale)


def clip_sheets(folder, names):
    views = [int(name[5:]) for name in names if name.startswith("from=")]
    for name in [name for name in names if not name.startswith("from=")] or clips.FAMILIES:
        family, _, clip = name.partition("/")
        rows = [clip] if clip else list(clips.FAMILIES[family])
        for i in range(0, len(rows), ROWS):
            clip_sheet(folder, clip or f"{family}_{i // ROWS + 1}", rows[i:i + ROWS], views[0] if views else VIEWS.get(family, SIDE),
                       family)


def cast_sheet(folder, names, black=False, high=22):
    """Draws the figures as players see them during a run, and from the front."""
    records = [record for record in (*cast.CAST, *(outfit for outfits in cast.OUTFITS.values() for outfit in outfits)) if not names
               or record.name in names]
    across = 10 if len(records) > 20 else 5
    for view, clip, moment, turn in (("behind", "run", .14, 180), ("front", "hello", .7, 16)):
        looks, rows = stage(folder), -(-len(records) // across)
        build("paper", pane(WIDE * across, high * rows, "cream", .3, .5, .8, 1).move(0, 60, -high * rows / 2), looks.far, reach=0)
        paint = bpy.data.materials.new("black")
        paint.use_nodes = True
        for i, record in enumerate(records):
            bones = figure(record, paint if black else looks.solid)
            clips.hold(bones, clip, moment)
            stamp(bones, (i % across - (across - 1) / 2) * WIDE, ((rows - 1) / 2 - i // across) * high - high / 2 + 2, turn)
            for thing in (*bones.children, bones):
                bpy.data.objects.remove(thing)
        if black:
            paint.node_tree.nodes["Principled BSDF"].inputs["Base Color"].default_value = (0, 0, 0, 1)
            paint.node_tree.nodes["Principled BSDF"].inputs["Specular"].default_value = 0
        shoot(f"{folder}/cast_{view}{'_black' if black else ''}.png", WIDE * across, high * rows, 9 if len(records) > 20 else 18)


if __name__ == "__main__":
    folder, what, *names = sys.argv[sys.argv.index("--") + 1:]
    os.makedirs(folder, exist_ok=True)
    {"clips": clip_sheets, "cast": cast_sheet, "black": lambda *arguments: cast_sheet(*arguments, black=True)}[what](folder, names)

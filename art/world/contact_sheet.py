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
import palette
import rendering
from chaser import chaser
from cities import STAGE_SUN
from figure import figure
from moves_chaser import RUNNER_CLIPS
from shape import build, pane

PICTURES, ROWS, WIDTH, HEIGHT = 8, 8, 15, 21
PAPERS = ("lemon", "mint")
SIDE, VIEWS = -60, {"menu": 20, "chaser": 180}              # 0 shows the face, -90 the left side, 180 the back


def new_scene(folder):
    rendering.clear()
    palette.write(f"{folder}/palette.png")
    return rendering.Materials("start", f"{folder}/palette.png", STAGE_SUN)


def copy_figure(armature, x=0.0, z=0.0, angle=0.0):
    """Adds a copy of the figure in its present pose."""
    armature.location, armature.rotation_euler.z = (x, 0, z), radians(angle)
    graph = bpy.context.evaluated_depsgraph_get()
    for obj in armature.children:
        if not obj.hide_render:
            mesh = bpy.data.meshes.new_from_object(obj.evaluated_get(graph), preserve_all_data_layers=True, depsgraph=graph)
            mesh.transform(obj.evaluated_get(graph).matrix_world)
            bpy.context.scene.collection.objects.link(bpy.data.objects.new("stamp", mesh))


def render_sheet(path, width, height, scale, samples=10):
    for obj in [obj for obj in bpy.context.scene.objects if obj.parent or obj.type == "ARMATURE"]:
        bpy.data.objects.remove(obj)
    rendering.camera((0, -300, 0), (0, 0, 0), height, orthographic=True)
    rendering.render(path, round(width * scale), round(height * scale), samples, 15)


def clip_sheet(folder, title, names, angle, family, scale=10):
    """Draws a row for each clip, from its first frame to its last."""
    materials = new_scene(folder)
    runner = figure(cast.COURIER, materials.solid)
    armature = chaser(materials.solid) if family == "chaser" else runner
    for row, name in enumerate(names):
        z = ((len(names) - 1) / 2 - row) * HEIGHT
        paper = pane(WIDTH * PICTURES, HEIGHT - .6, PAPERS[row % 2], .3, .5, .7, .9).move(0, 60, z - HEIGHT / 2)
        build("paper", paper, materials.far, occlusion_distance=0)
        length, loops = clips.CLIPS[name].length, clips.CLIPS[name].loops
        for i in range(PICTURES):
            moment, position = length * i / (PICTURES if loops else PICTURES - 1), ((i - (PICTURES - 1) / 2) * WIDTH, z - HEIGHT / 2 + 2.5, angle)
            clips.apply_pose(armature, name, moment)
            copy_figure(armature, *position)
            if name in RUNNER_CLIPS:
                clips.apply_pose(runner, RUNNER_CLIPS[name], min(moment, clips.CLIPS[RUNNER_CLIPS[name]].length))
                copy_figure(runner, *position)
    render_sheet(f"{folder}/{title}.png", WIDTH * PICTURES, HEIGHT * len(names), scale)


def clip_sheets(folder, names):
    views = [int(name[5:]) for name in names if name.startswith("from=")]
    for name in [name for name in names if not name.startswith("from=")] or clips.FAMILIES:
        family, _, clip = name.partition("/")
        rows = [clip] if clip else list(clips.FAMILIES[family])
        for i in range(0, len(rows), ROWS):
            clip_sheet(folder, clip or f"{family}_{i // ROWS + 1}", rows[i:i + ROWS], views[0] if views else VIEWS.get(family, SIDE),
                       family)


def cast_sheet(folder, names, black=False, height=22):
    """Draws the figures as players see them during a run, and from the front."""
    characters = [character for character in (*cast.CAST, *(outfit for outfits in cast.OUTFITS.values() for outfit in outfits)) if not names
                  or character.name in names]
    across = 10 if len(characters) > 20 else 5
    for view, clip, moment, angle in (("behind", "run", .14, 180), ("front", "hello", .7, 16)):
        materials, rows = new_scene(folder), -(-len(characters) // across)
        build("paper", pane(WIDTH * across, height * rows, "cream", .3, .5, .8, 1).move(0, 60, -height * rows / 2), materials.far, occlusion_distance=0)
        silhouette = bpy.data.materials.new("black")
        silhouette.use_nodes = True
        for i, character in enumerate(characters):
            armature = figure(character, silhouette if black else materials.solid)
            clips.apply_pose(armature, clip, moment)
            copy_figure(armature, (i % across - (across - 1) / 2) * WIDTH, ((rows - 1) / 2 - i // across) * height - height / 2 + 2, angle)
            for obj in (*armature.children, armature):
                bpy.data.objects.remove(obj)
        if black:
            silhouette.node_tree.nodes["Principled BSDF"].inputs["Base Color"].default_value = (0, 0, 0, 1)
            silhouette.node_tree.nodes["Principled BSDF"].inputs["Specular"].default_value = 0
        render_sheet(f"{folder}/cast_{view}{'_black' if black else ''}.png", WIDTH * across, height * rows, 9 if len(characters) > 20 else 18)


if __name__ == "__main__":
    folder, what, *names = sys.argv[sys.argv.index("--") + 1:]
    os.makedirs(folder, exist_ok=True)
    {"clips": clip_sheets, "cast": cast_sheet, "black": lambda *arguments: cast_sheet(*arguments, black=True)}[what](folder, names)

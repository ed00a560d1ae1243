"""The picture that greets the player while the game loads. Run: blender -b --python art/world/loading.py -- content/pictures/loading.jpg

The whole story at a glance: a courier who is late, and the machine that wants its fare. On a tall screen the sides are cut
off, on a wide one top and bottom, and the lowest quarter lies under the tip and the bar.
"""
import os
import sys
import tempfile

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import bpy

import look
import pictures
from cast import COURIER
from chaser import chaser
from cities import STAGE_SUN
from figure import figure

SIZE = 1080, 1920


def draw(path):
    scene = pictures.Scene("start", STAGE_SUN)
    pictures.lay(scene, -620, 60)
    scene.stand(figure(COURIER, scene.look.solid), "run", .38, 3.0, 0, .3, turn=-4)
    hunter = chaser(scene.look.solid)
    hunter.scale = (1.2,) * 3
    scene.stand(hunter, "runGuard", .1, -6.6, -17, turn=6)
    scene.spot("glow", "ember", 12, .3, -6.6, -15, 25)
    scene.put("things/train", 20, -110, turn=180)
    scene.put("things/wagon", 20, -172)
    scene.put("start/bunting", 0, -40)
    look.bend(1.6)
    scene.horizon(behind=True)
    look.camera((-3, -33, 11), (0, 0, 9), 52)
    look.render(path, *SIZE, samples=64, compression=10)


def write_jpeg(drawn, path):
    picture = bpy.data.images.load(drawn)
    settings = look.file_settings().render.image_settings
    settings.file_format, settings.quality = "JPEG", 88
    os.makedirs(os.path.dirname(os.path.abspath(path)), exist_ok=True)
    picture.save_render(path, scene=bpy.context.scene)


if __name__ == "__main__":
    with tempfile.TemporaryDirectory() as folder:
        pictures.PALETTE = os.path.join(folder, "palette.png")
        draw(f"{folder}/loading.png")
        write_jpeg(f"{folder}/loading.png", sys.argv[sys.argv.index("--") + 1])

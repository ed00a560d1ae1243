"""The pictures that the game shows as they are. Run: blender -b --python art/world/paintings.py -- FOLDER [NAME…]

FOLDER/loading.jpg               greets the player: a courier who is late, and the machine that wants its fare. On a tall screen the
                                 sides are cut off, on a wide one top and bottom, and the lowest quarter lies under the tip and the bar
FOLDER/city_<city>.jpg           what a city looks like, for the map and for whoever has just reached it
"""
import os
import sys
import tempfile

sys.path[:0] = [os.path.dirname(os.path.abspath(__file__)), os.path.dirname(os.path.dirname(os.path.abspath(__file__)))]

from PIL import Image

import changes
import look
import pictures
from cast import COURIER
from chaser import chaser
from cities import CITIES, STAGE_SUN
from figure import figure


def loading(path):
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
    look.render(path, 1080, 1920, samples=64, compression=10)


def city(name):
    """Its street from a window of the first house."""
    def draw(path):
        scene = pictures.Scene(name)
        pictures.lay(scene, -40, 620)
        look.bend(1.6)
        scene.horizon()
        look.camera((17, 18, 30), (-7, -100, 19), 54)
        look.render(path, 960, 640, samples=48, compression=10)
    return draw


PAINTINGS = {"loading": loading} | {f"city_{name}": city(name) for name in CITIES}


def write_jpeg(drawn, path):
    os.makedirs(os.path.dirname(os.path.abspath(path)), exist_ok=True)
    Image.open(drawn).save(f"{path}.half", "JPEG", quality=88)           # without Blender's remarks, which tell the time
    os.replace(f"{path}.half", path)


def main(folder, *names):
    for name in names:
        if name not in PAINTINGS:
            sys.exit(f"paintings: there is no picture {name}")
    for name, draw in PAINTINGS.items():
        path, made_from = f"pictures/{name}.jpg", changes.origin("world", ("paintings",), name)
        if name in names or not names and changes.changed(path, made_from):
            with tempfile.TemporaryDirectory() as place:
                pictures.PALETTE = os.path.join(place, "palette.png")
                draw(f"{place}/drawn.png")
                write_jpeg(f"{place}/drawn.png", f"{folder}/{name}.jpg")
            changes.keep({path: made_from})


if __name__ == "__main__":
    main(*sys.argv[sys.argv.index("--") + 1:])

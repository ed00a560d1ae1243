"""Draws the large pictures of the game. Run: blender -b --python art/world/paintings.py -- FOLDER [NAME…]

FOLDER/loading.jpg               the loading screen: a courier who is late, and the machine that wants its fare
FOLDER/city_<city>.jpg           the street of a city, for the map and for the moment when the city opens
FOLDER/world_<world>.jpg         the loading screen for the world of a special mode; its title covers the top fifth

Tall screens cut off the sides of a loading screen, and wide ones its top and bottom. The tip and the bar cover the
bottom quarter.
"""
import os
import sys
import tempfile

sys.path[:0] = [os.path.dirname(os.path.abspath(__file__)), os.path.dirname(os.path.dirname(os.path.abspath(__file__)))]

from PIL import Image

import changes
import pictures
import rendering
import season
from cast import BAKER, CAST, COURIER, FOX
from chaser import chaser
from cities import CITIES, STAGE_SUN, WORLDS
from figure import Character, figure

RACER = next(character for character in CAST if character.name == season.RUSH_RUNNER)


def loading(path):
    scene = pictures.Scene("start", STAGE_SUN)
    pictures.lay_street(scene, -620, 60)
    scene.add_figure(figure(COURIER, scene.materials.solid), "run", .38, 3.0, 0, .3, angle=-4)
    hunter = chaser(scene.materials.solid)
    hunter.scale = (1.2,) * 3
    scene.add_figure(hunter, "runGuard", .1, -6.6, -17, angle=6)
    scene.add_sprite("glow", "ember", 12, .3, -6.6, -15, 25)
    scene.add_model("things/train", 20, -110, angle=180)
    scene.add_model("things/wagon", 20, -172)
    scene.add_model("start/bunting", 0, -40)
    rendering.bend(1.6)
    scene.horizon(behind=True)
    rendering.camera((-3, -33, 11), (0, 0, 9), 52)
    rendering.render(path, 1080, 1920, samples=64, compression=10)


def city(name):
    """Returns a function that draws the street of a city, seen from a window of the first house."""
    def draw(path):
        scene = pictures.Scene(name)
        pictures.lay_street(scene, -40, 620)
        rendering.bend(1.6)
        scene.horizon()
        rendering.camera((17, 18, 30), (-7, -100, 19), 54)
        rendering.render(path, 960, 640, samples=48, compression=10)
    return draw


def draw_group(scene, path):
    """Draws the figures of a scene from the front, with the street of their world behind them."""
    pictures.lay_street(scene, -700, 60)
    rendering.bend(1.6)
    scene.horizon(behind=True)
    rendering.camera((-2, -36, 9), (0, 0, 13), 58)
    rendering.render(path, 1080, 1920, samples=24, compression=10)


def world_station(path):
    """The runner whom players can win in Rush hour, one step ahead of the express."""
    scene = pictures.Scene("station", STAGE_SUN)
    scene.add_figure(figure(RACER, scene.materials.solid), "run", .38, 2.6, 0, .3, angle=-6)
    scene.add_model("station/engine", -15, -74, angle=180)
    scene.add_model("things/wagon", -15, -136)
    scene.add_model("station/great_clock", 0, -120, -18)
    scene.add_model("station/trolley", 22, -84, angle=195)
    scene.add_model("station/suitcases", 17, -40, angle=170)
    for i in range(5):
        scene.add_sprite("smoke", "cream", 5 + 2 * i, .9, -15 - i, -52 - 9 * i, 30 + 5 * i)
    draw_group(scene, path)


def world_depot(path):
    """A team of three runners, side by side."""
    scene = pictures.Scene("depot", STAGE_SUN)
    for character, moment, x, ahead in ((COURIER, .38, 0, -2), (BAKER, .14, -9.4, -17), (FOX, .1, 9.6, -13)):
        scene.add_figure(figure(character, scene.materials.solid), "run", moment, x, ahead, .3, angle=-x)
    scene.add_model("depot/letters", 0, -100, -10)
    scene.add_model("depot/balloon", -26, -190, 44)
    scene.add_model("depot/lorry", 20, -120, angle=180)
    draw_group(scene, path)


PAINTINGS = {make.__name__: make for make in (loading, world_station, world_depot)} \
    | {f"city_{name}": city(name) for name in CITIES if name not in WORLDS}


def write_jpeg(drawn, path):
    os.makedirs(os.path.dirname(os.path.abspath(path)), exist_ok=True)
    Image.open(drawn).save(f"{path}.half", "JPEG", quality=88)  # without Blender's metadata, which has the time
    os.replace(f"{path}.half", path)


def recipe_hash(name):
    """Returns a hash of what a picture is made from: the streets with all their models, and the figures in it."""
    named = PAINTINGS[name].__code__.co_names
    figures = [each.name for word, each in globals().items() if word in named and isinstance(each, Character)] + ["chaser"] * ("chaser" in named)
    shown = changes.model_hashes(*(f"figures/{each}.glb" for each in figures))
    return changes.recipe_hash("world", ("paintings", "moves_run", "moves_chaser"), name, shown, without=("board", "cast", "clips", "figure"))


def main(folder, *names):
    for name in names:
        if name not in PAINTINGS:
            sys.exit(f"paintings: there is no picture {name}")
    for name, draw in PAINTINGS.items():
        path, new_hash = f"pictures/{name}.jpg", recipe_hash(name)
        if name in names or not names and changes.changed(path, new_hash):
            print(f"draws {name}", flush=True)
            with tempfile.TemporaryDirectory() as temporary:
                pictures.PALETTE = os.path.join(temporary, "palette.png")
                draw(f"{temporary}/drawn.png")
                write_jpeg(f"{temporary}/drawn.png", f"{folder}/{name}.jpg")
            changes.store_hashes({path: new_hash})


if __name__ == "__main__":
    main(*sys.argv[sys.argv.index("--") + 1:])

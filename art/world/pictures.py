"""Draws pictures for checking the world.

Run: blender -b --python art/world/pictures.py -- FOLDER run mine water cities menu cast boards
"""
import os
import sys
from math import radians

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)

import bpy
from mathutils import Euler, Vector

import clips
import palette
import rendering
from board import BOARDS, board
from cast import BAKER, CAST, COURIER, DIVER
from catalogue import MODELS
from chaser import chaser
from cities import CITIES, STAGE_SUN, SUN
from figure import figure
from model import Node
from shape import build, loft, pane, ring, shadow

OUT = sys.argv[sys.argv.index("--") + 1]
PALETTE = os.path.join(OUT, "palette.png")
FLOOR = .6                                   # the height of shadows, just above rails and planks
FAR = 250                                    # from this distance on, the simpler models are good enough


class Scene:
    """A place in one city. `x` is to the right of the runner, `ahead` in front of it, and `up` above the ground."""

    def __init__(self, city, sun=SUN):
        rendering.clear()
        palette.write(PALETTE, city)
        self.kit = CITIES[city].get("kit", city)
        self.city, self.materials, self.made, self.triangles = city, rendering.Materials(city, PALETTE, sun), {}, 0

    def set_position(self, obj, x, ahead, up):
        obj.location = (-x, -ahead, up)
        return obj

    def add_model(self, name, x=0.0, ahead=0.0, up=0.0, angle=0.0):
        """Puts a model of the catalogue on the ground. With an angle of 0, it faces the runner."""
        if name not in MODELS:
            name = name.replace(self.city, self.kit)
        if ahead > FAR and f"{name}_far" in MODELS:
            name = f"{name}_far"
        if (name, angle) not in self.made:
            self.made[name, angle] = self.make(name, angle)
        for obj in self.made[name, angle]:
            copy = obj.copy()
            bpy.context.scene.collection.objects.link(copy)
            copy.location = copy.location + Vector((-x, -ahead, up))
            self.triangles += sum(len(face.vertices) - 2 for face in obj.data.polygons)

    def make(self, name, angle):
        model = MODELS[name]
        made = model.make()
        nodes = made if isinstance(made, dict) else {name: Node(made, material=model.material)}
        objects, solid = [], []
        for node in nodes.values():
            part, ancestor = node.part.copy(), node
            while ancestor:
                part.move(*ancestor.position)
                ancestor = nodes.get(ancestor.parent)
            part.rotate(z=180 + angle)
            material = "solid" if node.material == "overhead" else node.material      # nothing has to dissolve here
            fades = material != "solid"
            objects.append(build(name, part, getattr(self.materials, material), model.occlusion_distance, model.on_ground, fades))
            solid += [part] if node.casts_shadow and not fades else []
        if model.sun:
            dark = build("shadow", shadow(sum(solid[1:], solid[0]), self.materials.sun), self.materials.shadow, fades=True)
            dark.location.z = FLOOR
            objects.append(dark)
        for obj in objects:
            bpy.context.scene.collection.objects.unlink(obj)
        return objects

    def add_figure(self, armature, clip, moment, x=0.0, ahead=0.0, up=0.0, angle=0.0, floor=FLOOR):
        """Puts a figure into the scene, posed as in a clip. With an angle of 0, it faces along the track."""
        clips.apply_pose(armature, clip, moment)
        armature.rotation_euler.z = radians(angle)
        self.set_position(armature, x, ahead, up)
        self.add_sprite("shadow", "white", 4.6, .9, x + self.materials.sun.x * 2, ahead + self.materials.sun.y * 2, floor, flat=True)

    def add_sprite(self, material, colour, radius, strength, x, ahead, up, flat=False):
        """Adds a soft round sprite, which faces the camera or lies flat on the ground."""
        disc = loft([[(px, py, 0) for px, py in ring(radius * fraction, radius * fraction, 20)] for fraction in (.12, .5, 1)], colour, (True, False))
        disc.tones = [strength] * 20 + [strength * .5] * 20 + [0] * 20
        self.set_position(build("spot", disc if flat else disc.rotate(x=64), getattr(self.materials, material), fades=True), x, ahead, up)

    def horizon(self, behind=False):
        self.add_model(f"{self.city}/horizon", 0, -1400 if behind else 1400, angle=180 * behind)


# ---------------------------------------------------------------- things next to the track

PLOT, PAVEMENT = 40, 1.5

# The distance between things on the kerb, and the things in turn. Left and right begin with different ones.
KERB = {
    "start": (30, ("lamp", "tree", "bench", "blossom", "lamp", "parasol", "post_box", "tree_2", "lamp", "flower_cart", "cypress", "bicycle",
                   "lamp", "advertising", "tree_3", "pigeons", "lamp", "fountain", "parasol_2", "cypress")),
    "mine": (60, ("lantern_post", "ore_heap", "signpost", "lantern_post", "parked_cart", "barrels")),
    "water": (34, ("lilies", "boat", "lilies_2", "buoy", "lilies_3", "mooring", "boat_2", "swan", "lilies", "mooring_2", "boat_3")),
    "winter": (30, ("lamp", "fir", "stall", "snowman", "lamp", "fir", "sledge", "stall", "fir")),
    "harbour": (40, ("beacon", "tug", "crane", "cargo", "beacon", "mooring", "cargo", "crane")),
    "station": (27, ("globes", "crowd_0", "palm", "crowd_1", "globes", "luggage", "crowd_2", "palm", "crowd_0")),
    "depot": (34, ("tulips", "heap_0", "blossom", "sacks", "tulips", "heap_1", "tulips", "blossom"))}
ACROSS = {"start": ("bunting", 170), "mine": ("frame", 120), "water": ("bridge", 260), "winter": ("garland", 150),
          "harbour": ("gantry", 220), "station": ("rib", 80), "depot": ("conveyor", 400)}


def walls(scene, start, stop, kind, count, x):
    """Puts a house or rock on each plot, with equal ones far apart."""
    for side in (-1, 1):
        for number, ahead in enumerate(range(start, stop, PLOT)):
            house = (number * 5 + (3 if side > 0 else 0) * (1 + number // count)) % count
            scene.add_model(f"{scene.city}/{kind}_{house}", side * x, ahead + PLOT / 2, angle=-90 * side)


def kerb(scene, start, stop, x, up):
    step, things = KERB[scene.city]
    for side in (-1, 1):
        for number, ahead in enumerate(range(start, stop, step)):
            name = things[(number + (7 if side > 0 else 0)) % len(things)]
            angle = {"lamp": 0 if side < 0 else 180, "lantern_post": 180 if side < 0 else 0, "tree": 0}.get(name, -90 * side)
            scene.add_model(f"{scene.city}/{name}", side * x, ahead + (step / 2 if side > 0 else 0), up, angle)


def lay_street(scene, start=-80, stop=700):
    """Builds the street as in the game, without the things on the track."""
    for ahead in range(start, stop, PLOT):
        scene.add_model(f"{scene.city}/ground", 0, ahead)
    kind, count, x = {"start": ("house", 24, 44), "mine": ("rock", 16, 46), "water": ("house", 18, 44),
                      "station": ("house", 6, 50), "depot": ("house", 11, 50)}[scene.kit]
    walls(scene, start, stop, kind, count, x)
    kerb(scene, start, stop, 34 if scene.kit == "water" else 38, -1 if scene.kit in ("mine", "water") else PAVEMENT)
    name, step = ACROSS[scene.city]
    for ahead in range(start + step, stop, step):
        scene.add_model(f"{scene.city}/{name}", 0, ahead)


# ---------------------------------------------------------------- the run

def coins(scene, x, ahead, count, height=0.0):
    """A line of coins, or an arc over an obstacle."""
    for i in range(count):
        rise = height * max(0, 1 - ((2 * i - count + 1) / count) ** 2)
        scene.add_model("things/coin", x, ahead + i * 10.5, rise + .5, angle=(22 * i + 2 * x) % 180)


def run_picture(scene, runner, name, width=720, height=1280):
    """Draws a scene as the run's camera sees it, with the runner and the chaser."""
    lay_street(scene)
    scene.add_figure(figure(runner, scene.materials.solid), "run", .14, up=.3)
    hunter = chaser(scene.materials.solid)
    hunter.scale = (1.1,) * 3
    scene.add_figure(hunter, "runGuard", .1, -10, -14)
    rendering.bend(1.6)
    for x, ahead, up, size in ((1.2, -3.0, 2.0, 2.1), (2.6, -4.6, 2.6, 1.6), (.4, -5.4, 3.4, 1.1)):
        scene.add_sprite("smoke", "cream", size, .75, x, ahead, up)
    scene.add_sprite("glow", "ember", 7, .24, -10.5, -16, 18)
    scene.horizon()
    rendering.camera((0, 50, 36), (0, -36, 9), 62)
    print(f"{name}: {scene.triangles} triangles beside the figures")
    rendering.render(f"{OUT}/{name}.png", width, height)


def run(*size):
    scene = Scene("start")
    scene.add_model("things/train", -20, 128)
    for ahead in (190, 252):
        scene.add_model("things/wagon", -20, ahead)
    scene.add_model("things/hurdle", 0, 86)
    scene.add_model("things/gate", 20, 64)
    scene.add_model("things/bus", 20, 190)
    scene.add_model("things/magnet", -20, 62, angle=-20)
    coins(scene, 0, 44, 9, height=17)
    coins(scene, 20, 2, 5)
    run_picture(scene, COURIER, "run", *size)


def mine(*size):
    scene = Scene("mine")
    for ahead in (74, 98):
        scene.add_model("things/cart", 20, ahead)
    scene.add_model("things/gate", 0, 92)
    scene.add_model("things/hurdle", -20, 70)
    scene.add_model("things/key", 20, 34, angle=-10)
    coins(scene, -20, 30, 8, height=17)
    coins(scene, 0, 30, 5)
    run_picture(scene, BAKER, "mine", *size)


def water(*size):
    scene = Scene("water")
    scene.add_model("things/blocker", -20, 84)
    scene.add_model("things/flower_bed", 0, 80)
    scene.add_model("things/gate", 20, 110)
    scene.add_model("water/boat", -36, 150, angle=190)
    scene.add_model("water/boat", 35, 60, angle=-10)
    scene.add_model("things/crocodile", -33.5, 40, -1.5, angle=6)
    coins(scene, 0, 40, 8, height=17)
    coins(scene, 20, 4, 9)
    run_picture(scene, DIVER, "water", *size)


def cities():
    """The three cities side by side."""
    names = ("run", "mine", "water")
    for draw in (run, mine, water):
        draw(384, 683)
    rendering.side_by_side([f"{OUT}/{name}.png" for name in names], f"{OUT}/cities.png")
    for draw in (run, mine, water):
        draw()


# ---------------------------------------------------------------- stages

def menu():
    """The chosen figure on the turntable at the start of the street, looking at the player."""
    scene = Scene("start", STAGE_SUN)
    lay_street(scene, -620, 60)
    scene.add_model("stage/turntable", up=.4)
    scene.add_figure(figure(COURIER, scene.materials.solid), "hello", .7, up=2.75, angle=-8, floor=2.85)
    scene.add_model("things/train", 20, -96, angle=180)
    scene.add_model("things/wagon", 20, -158)
    scene.add_model("stage/pigeon", 5.4, 4.2, 2.4, angle=220)
    racer = board(BOARDS[6], scene.materials.solid)
    racer.rotation_euler = (1.32, .2, -.2)
    scene.set_position(racer, -10.6, -20, 8.5)
    scene.add_sprite("shadow", "white", 6, .9, -11, -21, FLOOR, flat=True)
    rendering.bend(1.6)
    scene.horizon(behind=True)
    rendering.camera((0, -37, 13), (0, 0, 9.6), 50)
    rendering.render(f"{OUT}/menu.png")


def sheet(cards, across, width, height, name, draw):
    """Draws rows of cards. draw(scene, number, x, floor) fills one card."""
    scene, rows = Scene("start", STAGE_SUN), -(-len(cards) // across)
    build("paper", pane(90, 120, "white_wash").move(0, 40, -60).shade(1, 1), scene.materials.far, occlusion_distance=0)
    for i, colour in enumerate(cards):
        x, z = (i % across - (across - 1) / 2) * width, ((rows - 1) / 2 - i // across) * height
        card = pane(width - 1.2, height - 1.2, colour, .5, 2.2, .55, .95).move(x, 14, z + .6 - height / 2)
        build("card", card, scene.materials.far, occlusion_distance=0)
        draw(scene, i, -x, z - height / 2 + 2.5)
    rendering.camera((0, -140, 18), (0, 0, 1.3), 90, orthographic=True)
    rendering.render(f"{OUT}/{name}.png")


CARDS = ("mint", "rose", "sky", "lilac", "lemon", "apricot", "pistachio", "haze")


def cast():
    """Eight figures, each from the front and from behind."""
    def draw(scene, i, x, floor):
        pose = ("hello", .7) if i in (0, 4, 7) else ("idle", 0)
        scene.add_figure(figure(CAST[i], scene.materials.solid), *pose, x + 5, 0, floor, 16, floor + .1)
        scene.add_figure(figure(CAST[i], scene.materials.solid), "run", .14, x - 5.8, 0, floor, 196, floor + .1)
    sheet(CARDS, 2, 25, 22.2, "cast", draw)


def boards():
    """Eight boards, each under a figure."""
    def draw(scene, i, x, floor):
        angle = Euler((.42, -.16, .72))
        for obj, up in ((board(BOARDS[i], scene.materials.solid), 0), (figure(CAST[i - 3], scene.materials.solid), 2.2)):
            if up:
                clips.apply_pose(obj, "ride", .3)
            obj.rotation_euler = angle
            scene.set_position(obj, x, 0, floor + 4)
            obj.location += angle.to_matrix() @ Vector((0, 0, up))
    sheet(CARDS, 2, 25, 22.2, "boards", draw)


if __name__ == "__main__":
    os.makedirs(OUT, exist_ok=True)
    for name in sys.argv[sys.argv.index("--") + 2:]:
        globals()[name]()

"""Writes the models of the streets. Run: blender -b --python art/world/export.py -- FOLDER [NAME…] [--report]

FOLDER/palette.png               all colours; palette_<city>.png for a city that uses another city's models
FOLDER/colliders.json            the colliders of the models
FOLDER/things/<name>.glb         things on the track, with their shadows; they face the runner
FOLDER/<city>/<name>.glb         models in the colours of a city; they face the runner, and art/track/ rotates the houses
FOLDER/boards/<name>.glb         boards, which face along the track; FOLDER/../boards/<name>.json adds their trails
FOLDER/stage/<name>.glb          things on the stage of the menu

NAME is a model (things/hurdle) or a folder (things). Without names, it makes the models that have changed. With
--report, it makes nothing, and compares the existing files with their limits.
"""
import contextlib
import json
import os
import struct
import sys
import traceback
from types import FunctionType, ModuleType

sys.path[:0] = [os.path.dirname(os.path.abspath(__file__)), os.path.dirname(os.path.dirname(os.path.abspath(__file__)))]

import board
import changes
import palette
from catalogue import MODELS
from model import write


def selected(names):
    """Returns the models with these names, or all without names, in the order of the catalogue."""
    for name in names:
        if not any(model == name or model.startswith(f"{name}/") for model in MODELS):
            sys.exit(f'export: there is no model or folder "{name}" in art/world/catalogue.py')
    return [model for model in MODELS if not names or any(model == name or model.startswith(f"{name}/") for name in names)]


def replace(path, text):
    with open(f"{path}.half", "w", encoding="utf-8") as file:
        file.write(text)
    os.replace(f"{path}.half", path)


def colliders():
    """Returns the text of colliders.json. It has a line for each box, so that changes are easy to read."""
    lines = {name: [json.dumps(box.to_dict()) for box in model.boxes] for name, model in MODELS.items() if model.boxes}
    return "{\n" + ",\n".join(f'"{name}": [\n  ' + ",\n  ".join(boxes) + "]" for name, boxes in lines.items()) + "\n}\n"


def board_templates(folder):
    os.makedirs(folder, exist_ok=True)
    for record in board.BOARDS:
        made = board.template(record)
        bands = ",\n".join(f"    {json.dumps(name)}: {json.dumps(band)}" for name, band in made.get("children", {}).items())
        children = f',\n  "children": {{\n{bands}\n  }}' if bands else ""
        replace(f"{folder}/{record.name}.json", f'{{\n  "template": {json.dumps(made["template"])}{children}\n}}\n')


def recipe_hash(model):
    """Returns a hash of what a model is made from: its fields, and the modules that its shapes come from."""
    make = model.make
    used_names = (make.__globals__.get(name) for name in make.__code__.co_names)
    modules = {made_in.__name__ for made_in in used_names if isinstance(made_in, ModuleType)} | {make.__module__} - {"catalogue"}
    values = [cell.cell_contents for cell in make.__closure__ or ()] + list(make.__defaults__ or ())
    modules |= {value.__module__ for value in values if isinstance(value, FunctionType)} - {"catalogue"}
    fields = {name: value for name, value in vars(model).items() if name not in ("make", "max_triangles")}
    constants = [each for each in make.__code__.co_consts if each not in (None, make.__doc__)]
    return changes.recipe_hash("world", sorted(modules | {"model"}), make, make.__code__.co_names, constants, values, fields)


def export(folder, names):
    broken = []
    os.makedirs(folder, exist_ok=True)
    for swap in ("", *palette.PALETTE_SWAPS):
        path = f"{folder}/palette{swap and '_'}{swap}.png"
        palette.write(f"{path}.half", swap)
        os.replace(f"{path}.half", path)
    replace(f"{folder}/colliders.json", colliders())
    board_templates(f"{folder}/../boards")
    for name in selected(names):
        new_hash = recipe_hash(MODELS[name])
        if not names and not changes.changed(f"models/{name}.glb", new_hash):
            continue
        print(f"makes {name}", flush=True)
        try:
            with contextlib.redirect_stdout(None):                       # hides the exporter's messages
                write(f"{folder}/{name}.glb", name.split("/")[1], MODELS[name])
            changes.store_hashes({f"models/{name}.glb": new_hash})
        except Exception as error:
            traceback.print_exc()
            broken.append(f"{name}: {error}")
    if broken:
        sys.exit("export: these recipes are broken, their files were left as they were\n  " + "\n  ".join(broken))


def measure(path):
    """Returns the numbers of triangles, points and bytes of a model file."""
    with open(path, "rb") as file:
        data = file.read()
    content = json.loads(data[20:20 + struct.unpack_from("<I", data, 12)[0]])
    pieces = [piece for mesh in content.get("meshes", []) for piece in mesh["primitives"]]
    counts = [content["accessors"][piece["indices"]]["count"] // 3 for piece in pieces]
    points = [content["accessors"][piece["attributes"]["POSITION"]]["count"] for piece in pieces]
    return sum(counts), sum(points), len(data)


def report(folder, names):
    """Prints the size of the models, and which of them have too many triangles."""
    size = 0
    print(f"{'model':32}{'triangles':>10}{'of':>7}{'vertices':>10}{'bytes':>10}")
    for name in selected(names):
        path = f"{folder}/{name}.glb"
        if not os.path.exists(path):
            print(f"{name:32}   is missing")
            continue
        triangles, points, count = measure(path)
        size += count
        print(f"{name:32}{triangles:10}{MODELS[name].max_triangles:7}{points:10}{count:10}",
              "  too many" * (triangles > MODELS[name].max_triangles))
    print(f"together {size / 1e6:.1f} MB")


if __name__ == "__main__":
    arguments = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    words = [word for word in arguments if word != "--report"]
    if not words:
        sys.exit(__doc__)
    (report if "--report" in arguments else export)(words[0], words[1:])

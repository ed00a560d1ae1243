"""Writes figures and clips as glTF. Run: blender -b --python art/world/export_figures.py -- FOLDER [NAME…] [--report]

FOLDER/figures/<name>.glb        a figure: the common skeleton with body, eyes and eyes_closed; it faces along the track
FOLDER/figures/<name>_<n>.glb    the same figure in its outfit n
FOLDER/clips/<family>.glb        the clips of one family for that skeleton; their extras say whether they loop
FOLDER/clips/boards.glb          the board's movements during the rider's clips of the same names
FOLDER/clips/rafts.glb           the same for rafts

Without names, it writes the files whose recipes have changed. A recipe that fails is named, and its file stays as it
was. With --report, it writes nothing, and compares the existing files with their limits.
"""
import os
import sys
import traceback

sys.path[:0] = [os.path.dirname(os.path.abspath(__file__)), os.path.dirname(os.path.dirname(os.path.abspath(__file__)))]

import bpy

import changes
import clips
import gltf
import moves_board
import rendering
from cast import CAST, OUTFITS
from chaser import chaser
from export import measure
from figure import figure
from motion import RATE, sample_clip


def recipes():
    """Returns what can be made, by path: a function that writes the file, and a hash of what the file is made from."""
    def figure_recipe(make, *character):
        def write(path):
            rendering.clear()
            gltf.write_figure(make(*character, bpy.data.materials.new("solid")), path)
        return write, changes.recipe_hash("world", (make.__module__, "gltf"), *character)

    def clips_recipe(family, module):
        return lambda path: gltf.write_clips(family, sample_clip, RATE, path), changes.recipe_hash("world", (module, "gltf"))

    def board_clips_recipe(family, deck):
        return lambda path: gltf.write_board_clips(family, sample_clip, RATE, deck, path), changes.recipe_hash("world", ("moves_board", "gltf"))
    made = {f"figures/{character.name}": figure_recipe(figure, character) for character in CAST}
    for name, outfits in OUTFITS.items():
        made |= {f"figures/{name}_{n}": figure_recipe(figure, character) for n, character in enumerate(outfits, 1)}
    made["figures/chaser"] = figure_recipe(chaser)
    made |= {f"clips/{name}": clips_recipe(family, clips.MODULES[name].__name__) for name, family in clips.FAMILIES.items()}
    return made | {"clips/boards": board_clips_recipe(moves_board.BOARD, moves_board.DECK),
                   "clips/rafts": board_clips_recipe(moves_board.RAFT, moves_board.LOGS)}


def export(folder, names):
    """Writes the files. Returns a line for each recipe that failed."""
    all_recipes, errors = recipes(), []
    chosen = {path: write for path, write in all_recipes.items() if not names or path in names or os.path.basename(path) in names}
    for name in names:
        if name not in chosen and not any(os.path.basename(path) == name for path in chosen):
            errors.append(f"{name}: there is no figure and no family of clips of this name")
    for path, (write, new_hash) in chosen.items():
        if not names and not changes.changed(f"models/{path}.glb", new_hash):
            continue
        print(f"makes {path}", flush=True)
        try:
            write(f"{folder}/{path}.glb")
            changes.store_hashes({f"models/{path}.glb": new_hash})
        except ValueError as error:
            errors.append(f"{path}: {error}")
        except Exception as error:                         # a bug in the recipe: shows where
            traceback.print_exc()
            errors.append(f"{path}: {type(error).__name__} {error}")
    return errors


def report(folder, names):
    """Prints the size of the files. Returns a line for each one that is missing or has too many triangles."""
    errors, size = [], 0
    print(f"{'figure or clips':32}{'triangles':>10}{'vertices':>10}{'bytes':>10}")
    for path in recipes():
        if names and path not in names and os.path.basename(path) not in names:
            continue
        if not os.path.exists(f"{folder}/{path}.glb"):
            errors.append(f"{path}: is missing")
            continue
        triangles, points, count = measure(f"{folder}/{path}.glb")
        size += count
        print(f"{path:32}{triangles:10}{points:10}{count:10}")
        if triangles > (4500 if path == "figures/chaser" else 6000):
            errors.append(f"{path}: has {triangles} triangles, which is too many")
    print(f"together {size / 1e6:.1f} MB")
    return errors


if __name__ == "__main__":
    arguments = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    words = [word for word in arguments if word != "--report"]
    if not words:
        sys.exit(__doc__)
    errors = (report if "--report" in arguments else export)(words[0], words[1:])
    print("\n".join(errors), file=sys.stderr)
    sys.exit(1 if errors else 0)

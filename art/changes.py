"""Remembers what each baked file was made from, so that art/bake only bakes files whose recipes have changed.

art/baked.json has a line for each baked file: a hash of its recipe, of the module with that recipe, and of all modules
in art/ that this module imports. Layout, comments and docstrings don't count. The hash of a picture also covers the
baked models that it shows.
"""
import ast
import hashlib
import json
import os
from functools import cache

ART = os.path.dirname(os.path.abspath(__file__))
CONTENT = os.path.join(os.path.dirname(ART), "content")
HASHES_FILE = os.path.join(ART, "baked.json")


@cache
def normalized_source(source):
    """Returns Python code in a standard layout, without comments and docstrings."""
    tree = ast.parse(source)
    for node in ast.walk(tree):
        if isinstance(node, (ast.Module, ast.ClassDef, ast.FunctionDef)) and ast.get_docstring(node) is not None:
            node.body = node.body[1:] or [ast.Pass()]
    return ast.unparse(tree)


@cache
def module_sources(module, folder, without=()):
    """Returns the code of a module, and of all modules in `folder` that it imports, by name."""
    path = os.path.join(folder, module.replace(".", "/") + ".py")
    if not os.path.exists(path):
        return {}
    with open(path, encoding="utf-8") as file:
        sources = {module: normalized_source(file.read())}
    for node in ast.walk(ast.parse(sources[module])):
        for name in [each.name for each in node.names] if isinstance(node, ast.Import) else [node.module] if isinstance(node, ast.ImportFrom) else []:
            if name not in sources and name not in without:
                sources |= module_sources(name, folder, without)
    return sources


def canonical(recipe):
    """Returns a recipe as nested lists and texts that are the same in every run. Functions become their names."""
    if isinstance(recipe, dict):
        return [[key, canonical(value)] for key, value in recipe.items()]
    if isinstance(recipe, (list, tuple)):
        return [canonical(each) for each in recipe]
    if type(recipe).__repr__ is object.__repr__:                 # which would contain its address
        return canonical(vars(recipe))
    return getattr(recipe, "__qualname__", None) or getattr(recipe, "co_name", None) or repr(recipe)


def model_hashes(*names):
    """Returns the hashes of baked models, for a picture that shows them."""
    paths = [os.path.join(CONTENT, "models", name) for name in names]
    return [hashlib.sha256(open(path, "rb").read()).hexdigest() if os.path.exists(path) else "" for path in paths]


def recipe_hash(folder, modules, *recipe, without=()):
    """Returns a hash of what a file is made from: modules in a folder of art/, all their imports, and its own recipe.

    `without` names imported modules that don't count, because `recipe` already has what the file uses of them.
    """
    sources = {}
    for module in modules:
        sources |= module_sources(module, os.path.join(ART, folder), without)
    return hashlib.sha256(json.dumps([sorted(sources.items()), canonical(recipe)]).encode()).hexdigest()[:16]


def read_hashes():
    """Returns the recipe hash of each baked file, by its path below content/."""
    if not os.path.exists(HASHES_FILE):
        return {}
    with open(HASHES_FILE, encoding="utf-8") as file:
        return json.load(file)


def exists(path):
    """Whether a baked file exists. For 'sprites#coin', this is the folder sprites."""
    return os.path.exists(os.path.join(CONTENT, path.partition("#")[0]))


def changed(path, new_hash):
    """Whether a file below content/ has to be baked again."""
    return read_hashes().get(path) != new_hash or not exists(path)


def store_hashes(new_hashes):
    """Stores the recipe hashes of new files, by their paths below content/, and drops files that no longer exist."""
    hashes = {path: value for path, value in sorted((read_hashes() | new_hashes).items()) if exists(path)}
    with open(f"{HASHES_FILE}.half", "w", encoding="utf-8") as file:
        json.dump(hashes, file, indent=0)
        file.write("\n")
    os.replace(f"{HASHES_FILE}.half", HASHES_FILE)

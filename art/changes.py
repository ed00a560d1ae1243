"""Remembers what each baked file was made from, so that only what changed is made again.

art/baked.json has a line for every file below content/: its recipe, the module with that recipe, and all modules of ours that
this one builds on, as one short sum. Layout, comments and docstrings don't count. For a picture of models count their baked files.
"""
import ast
import hashlib
import json
import os
from functools import cache

ART = os.path.dirname(os.path.abspath(__file__))
CONTENT = os.path.join(os.path.dirname(ART), "content")
LIST = os.path.join(ART, "baked.json")


@cache
def meaning(source):
    """Python in one layout, without its comments and docstrings."""
    tree = ast.parse(source)
    for node in ast.walk(tree):
        if isinstance(node, (ast.Module, ast.ClassDef, ast.FunctionDef)) and ast.get_docstring(node) is not None:
            node.body = node.body[1:] or [ast.Pass()]
    return ast.unparse(tree)


@cache
def texts(module, folder, without=()):
    """The meaning of a module and of ours that it imports, by name."""
    path = os.path.join(folder, module.replace(".", "/") + ".py")
    if not os.path.exists(path):
        return {}
    with open(path, encoding="utf-8") as file:
        found = {module: meaning(file.read())}
    for step in ast.walk(ast.parse(found[module])):
        for name in [each.name for each in step.names] if isinstance(step, ast.Import) else [step.module] if isinstance(step, ast.ImportFrom) else []:
            if name not in found and name not in without:
                found |= texts(name, folder, without)
    return found


def plain(recipe):
    """A recipe as text that is the same in every run; functions count by their names."""
    if isinstance(recipe, dict):
        return [[key, plain(value)] for key, value in recipe.items()]
    if isinstance(recipe, (list, tuple)):
        return [plain(each) for each in recipe]
    if type(recipe).__repr__ is object.__repr__:                 # which tells its address
        return plain(vars(recipe))
    return getattr(recipe, "__qualname__", None) or getattr(recipe, "co_name", None) or repr(recipe)


def models(*names):
    """Baked files of content/models as they are, for a picture that shows them."""
    paths = [os.path.join(CONTENT, "models", name) for name in names]
    return [hashlib.sha256(open(path, "rb").read()).hexdigest() if os.path.exists(path) else "" for path in paths]


def origin(folder, modules, *recipe, without=()):
    """What a file is made from: modules of a folder of art/, with all that they import, and its own recipe.

    `without` names imported modules that don't count, because the recipe says what comes from them.
    """
    whole = {}
    for module in modules:
        whole |= texts(module, os.path.join(ART, folder), without)
    return hashlib.sha256(json.dumps([sorted(whole.items()), plain(recipe)]).encode()).hexdigest()[:16]


def known():
    if not os.path.exists(LIST):
        return {}
    with open(LIST, encoding="utf-8") as file:
        return json.load(file)


def is_there(path):
    """'sprites#coin' is a part of what lies in sprites."""
    return os.path.exists(os.path.join(CONTENT, path.partition("#")[0]))


def changed(path, made_from):
    """Whether a file below content/ has to be made again."""
    return known().get(path) != made_from or not is_there(path)


def keep(made):
    """Called when files are written: what each was made from, by its path below content/. What is gone is forgotten."""
    there = {path: origin for path, origin in sorted((known() | made).items()) if is_there(path)}
    with open(f"{LIST}.half", "w", encoding="utf-8") as file:
        json.dump(there, file, indent=0)
        file.write("\n")
    os.replace(f"{LIST}.half", LIST)

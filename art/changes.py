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
LIST = os.path.join(ART, "baked.json")


@cache
def meaning(source):
    """Returns Python code in a standard layout, without comments and docstrings."""
    tree = ast.parse(source)
    for node in ast.walk(tree):
        if isinstance(node, (ast.Module, ast.ClassDef, ast.FunctionDef)) and ast.get_docstring(node) is not None:
            node.body = node.body[1:] or [ast.Pass()]
    return ast.unparse(tree)


@cache
def texts(module, folder, without=()):
    """Returns the code of a module, and of all modules in `folder` that it imports, by name."""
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
    """Returns a recipe in a form that is the same in every run. Functions are replaced by their names."""
    if isinstance(recipe, dict):
        return [[key, plain(value)] for key, value in recipe.items()]
    if isinstance(recipe, (list, tuple)):
        return [plain(each) for each in recipe]
    if type(recipe).__repr__ is object.__repr__:                 # which would contain its address
        return plain(vars(recipe))
    return getattr(recipe, "__qualname__", None) or getattr(recipe, "co_name", None) or repr(recipe)


def models(*names):
    """Returns the hashes of baked models, for a picture that shows them."""
    paths = [os.path.join(CONTENT, "models", name) for name in names]
    return [hashlib.sha256(open(path, "rb").read()).hexdigest() if os.path.exists(path) else "" for path in paths]


def origin(folder, modules, *recipe, without=()):
    """Returns a hash of what a file is made from: modules in a folder of art/, all their imports, and its own recipe.

    `without` names imported modules that don't count, because `recipe` already has what the file uses of them.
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
    """Whether a baked file exists. For 'sprites#coin', this is the folder sprites."""
    return os.path.exists(os.path.join(CONTENT, path.partition("#")[0]))


def changed(path, made_from):
    """Whether a file below content/ has to be baked again."""
    return known().get(path) != made_from or not is_there(path)


def keep(made):
    """Records what new files were made from, by their paths below content/, and forgets files that no longer exist."""
    there = {path: origin for path, origin in sorted((known() | made).items()) if is_there(path)}
    with open(f"{LIST}.half", "w", encoding="utf-8") as file:
        json.dump(there, file, indent=0)
        file.write("\n")
    os.replace(f"{LIST}.half", LIST)

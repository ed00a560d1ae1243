"""Reads the tables of this folder.

A table has a line for each thing, with cells separated by spaces. The first line names the columns, mostly like the
fields in the game's files. "-" is an empty cell. The columns needn't be aligned, but are easier to read if they are.
"""
import json
import os
import re

TOP = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))


def value(word):
    return int(word) if word.isdigit() else word


def cells(text):
    """Returns the lines of a table as lists of cells, without the line that names the columns."""
    lines = [line.split() for line in text.strip().splitlines()]
    for line in lines:
        if len(line) != len(lines[0]):
            raise ValueError(f"{len(line)} cells in place of {len(lines[0])}: {' '.join(line)}")
    return [[value(word) for word in line] for line in lines[1:]]


def rows(text):
    """Returns a dict for each line of a table, with the names of the columns as keys. Empty cells are left out."""
    names = text.split("\n", 2)[1].split()
    return [{name: cell for name, cell in zip(names, line) if cell != "-"} for line in cells(text)]


def fields(row, names):
    """Returns the fields in `names` that the row has, in the order of `names`."""
    return {name: row[name] for name in names.split() if name in row}


def to_json(value):
    """Returns a value as the game's tables store it: as a string that contains JSON."""
    return json.dumps(value, ensure_ascii=False, separators=(",", ":"))


def enumeration(header, name):
    """Returns the numbers of an ENUMERATION in the game's code by their names, for tables that store numbers."""
    with open(os.path.join(TOP, "game", header), encoding="utf-8") as file:
        code = re.sub("//.*", "", file.read())
    numbers, number = {}, 0
    for member in re.search(rf"ENUMERATION\({name},([^)]*)\)", code)[1].split(","):
        word, _, given = member.partition("=")
        number = int(given or number)
        numbers[word.strip()] = number
        number += 1
    return numbers

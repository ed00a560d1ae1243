"""Reads the tables of this folder.

They are words with spaces between them, a line for each thing. The first line names the columns, mostly as the game's own fields; a dash
is nothing. They needn't be aligned, but read better so.
"""
import json
import os
import re

TOP = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))


def value(word):
    return int(word) if word.isdigit() else word


def cells(text):
    """All lines of a table as lists of words, without the first one."""
    lines = [line.split() for line in text.strip().splitlines()]
    for line in lines:
        if len(line) != len(lines[0]):
            raise ValueError(f"{len(line)} cells in place of {len(lines[0])}: {' '.join(line)}")
    return [[value(word) for word in line] for line in lines[1:]]


def rows(text):
    """The lines of a table by the names of its columns. What is nothing is left out."""
    names = text.split("\n", 2)[1].split()
    return [{name: cell for name, cell in zip(names, line) if cell != "-"} for line in cells(text)]


def fields(row, names):
    """Those fields of a row that it has, in this order."""
    return {name: row[name] for name in names.split() if name in row}


def text(record):
    """A record as the game's tables hold it: as a text in their JSON."""
    return json.dumps(record, ensure_ascii=False, separators=(",", ":"))


def enumeration(header, name):
    """The numbers of an ENUMERATION of the game by their names, for tables that store numbers."""
    with open(os.path.join(TOP, "game", header), encoding="utf-8") as file:
        code = re.sub("//.*", "", file.read())
    numbers, number = {}, 0
    for member in re.search(rf"ENUMERATION\({name},([^)]*)\)", code)[1].split(","):
        word, _, given = member.partition("=")
        number = int(given or number)
        numbers[word.strip()] = number
        number += 1
    return numbers

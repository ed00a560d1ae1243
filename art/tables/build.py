"""Writes the balance tables: art/bake Text. They are JSON files in which each row is a string that contains JSON.

With --check it writes nothing, and names the files that differ from their recipes.
"""
import json
import os
import sys

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), ".."))

import achievements
import boards
import characters
import chests
import levels
import login_calendar
import missions
import powerups
from table import TOP

different = []
for recipe in (characters, boards, levels, missions, achievements, chests, powerups, login_calendar):
    for name, table in recipe.FILES.items():
        path = os.path.join(TOP, "content", f"{name}.json")
        baked = json.dumps(table, ensure_ascii=False, indent=2) + "\n"
        with open(path, encoding="utf-8") as file:
            if file.read() == baked:
                continue
        different.append(f"content/{name}.json differs from art/tables/{recipe.__name__}.py: run art/bake Text")
        if "--check" not in sys.argv:
            with open(path, "w", encoding="utf-8") as file:
                file.write(baked)
if "--check" in sys.argv and different:
    sys.exit("\n".join(different))

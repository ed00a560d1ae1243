"""Writes content/icon.png, the icon of the game: a letter in a hurry, in front of the low sun."""
import subprocess
from pathlib import Path

from draw import CREAM, INK, Sprite, box, disc, group, line
from icons import ICONS

PIXELS = 256

icon = Sprite()
icon.defs.append('<linearGradient id="dusk" x2="0" y2="1"><stop stop-color="#8F3F6C"/><stop offset=".6" stop-color="#E8745A"/>'
                 '<stop offset="1" stop-color="#FFC08A"/></linearGradient>')
icon.add(box(2, 2, 92, 92, 20, fill="url(#dusk)", stroke=INK, stroke_width=3), disc(54, 48, 34, fill="#FFC21F"),
         line("M12 45L24 42M9 58L26 53.5M17 69L30 65.5", 4.5, CREAM))
letter = Sprite()
ICONS["mail"](letter)
icon.add(group(letter.svg(), transform="translate(57 49) rotate(-15) scale(.68) translate(-48 -48)"))
subprocess.run(["rsvg-convert", "--width", str(PIXELS), "--output", Path(__file__).parents[2] / "content/icon.png"], input=icon.svg().encode(), check=True)

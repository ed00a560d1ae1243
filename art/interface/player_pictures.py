"""Writes content/standins/server/pictures/: the pictures of the stand-ins' made-up players and of other games."""
import subprocess
from math import cos, pi, sin
from pathlib import Path

import other_games
from draw import CREAM, INK, TONES, Sprite, box, disc, group, line, path, rounded_polygon, tag

PIXELS = 128
FOLDER = Path(__file__).parents[2] / "content/standins/server/pictures"
PICTURES = {}


def picture(ground):
    def register(draw):
        PICTURES[draw.__name__] = ground, draw
    return register


def oval(x, y, rx, ry, **values):
    return tag("ellipse", cx=x, cy=y, rx=rx, ry=ry, **values)


def piece(s, shape, tone, art=""):
    s.enamel(shape, tone, art, lip=2, ink=5)


def eyes(y, apart=10, x=48):
    return "".join(oval(x + side, y, 3, 3.8, fill=INK) + disc(x + side + 1, y - 1.4, 1.1, fill="#fff") for side in (-apart, apart))


def smile(y, width=7, x=48):
    return line(f"M{x - width} {y}Q{x} {y + width} {x + width} {y}", 2.6)


def cheeks(y, apart=16):
    return "".join(oval(48 + side, y, 4.5, 3, fill=TONES["coral"][1], fill_opacity=.4) for side in (-apart, apart))


def person(s, shirt, skin, hair, fringe, behind="", extra=""):
    if behind:
        piece(s, behind, hair)
    piece(s, oval(48, 100, 34, 26), shirt)
    piece(s, disc(24, 53, 5) + disc(72, 53, 5) + oval(48, 50, 24, 25), skin, eyes(52) + smile(61) + cheeks(59) + extra)
    piece(s, path(fringe), hair)


@picture("#BFE6F7")
def robin(s):
    person(s, "coral", "skin", "wood", "M23 46Q20 18 48 18Q58 10 62 19Q76 24 73 46Q66 40 62 32Q44 42 30 37Z")


@picture("#CDEFD9")
def alva(s):
    person(s, "teal", "skin", "gold", "M23 48Q21 20 48 20Q75 20 73 48Q56 44 48 31Q40 44 23 48Z", disc(19, 32, 11) + disc(77, 32, 11))


@picture("#FFE3A8")
def bo(s):
    glasses = "".join(disc(x, 52, 7.5, fill="none", stroke=INK, stroke_width=2.2) for x in (38, 58)) + line("M46 51H50", 2.2)
    person(s, "go", "skin", "video", "M21 40Q21 14 48 14Q75 14 75 40Q48 33 21 40Z", disc(48, 13, 6), glasses)


@picture("#F9CFD8")
def cleo(s):
    curls = "".join(disc(48 + 27 * cos(pi * i / 5), 44 - 26 * sin(pi * i / 5), 12) for i in range(-1, 7))
    person(s, "buy", "wood", "plum", "M25 42Q26 22 48 22Q70 22 71 42Q60 40 56 33Q48 40 40 33Q36 40 25 42Z", curls)


@picture("#CDEFD9")
def cat(s):
    stripes = line("M48 28V38M39 29L41 37M57 29L55 37", 3, TONES["buy"][2])
    muzzle = path(rounded_polygon([(43, 58), (53, 58), (48, 65)], 2), fill=TONES["coral"][1]) + smile(66, 4, 44) + smile(66, 4, 52)
    piece(s, path(rounded_polygon([(18, 52), (20, 14), (44, 32)], 5)) + path(rounded_polygon([(78, 52), (76, 14), (52, 32)], 5))
          + oval(48, 55, 32, 27), "buy",
          stripes + eyes(52, 13) + muzzle + line("M18 60L30 62M19 69L30 66M78 60L66 62M77 69L66 66", 1.8))


@picture("#BFE6F7")
def dog(s):
    piece(s, oval(48, 50, 26, 29), "plain", oval(59, 43, 9, 11, fill=TONES["wood"][0]) + eyes(44, 11) + oval(48, 66, 5, 8, fill=TONES["coral"][1])
          + oval(48, 58, 12, 7, fill=TONES["plain"][1]) + oval(48, 55, 6, 4.5, fill=INK) + smile(62, 5, 43) + smile(62, 5, 53))
    piece(s, oval(20, 44, 9, 20, transform="rotate(14 20 44)") + oval(76, 44, 9, 20, transform="rotate(-14 76 44)"), "wood")


@picture("#FFE3A8")
def pigeon(s):
    piece(s, path("M10 104Q12 72 24 54Q22 18 48 18Q70 18 68 48Q80 70 76 104Z"), "steel",
          path("M0 64Q44 82 96 60V72Q44 94 0 76Z", fill=TONES["teal"][1]) + disc(52, 37, 7, fill=TONES["buy"][1]) + disc(52, 37, 3.6, fill=INK))
    piece(s, group(box(66, 46, 22, 16, 2), transform="rotate(14 76 54)"), "paper", line("M68 44L76 55L89 50", 1.8, TONES["coral"][1]))
    piece(s, path(rounded_polygon([(63, 36), (82, 45), (63, 50)], 3)), "coral")


@picture("#F9CFD8")
def rabbit(s):
    piece(s, oval(36, 28, 8, 21) + oval(62, 29, 8, 21, transform="rotate(14 62 40)") + oval(48, 63, 27, 23), "plain",
          oval(36, 26, 3.5, 13, fill="#F49AA2") + oval(62, 27, 3.5, 13, fill="#F49AA2", transform="rotate(14 62 40)")
          + eyes(60, 12) + cheeks(68, 18) + oval(48, 66, 3.2, 2.4, fill=TONES["coral"][1]) + smile(70, 3, 45) + smile(70, 3, 51))


@picture("#DCCDF5")
def frog(s):
    piece(s, disc(31, 36, 13) + disc(65, 36, 13) + oval(48, 58, 35, 23), "go",
          disc(31, 36, 8, fill="#fff") + disc(65, 36, 8, fill="#fff") + eyes(36, 16) + cheeks(58, 25) + line("M31 59Q48 74 65 59", 2.8))


@picture("#BFE6F7")
def sunflower(s):
    piece(s, "".join(oval(48, 21, 8, 12, transform=f"rotate({angle} 48 47)") for angle in range(0, 360, 36)), "gold")
    piece(s, disc(48, 46, 20), "wood", eyes(43, 8) + smile(51))


@picture("#CDEFD9")
def snail(s):
    piece(s, path("M8 76Q22 62 60 64V44Q60 32 72 32Q85 32 84 46Q86 78 66 78Z") + box(64, 20, 4, 16, 2) + box(76, 20, 4, 16, 2), "skin",
          eyes(45, 5, 72) + smile(52, 4, 72))
    piece(s, disc(37, 47, 23), "coral", line("M37 47a4 4 0 1 1 5 4a9 9 0 1 1 -2 -15a14 14 0 0 1 11 21", 3, CREAM))


@picture("#DCCDF5")
def stamp(s):
    teeth = "".join(disc(x, y, 4.5) for x in range(24, 73, 12) for y in range(17, 78, 12))
    heart = path("M48 62Q30 50 34 39Q40 30 48 40Q56 30 62 39Q66 50 48 62Z", fill=TONES["coral"][1])
    tilt = dict(transform="rotate(-9 48 48)")
    piece(s, group(teeth, box(23, 16, 50, 62), **tilt), "paper", group(box(28, 22, 40, 50, 2, fill=TONES["plum"][1]), heart, **tilt))


def write(name, pixels, sprite):
    subprocess.run(["rsvg-convert", "--width", str(pixels), "--output", FOLDER / f"{name}.png"], input=sprite.svg().encode(), check=True)


FOLDER.mkdir(parents=True, exist_ok=True)
for name, (ground, draw) in PICTURES.items():
    sprite = Sprite().add(box(0, 0, 96, 96, fill=ground))
    draw(sprite)
    write(name, PIXELS, sprite)
for each in other_games.pictures():
    write(*each)

"""The canal city: the errand tune rocks in a boat, on a mandolin (A), an accordion (B) and an ocarina (D)."""
from band import closing

TEMPO, BEATS = 126, 2

BAND = {
    "mandolin": ("mandolin", 0, -0.2, 57),
    "squeeze": ("musette", -1, 0.25, 57),
    "ocarina": ("ocarina", -3, 0.1, 57),
    "harp": ("harp", -5, -0.45, 52),
    "strum": ("guitar", -8, 0.45, 57),
    "pad": ("accordion", -11, 0.35, 55),
    "bass": ("pizzicato", -3, 0, 38),
    "shaker": ("shaker", -12, -0.3, None),
    "drum": ("brush", -12, 0.1, None),
    "tick": ("tick", -13, 0.35, None),
    "tock": ("tock", -13, 0.35, None),
}

CLOCK = dict(tick="x . . . . .", tock=". . . x . .")
GROOVE = CLOCK | dict(
    harp="1 2 3 4 3 2",
    bass=closing("1 - . . . 3, | 1 - . 3 - .", "1 - . 3 . 4", 8),
    shaker="x, . x, x, . x,",
    drum=closing(". . . x . .", ". . . x . x,", 8),
)

INTRO = CLOCK | dict(
    chords="G G D D",
    harp=". | 1 2 3 4 3 2 | 1 2 3 4 3 2 | 1 2 3 4 5 6",
    bass=". | . | 1 - . . . . | 1 - . 3 . 1",
    shaker=". | . | x, . x, x, . x, | x, . x, x, . x,",
)

TUNE = """A4 - B4 D5 - . | F5 - E5 D5 - . | G4 - A4 B4 - . | D5 - B4 A4 - . |
          A4 - B4 D5 - . | F5 - G5 F5 - D5 | E5 - - - D5 B4 | A4 - - . . . |
          A4 - B4 D5 - . | F5 - E5 D5 - . | G5 - F5 E5 - D5 | B4 - D5 F5 - . |
          G5! - E5 B4 - E5 | D5 - E5 A4 - B4 | A4 - D5 F4 - A4 | G4 - - - . ."""

A = GROOVE | dict(
    chords="G G Em D G Bm Em D G G Em Bm Em A7 D G",
    mandolin=TUNE,
)

B = GROOVE | dict(
    chords="D D Em Em Bm Bm G G D D Em Em G A7 D D",
    squeeze="""F5 - - - - E5 | D5 - - A4 - - | B4 - - - - D5 | E5 - - - . . |
               D5 - - - - B4 | F4 - - B4 - - | B4 - - A4 - G4 | B4 - - - . . |
               F5 - - - - E5 | F5 - G5 A5 - - | B5! - - - A5 G5 | E5 - - - . . |
               D5 - - - E5 D5 | E5 - - D5 - E5 | F5 - - D5 - - | A4 - - - . .""",
    mandolin=""". | . | . | . . . B4 D5 E5 | . | . | . | . . . B4 A4 G4 | . | . | . | . . . G4 B4 D5 |
                . | . | . | . . . D5 B4 A4""",
    strum=". x, x, . x, x,",
)

C = CLOCK | dict(
    chords="Em Em Em Em Bm Bm Bm Bm G G G G A A D D",
    harp="""1 . 3, . 2, . | . . . . . . | 1 . 3, . 4, . | . . 3, . 2, . | 1 . 3, . 2, . | . . . . . . | 1 . 3, . 4, . | . . 3, . 2, . |
            1 . 3 . 2 . | 1 . 3 . 4 . | 1 2 3 . 2 . | 1 2 3 . 4 . | 1 2 3 4 3 2 | 1 2 3 4 3 2 | 1 2 3 4 5 4 | 1 2 3 4 5 6""",
    bass="1 - . . . . | . . . 3, . 1,",
    strum=""". | . | . | . . . x, . . | . | . | . | . . . x, . . | . . x, . . x, | . . x, . . x, | . . x, . . x, | . . x, . . x, |
             . x, x . x, x | . x, x . x, x | . x, x . x, x | x . x x! . .""",
    shaker=". | . | . | . | . | . | . | . | x, . . x, . . | x, . . x, . . | x, . . x, . . | x, . . x, . . | x, . x, x, . x,",
    velocity=1.3,
)

D = GROOVE | dict(
    chords=A["chords"],
    ocarina="""A4 - B4 D5 - A4 | F5 - E5 D5 E5 D5 | G4 - A4 B4 - G4 | D5 - B4 A4 - . |
               A4 - B4 D5 - A4 | F5 - G5 F5 E5 D5 | E5 - - G5 - E5 | A5 - - F5 - . |
               A4 - B4 D5 - A4 | F5 - E5 D5 E5 D5 | G5 - F5 E5 F5 D5 | B4 - D5 F5 - . |
               G5! - E5 B4 - E5 | D5 - E5 A4 - B4 | A4 - D5 F4 - A4 | G4 - - - . .""",
    pad=". x, . . x, .",
)

E = A | dict(
    squeeze=TUNE,
    mandolin="""D5 - . B4 - . | A4 - . F4 - . | B4 - . G4 - . | A4 - . F4 - . | D5 - . B4 - . | D5 - . B4 - . | B4 - . G4 - . | F4 - A4 D5 - . |
                D5 - . B4 - . | A4 - . F4 - . | B4 - . G4 - . | D5 - . B4 - . | B4 - . G4 - . | A4 - . E4 - . | F4 - . D4 - . | B4 - G4 D4 . .""",
    ocarina=""". | . | . | . . . A5 F5 D5 | . | . | . | . . . F5 E5 D5 | . | . | . | . . . D5 F5 A5 | . | . | . | . . . B4 A4 G4""",
    strum=". x, x . x, x",
    pad="x - - - - .",
    velocity=0.9,
)

LOOP = [A, B, C, D, E]

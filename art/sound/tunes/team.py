"""Teamwork: one instrument calls, another one answers, and in the end they play the errand tune together."""
from band import closing

TEMPO, BEATS = 128, 4

BAND = {
    "horn": ("horn", 0, -0.4, 50),
    "flute": ("flute", 0, 0.4, 57),
    "clarinet": ("clarinet", -2, 0.3, 57),
    "trumpet": ("trumpet", -2, -0.3, 57),
    "mallet": ("marimba", -7, 0.5, 52),
    "guitar": ("guitar", -6, -0.5, 57),
    "pad": ("accordion", -9, 0.2, 55),
    "tuba": ("tuba", -4, 0, 36),
    "snare": ("snare", -13, 0.1, None),
    "kick": ("kick", -9, 0, None),
    "tick": ("tick", -13, 0.35, None),
    "tock": ("tock", -13, 0.35, None),
}

CLOCK = dict(tick="x . . . x . . .", tock=". . x . . . x .")
GROOVE = CLOCK | dict(
    tuba=closing("1 - . . 3 - . .", "1 - . 3 4 . 3 ."),
    guitar=". . x . . . x x,",
    kick="x . . . x . . .",
    snare=closing(". . x, . . . x, x,", ". . x, . x, x, x ."),
)

INTRO = CLOCK | dict(
    chords="D G D A",
    tuba=". | 1 - . . 3 - . . | 1 - . . 3 - . . | 1 - . . 1 . 3 .",
    guitar=". . x . . . x .",
    snare=". | . | . . x, . . . x, . | x, . x, . x, x, x .",
    horn=". | . | A3 B3 D4 . . . . . | . ",
    flute=". | . | . | . . . . A4 B4 D5 .",
)

A = GROOVE | dict(
    chords="D G D A7 D G A7 D",
    horn="""D4 - F4 - A4 - . . | . | F4 - E4 - D4 - . . | . | D4 - F4 - A4 - . . | . | E4 - D4 - E4 - . . | .""",
    flute=""". | B4 - D5 - G5 - . . | . | E5 - D5 - A4 - . . | . | B4 - D5 - G5 - F5 . | . . . . A4 - B4 - | D5 - - - . . . .""",
)

B = GROOVE | dict(
    chords="Bm Em A D Bm Em G A",
    trumpet="""D5 . B4 . F5 - - . | . . . . E5 D5 B4 . | A4 . B4 . E5 - - . | . . . . D5 . . . | D5 . B4 . F5 - - . | . . . . G5 F5 E5 . | D5 - E5 - D5 - B4 - | A4 - - - - . . .""",
    clarinet=""". . . . . F4 B4 D5 | G5 - E5 . . . . . | . . . . . E4 A4 B4 | F5 - D5 . A4 . . . | . . . . . F4 B4 D5 | B5! - G5 . . . . . | B4 - G4 - B4 - D5 - | E5 - - - - . . .""",
    pad="x - - - - - . .",
)

C = CLOCK | dict(
    chords="G G Em Em Bm Bm A A",
    mallet="1 3 4 3 5 3 4 3",
    tuba="1 - - . . . . . | . . . . 3, . . .",
    pad=". | . | . | . | x, - - - - - - - | - - - - - - - - | x, - - - - - - - | - - - - - - - .",
    guitar=". | . | . . x, . . . x, . | . . x, . . . x, . | . . x, . . . x, . | . . x, . . . x, . | . x, . x, . x, . x, | . x . x x . x! .",
    snare=". | . | . | . | . | . | x, . x, . x, . x, . | x, x, x, x, x x x! .",
    velocity=1.35,
)

TUNE = """A4 B4 D5 . F5 - E5 . | D5 . B4 . D5 - - . | G4 A4 B4 . E5 - D5 . | B4 . D5 . A4 - - . |
          A4 B4 D5 . F5 - E5 . | D5 E5 G5 . B5! - A5 . | G5 . F5 . E5 . B4 . | D5 - - . . . . ."""

D = GROOVE | dict(
    chords="D Bm Em A D G A7 D",
    trumpet=TUNE,
    horn="""F4 - - - A4 - - - | F4 - - - B3 - - - | E4 - - - G4 - - - | E4 - - - A3 - - - |
            F4 - - - A4 - - - | G4 - - - D4 - - - | E4 - - - G4 - - - | F4 - - . . . . .""",
    flute=". | . . . . . F5 D5 B4 | . | . . . . . E5 D5 B4 | . | . | . | . . D5 . F5 . A5 .",
)

E = D | dict(
    flute=TUNE,
    clarinet="""F4 G4 A4 . D5 - A4 . | B4 . F4 . B4 - - . | E4 E4 G4 . B4 - B4 . | G4 . A4 . E4 - - . |
                F4 G4 A4 . D5 - A4 . | B4 B4 D5 . G5 - F5 . | E5 . D5 . A4 . G4 . | F4 - - . . . . .""",
    trumpet=". | . . . . D5 . F5 . | . | . . . . A4 . E5 . | . | . . . . D5 - B4 . | . | . . A4 . D5! . . .",
    pad="x - - - - - . .",
    velocity=0.88,
)

LOOP = [A, B, C, D, E]

"""The mine: a bassoon plays the errand tune (A), a muted trumpet answers (A_ANSWERED), and then all get quiet (C)."""
from band import closing

TEMPO, BEATS = 124, 4

BAND = {
    "reed": ("bassoon", 0, -0.15, 47),
    "mute": ("muted trumpet", -2, 0.2, 57),
    "deep": ("marimba", -5, 0.45, 45),
    "high": ("marimba", -8, -0.5, 57),
    "pluck": ("pizzicato", -4, -0.3, 52),
    "bass": ("bass", -3, 0, 35),
    "far": ("horn", -8, 0.35, 50),
    "drum": ("bass drum", -9, 0, None),
    "shake": ("shaker", -14, -0.35, None),
    "tick": ("tick", -13, 0.35, None),
    "tock": ("tock", -13, 0.35, None),
}

CLOCK = dict(tick="x . . . x . . .", tock=". . x . . . x .")
GROOVE = CLOCK | dict(
    deep=closing("1 . 3 . 2 . 3 4,", "1 . 3 . 4 3 2 3"),
    bass=closing("1 - . 1, 3 - . .", "1 - . 1 3 . 4 3"),
    pluck=". . x . . . x, .",
    drum="x . . . . . x, .",
    shake=". x, . x, . x, . x,",
)

INTRO = CLOCK | dict(
    chords="Bm Bm G A",
    deep=". | 1 . 3 . 2 . 3 . | 1 . 3 . 2 . 3 . | 1 . 3 . 4 3 2 3",
    bass=". | . | 1 - . . 3 - . . | 1 - . 1 . 1 3 .",
    drum=". | . | x . . . . . . . | x . . . x . x x",
    reed=". | . | . | . . . . E3 F3 G3 A3",
)

A = GROOVE | dict(
    chords="Bm Bm G Em Bm G Em Bm",
    reed="""A3 B3 D4 . F4 - E4 . | D4 . B3 . F3 - . . | G3 A3 B3 . D4 - B3 . | E4 - - D4 B3 . . . |
            A3 B3 D4 . F4 - E4 . | D4 E4 G4 . B4! - A4 . | G4 . F4 . E4 . D4 . | B3 - - . . . . .""",
)

A_ANSWERED = A | dict(
    mute="""A4 B4 D5 . F5 - E5 . | D5 . B4 . F4 - . . | G4 A4 B4 . D5 - B4 . | E5 - - D5 B4 . . . |
            A4 B4 D5 . F5 - E5 . | D5 E5 G5 . B5! - A5 . | G5 . F5 . E5 . D5 . | B4 - - . . . . .""",
    reed=""". | . . . . . D4 B3 A3 | . | . . . . . E4 D4 B3 | . | . | . | . . F4 E4 D4 B3 A3 F3""",
    far="x - - - - - . .",
)

B = GROOVE | dict(
    chords="G D/F Em Bm G D/F A A",
    reed="""B3 - - - D4 - G4 - | F4 - - - E4 D4 A3 - | G3 - - B3 E4 - D4 - | B3 - - - - - . . |
            B3 - - - D4 - G4 - | A4! - - G4 F4 - D4 - | E4 - - - D4 - E4 - | A3 - - - - - . .""",
    high=""". | . . . . 5 4 3 2 | . | . . 3 4 5 . 4 . | . | . . . . 5 4 3 2 | . | . . 2 3 4 . 5 .""",
    pluck="1 . 2 . 3 . 2 .",
    far="x - - - - - - -",
    shake="x, . . . x, . . .",
)

C = CLOCK | dict(
    chords="Bm Bm Em Em G G A A",
    deep="1 . . 3 . . 2, .",
    bass="1 - - - . . . . | . . . . 3, . 1, .",
    high=". | . . 5, . . 4, . 3, | . | . . 5, . 4, . . . | . | . . 3, . 4, . 5, . | . | . . 2, 3, 4, 5, . .",
    pluck=". | . | . | . | . . x, . . . x, . | . . x, . . . x, . | . x, . x, . x . x | . x . x x . x! .",
    drum="x, . . . . . . . | . . . . . . . . | x, . . . . . . . | . . . . . . x, x, | x, . . . x, . . . | x, . . . x, . . . | x, . x, . x . x . | x x x x x! . . .",
    velocity=1.3,
)

D = A | dict(
    reed="""A3 B3 D4 . F4 - E4 . | D4 . B3 . F3 - . . | G3 A3 B3 . D4 - B3 . | E4 - - D4 B3 . . . |
            A3 B3 D4 . F4 - E4 . | D4 E4 G4 . B4! - A4 . | G4 . F4 . E4 . D4 . | B3 - - . . . . .""",
    mute=""". . . . D5 - . B4 | F5 - - . . . . . | . . . . B4 - . D5 | G4 - - . . . . . |
            . . . . D5 - . B4 | G5 - - - F5 - D5 - | B4 . D5 . G4 . B4 . | F4 - - . . . . .""",
    high="5 . 4 . 5 . 3 .",
    far="x - - - - - . .",
    drum="x . . x, x . x, .",
)

LOOP = [A, A_ANSWERED, B, C, D]

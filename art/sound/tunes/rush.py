"""Rush hour: the errand tune as a gallop that nobody has under control, least of all the clarinet."""
from band import closing

TEMPO, BEATS = 158, 4

BAND = {
    "clarinet": ("clarinet", 0, -0.15, 57),
    "fiddle": ("violin", -2, 0.25, 57),
    "xylo": ("marimba", -4, 0.4, 57),
    "brass": ("trombone", -5, -0.3, 45),
    "banjo": ("banjo", -8, -0.45, 55),
    "squeeze": ("accordion", -9, 0.4, 55),
    "tuba": ("tuba", -3, 0, 36),
    "kick": ("kick", -9, 0, None),
    "brush": ("brush", -8, 0.1, None),
    "tick": ("tick", -13, 0.35, None),
    "tock": ("tock", -13, 0.35, None),
}

CLOCK = dict(tick="x . x . x . x .", tock=". x . x . x . x")
GROOVE = CLOCK | dict(
    tuba=closing("1 . . . 3 . . .", "1 . 3 . 4 . 3 ."),
    banjo=". . x . . . x x,",
    squeeze=". . x . . . x .",
    kick="x . . . x . . .",
    brush=closing(". . x . . . x x,", ". . x . x x x! ."),
)

INTRO = CLOCK | dict(
    chords="Em Em Bm A",
    tuba=". | 1 . . . 3 . . . | 1 . . . 3 . . . | 1 . 1 . 1 . 3 .",
    banjo=". | . | . . x . . . x . | . x . x . x x! .",
    clarinet=". | . | . | E4 F4 G4 A4 B4 D5 E5 .",
)

A = GROOVE | dict(
    chords="Em Em G D Em Em Bm Em",
    clarinet="""B4 . B4 . E5 D5 B4 . | A4 B4 D5 . F5 - E5 . | D5 . D5 . G5 F5 D5 . | A4 B4 A4 F4 D4 . . . |
                B4 . B4 . E5 D5 B4 . | A4 B4 D5 . F5 - E5 . | F5 E5 D5 B4 F4 A4 B4 D5 | E5 . B4 . E4 . . .""",
)

B = GROOVE | dict(
    chords="G G D D Em Em A A",
    fiddle="""B4 D5 G5 . B5! - A5 G5 | D5 . G5 . B4 - . . | A4 D5 F5 . A5 - G5 F5 | D5 . F5 . A4 - . . |
              G4 B4 E5 . G5 - F5 E5 | B4 . E5 . G4 - . . | A4 B4 D5 . E5 D5 B4 A4 | D5 . E5 . A5 . . .""",
    xylo=". | . . . . . 3 4 5 | . | . . . . . 3 4 5 | . | . . . . . 3 4 5 | . | . . 2 3 4 . 5 .",
)

A_CHASED = A | dict(
    fiddle=A["clarinet"],
    clarinet="""E5 - - - G5 - - - | F5 - - - D5 - B4 - | B4 - - - D5 - G5 - | F5 - - - A4 - . . |
                E5 - - - G5 - - - | F5 - - - D5 - B4 - | D5 - - - F5 - - - | E5 . . . . . . .""",
    brass="1 - . . . . 3 . | 1 - . . . . . .",
)

C = CLOCK | dict(
    chords="Em Em Bm Bm G G A A",
    xylo="1 . 3 . 2 . 3 4,",
    tuba="1 . . . . . . . | . . . . 3, . 1, .",
    banjo=". | . | . | . | . . x, . . . x, . | . . x, . . . x, . | . x, . x, . x, . x, | x x x x x! . . .",
    kick="x, . . . . . . . | . | x, . . . . . . . | . | x, . . . x, . . . | x, . . . x, . . . | x . x . x . x . | x x x x x! . . .",
    brush=". | . | . | . | . | . . . . . . x, x, | x, . x, . x, . x, . | x, x, x, x x x x! .",
    velocity=1.25,
)

D = GROOVE | dict(
    chords="Em D G Bm Em D A7 Em",
    brass="""E3 - G3 - B3 - E4 - | D4 - A3 - F3 - . . | G3 - B3 - D4 - G4 - | F4 - D4 - B3 - . . |
             E3 - G3 - B3 - E4 - | F4 - D4 - A3 - . . | G4 - E4 - D4 - A3 - | E4! - - . . . . .""",
    xylo="5 4 3 4 5 4 3 .",
)

E = A | dict(
    fiddle="""B4 . B4 . E5 D5 B4 . | A4 B4 D5 . F5 - E5 . | D5 . D5 . G5 F5 D5 . | A4 B4 A4 F4 D4 . . . |
              B4 . B4 . E5 D5 B4 . | A4 B4 D5 . F5 - E5 . | F5 E5 D5 B4 F4 A4 B4 D5 | E5 . B4 . E5 . . .""",
    brass="""E3 - - . B3 - - . | A3 - - . F3 - - . | G3 - - . D4 - - . | D4 - - . A3 - - . | E3 - - . B3 - - . | A3 - - . F3 - - . | B3 - - . F3 - - . | E3 . B3 . E4! . . .""",
    xylo=". . 4 . . . 5 4",
    velocity=0.95,
)

LOOP = [A, B, A_CHASED, C, D, E]

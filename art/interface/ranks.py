"""Sprites that only the rankings show, such as medals, cups and flags. They have a page of their own."""
from draw import *

RANKS = {}


def sprite(name, width=96, height=96, slice=None, weight=1.0):
    RANKS[name] = Sprite(width, height, slice, weight)
    return RANKS[name]


# ---------------------------------------------------------------- the bands of the ranking, from champion down

CROWN = path(rounded_polygon([(14, 74), (6, 24), (30, 44), (48, 12), (66, 44), (90, 24), (82, 74)], 5))
SHIELD = path("M48 8L82 18V46Q82 72 48 86Q14 72 14 46V18Z")


def wings(s, tone):
    wing = "M34 22H4Q4 36 9 38Q7 52 14 54Q16 68 36 68Z"
    s.enamel(path(wing) + path(wing, transform="translate(96 0) scale(-1 1)"), tone, lip=3, ink=6)


def champion(s):
    s.enamel(CROWN, "gold", box(0, 62, 96, 20, fill="#E98F10") + disc(26, 54, 4, fill=CREAM) + disc(70, 54, 4, fill=CREAM))
    s.enamel(path(rounded_polygon([(48, 36), (60, 51), (48, 66), (36, 51)], 3)), "danger", lip=2, ink=5)


def diamond(s):
    facets = path("M32 38H64L48 86Z", fill="#7CC7F5") + path("M6 38L26 12L32 38ZM90 38L70 12L64 38Z", fill="#7CC7F5") \
        + path("M26 12H48L32 38ZM70 12H48L64 38Z", fill="#B9E6FF") + path("M48 12L64 38H32Z", fill="#fff")
    s.enamel(path(rounded_polygon([(26, 12), (70, 12), (90, 38), (48, 86), (6, 38)], 5)), "video", facets)


def shield(tone, rim, stars, winged=False):
    def draw(s):
        if winged:
            wings(s, "plain")
        positions = {1: [(48, 44, 17)], 2: [(37, 43, 11), (59, 43, 11)], 3: [(48, 33, 11), (37, 52, 11), (59, 52, 11)]}[stars]
        face = group(SHIELD, fill=rim, transform="translate(10.5 10) scale(.78)")
        s.enamel(SHIELD, tone, face + "".join(path(star(x, y, r, r / 2, 5, 2), fill=CREAM) for x, y, r in positions))
    return draw


def newcomer(s):
    s.enamel(disc(48, 46, 34), "lilac", box(28, 33, 40, 28, 5, fill=CREAM) + line("M30 36L48 50L66 36", 4, TONES["lilac"][2]))


BANDS = ((champion, "coral"), (diamond, "video"), (shield("gold", "#E98F10", 3, True), "gold"), (shield("steel", "#7F88AC", 2), "steel"),
         (shield("wood", "#8A4E2E", 1), "wood"), (newcomer, "lilac"))
for level, (medal, tone) in enumerate(BANDS, 1):
    medal(sprite(f"rank_iocn_honor{level}"))
    medal(sprite(f"rank_iocn_honor{level}_large", weight=.6))
    sprite(f"rank_bg_honor{level}", 64, 64, (24, 24, 30, 24)).enamel(box(4, 4, 56, 51, 17), tone, lip=5, ink=6, gloss=24)

# white, so that the game can tint them in a band's colour
sprite("band_row", 8, 8, (1, 1, 1, 1)).add(box(0, 0, 8, 8, fill="#fff"))
sprite("band_end", 56, 32, (4, 24, 24, 24)).add(path("M0 0H56V10Q56 32 34 32H22Q0 32 0 10Z", fill="#fff"))
# the player's own row, in a colour that no band has
sprite("row_own", 80, 76, (30, 32, 36, 32)).enamel(box(4, 4, 72, 62, 22), "teal", box(0, 0, 80, 80, fill="#86E8D5"), lip=6, ink=7, gloss=30)
sprite("tip", 64, 64, (28, 28, 28, 28)).add(box(0, 0, 64, 64, 24, fill=INK), box(4, 4, 56, 56, 20, fill=TONES["plum"][1]))
sprite("tip_point", 24, 36).add(path(rounded_polygon([(0, 0), (24, 18), (0, 36)], 3), fill=INK))


# ---------------------------------------------------------------- small signs

sprite("crown", weight=1.3).enamel(CROWN, "gold", disc(48, 54, 8, fill=TONES["magenta"][1]))
sprite("pencil").enamel(path(rounded_polygon([(10, 82), (16, 58), (66, 8), (86, 28), (34, 78)], 4)), "buy",
                        path("M0 96L12 52L42 80Z", fill=CREAM) + disc(10, 82, 11, fill=INK) + path("M52 14L80 42L100 20L70 -4Z", fill=TONES["coral"][1]))
for metal, tone in (("Gold", "gold"), ("Silver", "steel"), ("Copper", "wood")):
    sprite(f"AX_cup_{metal}") \
        .enamel(path("M26 16H12Q8 16 8 22Q8 44 32 48V38Q20 36 19 26H26ZM70 16H84Q88 16 88 22Q88 44 64 48V38Q76 36 77 26H70Z"), tone) \
        .enamel(path("M42 52H54V66H66Q72 66 72 72V82H24V72Q24 66 30 66H42Z"), "plum") \
        .enamel(path("M22 8H74V28Q74 58 48 60Q22 58 22 28Z"), tone, path(star(48, 32, 15, 7, 5, 3), fill=CREAM))


# ---------------------------------------------------------------- flags, 48 x 36, named after the country's code

RED, BLUE, YELLOW, GREEN, WHITE = "#E5383B", "#23479E", "#FFD23F", "#1F9D4D", "#fff"


def stripes(*colours, upright=False):
    step = (48 if upright else 36) / len(colours)
    return "".join(box(i * step, 0, 48, 36, fill=colour) if upright else box(0, i * step, 48, 36, fill=colour) for i, colour in enumerate(colours))


def flag_star(x, y, r, colour):
    return path(star(x, y, r, r * .42, 5, .1), fill=colour)


SALTIRE, CROSS = "M0 0L48 36M48 0L0 36", "M24 0V36M0 18H48"
FLAGS = {
    "GB@2x": stripes(BLUE) + line(SALTIRE, 7, WHITE) + line(SALTIRE, 2.5, RED) + line(CROSS, 11, WHITE) + line(CROSS, 6, RED),
    "US@2x": stripes(*[RED, WHITE] * 4, RED) + box(0, 0, 23, 20, fill=BLUE) + "".join(disc(x, y, 1.2, fill=WHITE) for x in (7, 13, 19) for y in (7, 12, 17)),
    "DE@2x": stripes("#222", RED, YELLOW),
    "FR@2x": stripes(BLUE, WHITE, RED, upright=True),
    "ES@2x": stripes(RED, YELLOW, YELLOW, RED) + box(12, 14, 6, 8, 2, fill=RED),
    "BR@2x": stripes(GREEN) + path("M24 5L43 18L24 31L5 18Z", fill=YELLOW) + disc(24, 18, 7, fill=BLUE) + line("M18 16Q25 15 30 20", 1.5, WHITE),
    "PT@2x": stripes(GREEN, GREEN, RED, RED, RED, upright=True) + disc(19, 18, 7, fill=YELLOW) + box(16, 14, 6, 8, 2, fill=WHITE, stroke=RED, stroke_width=1.5),
    "JP@2x": stripes(WHITE) + disc(24, 18, 9, fill=RED),
    "CN@2x": stripes(RED) + flag_star(12, 13, 6.5, YELLOW) + "".join(flag_star(x, y, 2, YELLOW) for x, y in ((20, 7), (24, 11), (24, 16), (20, 20))),
    "TW@2x": stripes(RED) + box(0, 0, 25, 20, fill=BLUE) + path(star(14, 11.5, 7, 4, 12, .1), fill=WHITE),
    "RU@2x": stripes(WHITE, BLUE, RED),
    "TR@2x": stripes(RED) + disc(19, 18, 9, fill=WHITE) + disc(21.5, 18, 7.2, fill=RED) + flag_star(30, 18, 4.5, WHITE),
    "ID@2x": stripes(RED, WHITE),
    "flag_none": stripes(TONES["lilac"][0]) + group(disc(24, 18, 10), tag("ellipse", cx=24, cy=18, rx=4, ry=10), path("M14 18H34"),
                                                    fill="none", stroke=TONES["lilac"][2], stroke_width=2),
}
for name, cloth in FLAGS.items():
    flag = sprite(name, 48, 36).add(group(cloth, clip_path="url(#cloth)"), box(2, 2, 44, 32, 6, fill="none", stroke=INK, stroke_width=3))
    flag.defs.append(tag("clipPath", id="cloth", inner=box(2, 2, 44, 32, 6)))

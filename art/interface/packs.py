"""The pictures of the packs in the shop, on a page of their own. Packs that fill a popup have a large version, too."""
from draw import *
from icons import coin, key

PACKS = {}


def pack(name, large=False):
    def register(draw):
        for suffix, weight in (("", 1), ("_large", .6)) if large else (("", 1),):
            PACKS[name + suffix] = Sprite(weight=weight)
            draw(PACKS[name + suffix])
    return register


def carton(s, tone, art="", ribbon=CREAM, top=44):
    """A parcel with a lid. Unless its front has `art`, the ribbon runs down to the bottom."""
    band = box(41, 0, 14, 96, fill=ribbon)
    s.enamel(box(15, top + 10, 66, 74 - top, 7), tone, (art or band) + box(0, top + 10, 96, 8, fill=INK, fill_opacity=.25), lip=4)
    s.enamel(box(9, top, 78, 14, 6), tone, band, lip=3)


def bow(s, tone, y=44):
    s.enamel(path("M48 28Q20 31 20 16Q22 4 35 8Q44 11 48 22Q52 11 61 8Q74 4 76 16Q76 31 48 28Z", transform=f"translate(0 {y - 28})"), tone,
             disc(32, y - 10, 4.5, fill=TONES[tone][2]) + disc(64, y - 10, 4.5, fill=TONES[tone][2]), lip=2, ink=7)


def spark(x, y, r, colour="#FFE885"):
    return path(star(x, y, r, r * .4, 4, 1), fill=colour)


@pack("pack_quiet", large=True)
def _(s):
    s.enamel(path("M10 14H34V21L22 33H34V41H10V34L22 22H10Z", transform="rotate(-10 22 28)"), "plain", lip=2, ink=6)
    coin(s, 50, 34, 15)
    coin(s, 69, 29, 17)
    carton(s, "video", path(rounded_polygon([(41, 64), (58, 72), (41, 80)], 2), fill=CREAM) + line("M36 82L60 63", 4.5, TONES["danger"][1]))


@pack("pack_moon")
def _(s):
    s.enamel(path("M52 5A24 24 0 1 0 72 38A19 19 0 0 1 52 5Z"), "gold", lip=2, ink=7)
    s.enamel(path(star(76, 16, 11, 5.5, 5, 2)), "plain", lip=1, ink=6)
    carton(s, "plum", spark(30, 72, 8) + spark(49, 75, 5) + spark(67, 71, 7), "#FFC21F")


@pack("pack_treasure")
def _(s):
    s.enamel(box(27, 6, 6, 44, 3), "wood", lip=0, ink=6)
    s.enamel(path("M32 8Q46 2 58 9T84 9V34Q70 40 58 34T32 33Z"), "plum",
             line("M48 15L68 29M68 15L48 29", 5, CREAM), lip=2, ink=6)
    carton(s, "wood", disc(48, 69, 5.5, fill=INK) + path("M45 70H51L53 80H43Z", fill=INK) + box(21, 0, 8, 96, fill="#FFC21F") + box(67, 0, 8, 96, fill="#FFC21F"), "#FFC21F")


@pack("pack_keys", large=True)
def _(s):
    for x, y, angle in (21, 36, -34), (75, 36, 34), (35, 30, -14), (61, 30, 14):
        key(s, x, y, .55, angle)
    carton(s, "lilac", ribbon="#F32FA5", top=48)


@pack("pack_lantern", large=True)
def _(s):
    for x, y, r, tone in (20, 34, 14, "gold"), (77, 38, 13, "teal"), (48, 48, 27, "coral"):
        s.enamel(box(x - 2, 5, 4, y, 2), "wood", lip=0, ink=4)
        s.enamel(box(x - r * .14, y + r, r * .28, r * .5, 2), "gold", lip=0, ink=5)
        s.enamel(box(x - r * .45, y - r * 1.08, r * .9, r * 2.16, 3), "plum", lip=0, ink=5)
        s.enamel(tag("ellipse", cx=x, cy=y, rx=r, ry=r * .88), tone, disc(x, y, r * .48, fill="#FFE885", fill_opacity=.75) + "".join(
            tag("ellipse", cx=x, cy=y, rx=r * k, ry=r * .9, fill="none", stroke=TONES[tone][2], stroke_width=1.6) for k in (.3, .68)), lip=2, ink=6)


@pack("pack_carpet")
def _(s):
    bow(s, "gold", 26)
    carton(s, "teal", ribbon="#FFC21F", top=26)
    s.enamel(path("M5 66Q26 56 48 66T91 64V80Q70 92 48 82T5 82Z"), "coral",
             "".join(path(star(x, y, 6.5, 4.5, 4, 1), fill="#FFE885") for x, y in ((18, 71), (38, 71), (58, 77), (78, 77))), lip=3, ink=7)


@pack("pack_globe")
def _(s):
    s.enamel(disc(48, 34, 27), "video", path("M26 18Q40 8 46 18T40 32T34 46Q22 40 26 18ZM56 24Q64 14 74 24Q80 40 64 44Q54 36 56 24Z", fill="#9BE35A"), lip=0, ink=7)
    carton(s, "coral", top=50)


@pack("menu_novice_pack", large=True)
def _(s):
    key(s, 66, 32, .55, 24)
    coin(s, 28, 37, 15)
    coin(s, 46, 31, 16)
    carton(s, "go", top=46)


@pack("menu_master_pack", large=True)
def _(s):
    s.enamel(path(rounded_polygon([(24, 44), (17, 12), (35, 25), (48, 4), (61, 25), (79, 12), (72, 44)], 3)), "gold",
             disc(48, 30, 5, fill="#F32FA5") + disc(32, 34, 3, fill=CREAM) + disc(64, 34, 3, fill=CREAM), lip=0, ink=7)
    carton(s, "danger", ribbon="#FFC21F", top=42)


@pack("pack_starter")
def _(s):
    bow(s, "coral", 30)
    carton(s, "gold", line("M29 59L41 73M41 59L29 73M52 60Q54 53 61 54Q70 58 62 66L53 75H68", 5.5, INK), "#F4593F", 30)

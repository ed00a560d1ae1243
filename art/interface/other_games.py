"""Made-up games that the stand-ins advertise: a cover and an icon for each. player_pictures.py writes them."""
from draw import CREAM, INK, TONES, Sprite, box, disc, group, line, path, rounded_polygon, star, tag

GAMES = {}


def game(title, above, below):
    """Adds a game. `above` and `below` are the colours of its sky. The function draws scene and hero, each 96 x 96."""
    def register(draw):
        GAMES[draw.__name__] = title, above, below, draw
    return register


def oval(x, y, rx, ry, **values):
    return tag("ellipse", cx=x, cy=y, rx=rx, ry=ry, **values)


def piece(s, shape, tone, art=""):
    s.enamel(shape, tone, art, lip=1.5, ink=3)


def face(x, y, apart=7):
    eyes = "".join(oval(x + side, y, 2.2, 2.9, fill=INK) + disc(x + side + .7, y - 1, .8, fill="#fff") for side in (-apart, apart))
    cheeks = "".join(oval(x + side * 1.7, y + 5, 3.2, 2, fill=TONES["coral"][1], fill_opacity=.5) for side in (-apart, apart))
    return eyes + cheeks + line(f"M{x - 4} {y + 5}Q{x} {y + 10} {x + 4} {y + 5}", 1.8)


@game("Teapot Regatta", "#7CC7F5", "#FFF3DC")
def teapot(scenery, hero):
    scenery.add(disc(80, 38, 11, fill=TONES["gold"][0]), oval(14, 38, 13, 4, fill="#fff"), oval(20, 34, 7, 4, fill="#fff"),
                path("M0 72" + "q8-7 16 0" * 6 + "V96H0Z", fill=TONES["teal"][0]), path("M-8 86" + "q8-7 16 0" * 7 + "V96H0Z", fill=TONES["teal"][1]))
    piece(hero, box(46, 8, 3.5, 36, 1.5), "wood")
    piece(hero, path(rounded_polygon([(52, 9), (80, 34), (52, 34)], 3)), "plain", line("M52 21H70M52 30H80", 4, TONES["coral"][1]))
    piece(hero, path("M26 50Q6 46 7 61Q9 76 28 76V69Q15 69 14 60Q14 54 25 57Z") + path("M68 60Q78 60 80 46L92 44Q88 74 66 76Z"), "danger")
    piece(hero, oval(48, 64, 27, 23), "coral", face(48, 62, 8) + box(0, 78, 96, 4, fill=CREAM))
    piece(hero, oval(48, 43, 14, 4.5), "gold")


@game("Moon Muffins", "#38193F", "#8E5496")
def muffin(scenery, hero):
    scenery.add(*(path(star(x, y, r, r / 2.2, 4, .6), fill=TONES["gold"][0]) for x, y, r in ((10, 34, 4), (86, 32, 3), (18, 58, 2.5), (84, 60, 4.5), (72, 27, 2))),
                disc(48, 150, 70, fill=TONES["steel"][0]), oval(20, 92, 7, 2.5, fill=TONES["steel"][1]), oval(72, 90, 5, 2, fill=TONES["steel"][1]))
    piece(hero, path("M36 72Q34 86 48 94Q62 86 60 72Z"), "gold", path("M42 72Q42 82 48 86Q54 82 54 72Z", fill=CREAM))
    piece(hero, path(rounded_polygon([(24, 46), (72, 46), (65, 77), (31, 77)], 4)), "teal", face(48, 62))
    piece(hero, disc(29, 42, 11) + disc(67, 42, 11) + oval(48, 36, 22, 17), "magenta",
          line("M34 33l3-2M47 27l3 1M59 34l2 3M43 41l3-2M27 44l2 2M66 44l3-1M54 45l2 1", 2, CREAM))
    piece(hero, disc(48, 15, 6.5), "danger")


@game("Sock Safari", "#FFB91F", "#FFF3DC")
def sock(scenery, hero):
    scenery.add(disc(20, 62, 15, fill=TONES["coral"][0]), oval(14, 96, 50, 20, fill=TONES["go"][0]), oval(84, 98, 52, 20, fill=TONES["go"][1]),
                line("M84 80V54", 3, TONES["wood"][2]), oval(84, 52, 15, 5, fill=TONES["go"][2]))
    stripes = "".join(box(0, y, 96, 4.5, fill=INK) for y in (55, 64)) + line("M44 72L48 90M34 72L36 92", 4.5) + disc(19, 82, 10, fill=TONES["coral"][1])
    piece(hero, path("M36 24H70V70Q70 80 58 84L30 90Q16 92 15 80Q15 72 25 69L36 65Z"), "plain", stripes + face(53, 40))
    piece(hero, path("M33 24Q33 5 53 5Q73 5 73 24Z") + oval(53, 25, 28, 5), "wood", box(33, 17, 40, 4, fill=TONES["go"][2]))


def pictures():
    """Yields the pictures as (name, width in pixels, sprite)."""
    for name, (title, above, below, draw) in GAMES.items():
        scenery, hero = Sprite(), Sprite()
        draw(scenery, hero)
        sky = f'<linearGradient id="sky" x2="0" y2="1"><stop stop-color="{above}"/><stop offset="1" stop-color="{below}"/></linearGradient>'
        words = dict(x=48, y=17, font_family="Open Sans", font_weight=800, font_size=10.5, text_anchor="middle", inner=title)
        cover, icon = Sprite(), Sprite()
        cover.defs += [sky, tag("clipPath", id="corners", inner=box(0, 0, 96, 96, 4))]
        cover.add(group(box(0, 0, 96, 96, fill="url(#sky)"), *scenery.parts, clip_path="url(#corners)"),
                  group(hero.svg(), transform="translate(48 57) rotate(-7) scale(.72) translate(-48 -48)"),
                  tag("text", fill=INK, stroke=INK, stroke_width=2.8, stroke_linejoin="round", **words), tag("text", fill="#fff", **words))
        icon.defs.append(sky)
        icon.add(box(3, 3, 90, 90, 22, fill="url(#sky)", stroke=INK, stroke_width=5), group(hero.svg(), transform="translate(48 48) scale(.8) translate(-48 -48)"))
        yield f"{name}_cover", 512, cover
        yield f"{name}_icon", 160, icon

"""Builds figures from records: a skeleton, flesh and clothes around it, a head, and a load on the back."""
from dataclasses import dataclass, field

from mathutils import Vector

import animals
import hats
import heads
import inside_out
import loads
import loads_food
import loads_music
import loads_tools
import loads_travel
import palette
import skeleton
from heads import NECK, eyes_closed, eyes_open, face, press, tie
from shape import around, ball, build, lathe, loft, ring, total, tube

HAIR = heads.HAIR | hats.HAIR | animals.HAIR
HATS = heads.HATS | hats.HATS
EXTRAS = heads.EXTRAS | hats.EXTRAS
PACKS = loads.PACKS | loads_food.PACKS | loads_music.PACKS | loads_tools.PACKS | loads_travel.PACKS

SEEN_FROM_WITHIN = ("brim", "long", "butterfly_net", "lily")  # a veil, hair, a net, a leaf: their insides show

TRUNK = skeleton.chain("hips", "spine", "chest")


@dataclass
class Record:
    """Everything that differs from figure to figure. Colours are names from the palette."""
    name: str
    size: float = 1.0                  # scale of the whole figure
    girth: float = 1.0                 # 0.85 slim to 1.5 round
    skin: str = "honey"
    iris: str = "amber"
    eyes: dict = field(default_factory=dict)           # settings of heads.eyes_open
    face: dict = field(default_factory=dict)           # settings of heads.face
    hair: tuple = ("none", "cocoa")                    # a name of HAIR and its colours; the first also paints the brows
    hat: tuple = ("none",)                             # a name of HATS and its colours
    extras: tuple = ()                                 # names of EXTRAS with their colours
    top: str = "teal"                  # jacket, shirt or dress
    cut: str = "plain"                 # plain; bib, coloured as `legs`; striped, checked, apron, vest, coloured as `trim`
    trim: str = "cream"                # hem and cuffs
    hem: float = 3.9                   # height at which the top ends; below 3 it is a skirt
    sleeve: float = .9                 # share of the arm that is covered
    buttons: str = ""
    scarf: str = ""
    legs: str = "navy"
    trouser: float = .9                # share of the leg that is covered
    socks: str = "cream"
    shoes: tuple = ("raspberry", "cream")
    packs: tuple = ()                  # the loads: names of PACKS with their colours


# ---------------------------------------------------------------- clothes

def follow(point):
    """Returns the bone weights of a point on the trunk. Below the hips, it also follows the nearer leg."""
    weights = TRUNK(point)
    if point.z < 3.7:
        thigh, left = min(.75, (3.7 - point.z) * .3), min(max(point.x / 2 + .5, 0), 1)
        shin = min(max((2.9 - point.z) * .45, 0), .6) * min(max(point.y / 1.2, 0), 1)
        weights = {bone: weight * (1 - thigh) * (1 - shin) for bone, weight in weights.items()}
        for side, share in (("L", left), ("R", 1 - left)):
            weights |= {f"thigh.{side}": thigh * (1 - shin) * share, f"shin.{side}": shin * share}
    return weights


def top(r):
    """A bell: narrow at the shoulders, wide at the hem, with a band of trim."""
    g, belly, flare = r.girth, 1 + (r.girth - 1) * 1.3, max(0, 3.9 - r.hem) * .42
    hem = max(1.72 * g, 1.5 * belly) + flare
    profile = [(hem - .35, r.hem + .25, r.trim), (hem, r.hem, r.trim), (hem + .03, r.hem + .42, r.trim),
               (hem - .06, r.hem + .44, r.top), (1.62 * belly + flare * .4, 4.9, r.top), (1.56 * belly, 5.8, r.top),
               (1.52 * g, 6.9, r.top), (.7 * (g + 1), 7.75, r.top), (1.05, 8.35, r.top), (.8, 8.7, r.top)]

    def colour(row, side):
        if r.cut == "striped" and row > 3 and row % 2:
            return r.trim
        if r.cut == "checked" and row > 3 and (row + side) % 2:
            return r.trim
        if r.cut == "apron" and 3 <= row < 7 and 8 <= side <= 12 or r.cut == "vest" and 3 <= row and 9 <= side <= 11:
            return r.trim
        if r.cut == "bib" and (row < 5 or row < 7 and side in (9, 10, 11) or side in (1, 5, 9, 11)):
            return r.legs
        return profile[row][2]

    def depth(y, z):
        return y * .84 - (max(0, belly - 1) * .5 if 4 < z < 6.5 else 0)
    cloth = loft([[(x, depth(y, z), z) for x, y in ring(wide, wide, 14, 2.3)] for wide, z, _ in profile], colour, (False, True))
    seat = lathe([(0, 3.5), (1.0 * g, 3.6), (1.38 * g, 4.1), (1.36 * g, 5)], r.legs, 12, 2.3, .84, (False, False))
    parts = [cloth.shade(.1, .85), seat.shade(.1, .5)]
    if r.buttons:
        parts += [ball(.42, r.buttons, 7, 4).move(0, depth(-wide, z), z) for wide, z, _ in profile[4:7]]
    return total(parts).along(follow)


def around_belly(r):
    """Returns a function that fits things worn over the top to this figure. They are made for a girth of 1."""
    belly = 1 + (r.girth - 1) * 1.3
    shares = ((4.9, belly), (5.8, belly), (6.9, r.girth), (7.75, (r.girth + 1) / 2), (8.35, 1))

    def out(p):
        share = next((a + (b - a) * max(p.z - low, 0) / (high - low) for (low, a), (high, b) in zip(shares, shares[1:]) if p.z < high), 1)
        share = 1 + (share - 1) * .88                           # straps are already outside the cloth
        return p.x * share, p.y * share - max(belly - 1, 0) * .5 * min(max(6.9 - p.z, 0) / 1.1, 1) * (p.y < 0), p.z
    return out


def covered(length, cloth, trim, widths, bare, bare_width):
    """Returns stops along a limb: (share of its length, radius, colour from there on). A sleeve or trouser leg covers
    it up to the share `length`, and ends in a cuff."""
    def wide(share):
        return widths[0] + (widths[1] - widths[0]) * share
    cuff = wide(length) + .09
    return [(share, wide(share), cloth) for share in (0, .15, .35, .5, .65, .8) if share < length - .14] \
        + [(length - .12, wide(length), cloth), (length - .11, cuff, trim), (length, cuff, trim), (length, bare_width, bare)] \
        + [(share, bare_width, bare) for share in (.5, .65, .8) if share > length + .08] + [(1, bare_width, bare)]


def limb(stops, bones, side):
    """A tube along bones, with the stops that `covered` returns."""
    joints = [skeleton.start(bone) for bone in bones]

    def at(share):
        place = min(max(share, 0), .9999) * (len(joints) - 1)
        return joints[int(place)].lerp(joints[int(place) + 1], place % 1)
    return tube([at(share) for share, _, _ in stops], [radius for _, radius, _ in stops], lambda row, _: stops[row][2], 10, side=side)


def hand(skin):
    """A hand that hangs down, with three fingers and a thumb."""
    palm = ball((.74, 1.12, 1.16), skin, 10, 7, 2.4).move(z=-.42)
    fingers = total(tube([(0, y, -.6), (-.02, y * 1.12, -1.1), (-.12, y * 1.15, -1.44)], [.24, .245, .12], skin, 6) for y in (-.34, 0, .34))
    thumb = tube([(0, -.3, -.1), (-.04, -.74, -.42), (-.1, -.86, -.78)], [.24, .24, .12], skin, 6)
    return (palm + fingers + thumb).shade(.35, .8)


def arm(r):
    bones, g = ("arm.L", "forearm.L", "hand.L"), (r.girth + 1) / 2
    sleeve = limb(covered(r.sleeve, r.top, r.trim, (.66 * g, .60), r.skin, .42), bones, (0, 1, 0)).shade(.2, .8)
    return (sleeve + hand(r.skin).turn(y=-45).move(*skeleton.start("hand.L"))).along(skeleton.chain(*bones, soft=.7))


def leg(r):
    bones = ("thigh.L", "shin.L", "foot.L")
    stops = covered(r.trouser, r.legs, r.legs, (.80 * r.girth ** .4, .72 * r.girth ** .3), r.skin, .46)
    stops = [(share, radius, r.socks if colour == r.skin and share >= .64 else colour) for share, radius, colour in stops]
    return limb(stops, bones, (1, 0, 0)).shade(.1, .8).along(skeleton.chain(*bones, soft=.8))


def shoe(upper, sole):
    """A shoe like a bun on a biscuit. The sole is what players see flash at every step."""
    def level(z, grow):
        return [(x if y < 0 else x * .86, y - .45, z) for x, y in ring(.74 * grow, 1.28 * grow, 14, 2.5)]
    biscuit = loft([level(0, .92), level(.08, 1.04), level(.36, 1.06), level(.44, .98)], sole).shade(.4, .8)
    bun = ball((1.42, 2.42, 1.9), upper, 12, 8, 2.3).change(lambda p: (p.x, p.y - .45, max(p.z, 0) * (1 if p.y > -.2 else .78) + .4))
    collar = lathe([(.56, .8), (.66, 1.0), (.64, 1.3), (.46, 1.34)], upper, 10).shade(.5, .9).move(y=.12)
    return (biscuit + bun.shade(.25, .75) + collar).move(x=skeleton.start("foot.L").x + .04).on("foot.L")


def scarf(colour):
    """A scarf around the neck, with an end that flies behind."""
    neck = tube([(1.25 * x, 1.1 * y, 8.55 + .12 * x) for x, y in ring(1, 1, 12)] + [(1.25, 0, 8.67)], .42, colour, 8).on("chest")
    path = around(skeleton.start("trail1"), (0, -.2, .3), (0, .2, 0)) + [skeleton.end(f"trail{i}") for i in (1, 2, 3)] \
        + around(skeleton.end("trail3"), (.1, .1, -1.6))
    end = tube(path, [.6, .8, .9, 1.0, 1.1, 1.2], colour, 8, .2).along(skeleton.chain("trail1", "trail2", "trail3")).move(x=1.3)
    return neck.shade(.3, .8) + end.shade(.35, .75)


# ---------------------------------------------------------------- the whole

def check_colours(what, colours):
    for colour in colours:
        if colour and colour not in palette.COLOURS:
            raise ValueError(f"{what} has the colour '{colour}', which the palette lacks")


def made(kind, table, choice):
    """Returns the part that a record names, in its colours."""
    name, *colours = choice
    if name not in table:
        raise ValueError(f"there is no {kind} '{name}'")
    check_colours(f"{kind} '{name}'", colours)
    part = table[name](*colours)
    if name not in SEEN_FROM_WITHIN:
        inside_out.check(f"{kind} '{name}'", part)
    return part


def head(r):
    hair, hat = made("hair", HAIR, r.hair), made("hat", HATS, r.hat)
    if r.hat[0] == "headband":
        hair = tie(hair)
    elif r.hat[0] not in ("none", "wreath", "earmuffs"):
        hair = press(hair, hat, soft=r.hat[0] == "aviator")
    parts = [face(r.skin, r.hair[1], **r.face), hair, hat]
    whole = total(parts + [made("extra", EXTRAS, extra) for extra in r.extras]).move(z=NECK)
    whole.bones = [bones or {"head": 1} for bones in whole.bones]          # loose hair has bones of its own
    return whole


def strapped(r, load):
    """Fits the straps of a load to the figure, and lets them bend with its belly. A load's straps are its parts that
    are bound to the chest alone."""
    fit, straps = around_belly(r), [bones == {"chest": 1} for bones in load.bones]
    load.points = [Vector(fit(p)) if strap else p for p, strap in zip(load.points, straps)]
    load.bones = [TRUNK(p) if strap else bones for p, bones, strap in zip(load.points, load.bones, straps)]
    return load


def body(r):
    check_colours("the figure", (r.skin, r.iris, r.top, r.trim, r.buttons, r.scarf, r.legs, r.socks, *r.shoes))
    parts = [top(r), arm(r).both_sides(), leg(r).both_sides(), shoe(*r.shoes).both_sides(), head(r)]
    if r.scarf:
        parts.append(scarf(r.scarf))
    return total(parts + [strapped(r, made("pack", PACKS, pack)) for pack in r.packs])


def figure(record, material):
    """Returns the skeleton, with the meshes `body`, `eyes` and `eyes_closed` bound to it."""
    bones = skeleton.create(record.name)
    skeleton.wear(bones, build("body", body(record), material, reach=2.2, stands=False))
    for name, part in (("eyes", eyes_open(record.iris, **record.eyes)), ("eyes_closed", eyes_closed())):
        thing = skeleton.wear(bones, build(name, part.move(z=NECK).on("head"), material, reach=0))
        thing.hide_render = name == "eyes_closed"
    bones.scale = (record.size,) * 3
    return bones

"""Builds figures: a skeleton, flesh and clothes around it, a head, and a backpack."""
from dataclasses import dataclass, field

from mathutils import Vector

import animals
import backpacks
import backpacks_food
import backpacks_music
import backpacks_tools
import backpacks_travel
import hats
import heads
import inside_out
import palette
import skeleton
import z_fighting
from heads import NECK, eyes_closed, eyes_open, face, flatten_under_hat, narrow_under_band
from shape import ball, build, lathe, loft, merge, offsets_from, ring, tube

HAIR = heads.HAIR | hats.HAIR | animals.HAIR
HATS = heads.HATS | hats.HATS
EXTRAS = heads.EXTRAS | hats.EXTRAS
PACKS = backpacks.PACKS | backpacks_food.PACKS | backpacks_music.PACKS | backpacks_tools.PACKS | backpacks_travel.PACKS

SEEN_FROM_WITHIN = ("brim", "long", "butterfly_net", "lily")  # a veil, hair, a net, a leaf: their insides show

TRUNK = skeleton.weights_along("hips", "spine", "chest")


@dataclass
class Character:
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
    sleeve: float = .9                 # fraction of the arm that is covered
    buttons: str = ""
    scarf: str = ""
    legs: str = "navy"
    trouser: float = .9                # fraction of the leg that is covered
    socks: str = "cream"
    shoes: tuple = ("raspberry", "cream")
    packs: tuple = ()                  # the backpacks: names of PACKS with their colours


# ---------------------------------------------------------------- clothes

def trunk_weights(point):
    """Returns the bone weights of a point on the trunk. Below the hips, it also follows the nearer leg."""
    weights = TRUNK(point)
    if point.z < 3.7:
        thigh, left = min(.75, (3.7 - point.z) * .3), min(max(point.x / 2 + .5, 0), 1)
        shin = min(max((2.9 - point.z) * .45, 0), .6) * min(max(point.y / 1.2, 0), 1)
        weights = {bone: weight * (1 - thigh) * (1 - shin) for bone, weight in weights.items()}
        for side, fraction in (("L", left), ("R", 1 - left)):
            weights |= {f"thigh.{side}": thigh * (1 - shin) * fraction, f"shin.{side}": shin * fraction}
    return weights


def top(character):
    """A bell: narrow at the shoulders, wide at the hem, with a band of trim."""
    g, belly, flare = character.girth, 1 + (character.girth - 1) * 1.3, max(0, 3.9 - character.hem) * .42
    hem = max(1.72 * g, 1.5 * belly) + flare
    profile = [(hem - .35, character.hem + .25, character.trim), (hem, character.hem, character.trim), (hem + .03, character.hem + .42, character.trim),
               (hem - .06, character.hem + .44, character.top), (1.62 * belly + flare * .4, 4.9, character.top), (1.56 * belly, 5.8, character.top),
               (1.52 * g, 6.9, character.top), (.7 * (g + 1), 7.75, character.top), (1.05, 8.35, character.top), (.8, 8.7, character.top)]

    def colour(row, side):
        if character.cut == "striped" and row > 3 and row % 2:
            return character.trim
        if character.cut == "checked" and row > 3 and (row + side) % 2:
            return character.trim
        if character.cut == "apron" and 3 <= row < 7 and 8 <= side <= 12 or character.cut == "vest" and 3 <= row and 9 <= side <= 11:
            return character.trim
        if character.cut == "bib" and (row < 5 or row < 7 and side in (9, 10, 11) or side in (1, 5, 9, 11)):
            return character.legs
        return profile[row][2]

    def depth(y, z):
        return y * .84 - (max(0, belly - 1) * .5 if 4 < z < 6.5 else 0)
    cloth = loft([[(x, depth(y, z), z) for x, y in ring(width, width, 14, 2.3)] for width, z, _ in profile], colour, (False, True))
    seat = lathe([(0, 3.5), (1.0 * g, 3.6), (1.38 * g, 4.1), (1.36 * g, 5)], character.legs, 12, 2.3, .84, (False, False))
    parts = [cloth.shade(.1, .85), seat.shade(.1, .5)]
    if character.buttons:
        parts += [ball(.42, character.buttons, 7, 4).move(0, depth(-width, z), z) for width, z, _ in profile[4:7]]
    return merge(parts).set_weights(trunk_weights)


def belly_fit(character):
    """Returns a function that fits things worn over the top to this figure's belly. They are made for a girth of 1."""
    belly = 1 + (character.girth - 1) * 1.3
    shares = ((4.9, belly), (5.8, belly), (6.9, character.girth), (7.75, (character.girth + 1) / 2), (8.35, 1))

    def out(p):
        fraction = next((a + (b - a) * max(p.z - low, 0) / (high - low) for (low, a), (high, b) in zip(shares, shares[1:]) if p.z < high), 1)
        fraction = 1 + (fraction - 1) * .88                     # straps lie outside the cloth already, so they move less
        return p.x * fraction, p.y * fraction - max(belly - 1, 0) * .5 * min(max(6.9 - p.z, 0) / 1.1, 1) * (p.y < 0), p.z
    return out


def limb_stops(length, cloth, trim, widths, bare, bare_width):
    """Returns stops along a limb: (fraction of its length, radius, colour from there on). A sleeve or trouser leg
    covers it up to the fraction `length`, and ends in a cuff."""
    def width(fraction):
        return widths[0] + (widths[1] - widths[0]) * fraction
    cuff = width(length) + .09
    return [(fraction, width(fraction), cloth) for fraction in (0, .15, .35, .5, .65, .8) if fraction < length - .14] \
        + [(length - .12, width(length), cloth), (length - .11, cuff, trim), (length, cuff, trim), (length, bare_width, bare)] \
        + [(fraction, bare_width, bare) for fraction in (.5, .65, .8) if fraction > length + .08] + [(1, bare_width, bare)]


def limb(stops, bones, side):
    """A tube along bones, with the stops that `limb_stops` returns."""
    joints = [skeleton.start(bone) for bone in bones]

    def at(fraction):
        position = min(max(fraction, 0), .9999) * (len(joints) - 1)
        return joints[int(position)].lerp(joints[int(position) + 1], position % 1)
    return tube([at(fraction) for fraction, _, _ in stops], [radius for _, radius, _ in stops], lambda row, _: stops[row][2], 10, side=side)


def hand(skin):
    """A hand that hangs down, with three fingers and a thumb."""
    palm = ball((.74, 1.12, 1.16), skin, 10, 7, 2.4).move(z=-.42)
    fingers = merge(tube([(0, y, -.6), (-.02, y * 1.12, -1.1), (-.12, y * 1.15, -1.44)], [.24, .245, .12], skin, 6) for y in (-.34, 0, .34))
    thumb = tube([(0, -.3, -.1), (-.04, -.74, -.42), (-.1, -.86, -.78)], [.24, .24, .12], skin, 6)
    return (palm + fingers + thumb).shade(.35, .8)


def arm(character):
    bones, g = ("arm.L", "forearm.L", "hand.L"), (character.girth + 1) / 2
    sleeve = limb(limb_stops(character.sleeve, character.top, character.trim, (.66 * g, .60), character.skin, .42), bones, (0, 1, 0)).shade(.2, .8)
    return (sleeve + hand(character.skin).rotate(y=-45).move(*skeleton.start("hand.L"))).set_weights(skeleton.weights_along(*bones, blend=.7))


def leg(character):
    bones = ("thigh.L", "shin.L", "foot.L")
    stops = limb_stops(character.trouser, character.legs, character.legs, (.80 * character.girth ** .4, .72 * character.girth ** .3), character.skin, .46)
    stops = [(fraction, radius, character.socks if colour == character.skin and fraction >= .64 else colour) for fraction, radius, colour in stops]
    return limb(stops, bones, (1, 0, 0)).shade(.1, .8).set_weights(skeleton.weights_along(*bones, blend=.8))


def shoe(upper, sole):
    """A shoe like a bun on a biscuit. The sole is what players see flash at every step."""
    def level(z, grow):
        return [(x if y < 0 else x * .86, y - .45, z) for x, y in ring(.74 * grow, 1.28 * grow, 14, 2.5)]
    biscuit = loft([level(0, .92), level(.08, 1.04), level(.36, 1.06), level(.44, .98)], sole).shade(.4, .8)
    bun = ball((1.42, 2.42, 1.9), upper, 12, 8, 2.3).map_points(lambda p: (p.x, p.y - .45, max(p.z, 0) * (1 if p.y > -.2 else .78) + .4))
    collar = lathe([(.56, .8), (.66, 1.0), (.64, 1.3), (.46, 1.34)], upper, 10).shade(.5, .9).move(y=.12)
    return (biscuit + bun.shade(.25, .75) + collar).move(x=skeleton.start("foot.L").x + .04).bind_to("foot.L")


def scarf(colour):
    """A scarf around the neck, with an end that flies behind."""
    neck = tube([(1.25 * x, 1.1 * y, 8.55 + .12 * x) for x, y in ring(1, 1, 12)] + [(1.25, 0, 8.67)], .42, colour, 8).bind_to("chest")
    path = offsets_from(skeleton.start("trail1"), (0, -.2, .3), (0, .2, 0)) + [skeleton.end(f"trail{i}") for i in (1, 2, 3)] \
        + offsets_from(skeleton.end("trail3"), (.1, .1, -1.6))
    end = tube(path, [.6, .8, .9, 1.0, 1.1, 1.2], colour, 8, .2).set_weights(skeleton.weights_along("trail1", "trail2", "trail3")).move(x=1.3)
    return neck.shade(.3, .8) + end.shade(.35, .75)


# ---------------------------------------------------------------- the whole

def check_colours(what, colours):
    for colour in colours:
        if colour and colour not in palette.COLOURS:
            raise ValueError(f"{what} has the colour '{colour}', which the palette lacks")


def make_part(kind, table, choice):
    """Returns the part that a character has chosen from a table, in its colours."""
    name, *colours = choice
    if name not in table:
        raise ValueError(f"there is no {kind} '{name}'")
    check_colours(f"{kind} '{name}'", colours)
    part = table[name](*colours)
    if name not in SEEN_FROM_WITHIN:
        inside_out.check(f"{kind} '{name}'", part)
    return part


def head(character):
    hair, hat = make_part("hair", HAIR, character.hair), make_part("hat", HATS, character.hat)
    if character.hat[0] == "headband":
        hair = narrow_under_band(hair)
    elif character.hat[0] not in ("none", "wreath", "earmuffs"):
        hair = flatten_under_hat(hair, hat, soft=character.hat[0] == "aviator")
    parts = [face(character.skin, character.hair[1], **character.face), hair, hat]
    whole = merge(parts + [make_part("extra", EXTRAS, extra) for extra in character.extras]).move(z=NECK)
    whole.weights = [bones or {"head": 1} for bones in whole.weights]      # loose hair has bones of its own
    return whole


def fit_straps(character, pack):
    """Fits the straps of a backpack to the figure, and lets them bend with its belly. The straps are the parts of the
    backpack that are bound to the chest alone."""
    fit, straps = belly_fit(character), [bones == {"chest": 1} for bones in pack.weights]
    pack.points = [Vector(fit(p)) if strap else p for p, strap in zip(pack.points, straps)]
    pack.weights = [TRUNK(p) if strap else bones for p, bones, strap in zip(pack.points, pack.weights, straps)]
    return pack


def body(character):
    check_colours("the figure", (character.skin, character.iris, character.top, character.trim, character.buttons, character.scarf,
                                 character.legs, character.socks, *character.shoes))
    parts = [top(character), arm(character).both_sides(), leg(character).both_sides(), shoe(*character.shoes).both_sides(), head(character)]
    if character.scarf:
        parts.append(scarf(character.scarf))
    return merge(parts + [fit_straps(character, make_part("pack", PACKS, pack)) for pack in character.packs])


def figure(character, material):
    """Returns the skeleton, with the meshes `body`, `eyes` and `eyes_closed` bound to it."""
    armature = skeleton.create(character.name)
    whole = body(character)
    z_fighting.check(character.name, whole, z_fighting.FIGURE_VIEWS, min_area=.07)  # menus show figures close up
    skeleton.bind(armature, build("body", whole, material, occlusion_distance=2.2, on_ground=False))
    for name, part in (("eyes", eyes_open(character.iris, **character.eyes)), ("eyes_closed", eyes_closed())):
        obj = skeleton.bind(armature, build(name, part.move(z=NECK).bind_to("head"), material, occlusion_distance=0))
        obj.hide_render = name == "eyes_closed"
    armature.scale = (character.size,) * 3
    return armature

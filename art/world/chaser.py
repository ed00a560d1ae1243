"""The chaser: a ticket machine that wants its fare. It has the same skeleton as all figures."""
import skeleton
from figure import TRUNK, Character, arm, leg, shoe
from shape import block, build, curve, disc, lathe, loft, merge, pane, plate, ring, tube

LIMBS = Character("chaser", skin="cream", top="aubergine", trim="brass", sleeve=.93, legs="aubergine", trouser=.97)


def cabinet(paint, trim):
    """A box with round shoulders and two brass bands."""
    def level(z, width, depth):
        return [(x, y, z) for x, y in ring(width, depth, 16, 4.5)]
    case = loft([level(3.3, 2.3, 1.6), level(3.6, 2.75, 2.0), level(7.5, 2.95, 2.15), level(10.6, 3.0, 2.2), level(11.8, 2.9, 2.1),
                 level(12.7, 2.5, 1.8), level(13.3, 1.8, 1.3), level(13.6, 1.0, .7)], paint).shade(.15, .95)
    bands = merge(loft([level(z, 3.0, 2.2), level(z + .08, 3.18, 2.38), level(z + .52, 3.18, 2.38), level(z + .6, 3.0, 2.2)],
                       trim, (False, False)) for z in (4.2, 10.0))
    return (case + bands).set_weights(TRUNK)


def lantern(trim):
    """The lantern on top, whose glow is visible before the machine itself comes into view."""
    foot = lathe([(1.3, 13.3), (1.5, 13.6), (1.5, 14.1), (1.0, 14.3)], trim, 12, caps=(False, False))
    glass = lathe([(1.15, 14.1), (1.6, 14.9), (1.6, 16.0), (1.15, 16.8)], "ember", 12, caps=(False, False))
    hat = lathe([(1.5, 16.5), (1.75, 16.7), (1.2, 17.4), (.35, 17.8), (.3, 18.3), (0, 18.5)], trim, 12)
    bar = tube([(1.2, 0, 14.1), (1.72, 0, 15), (1.72, 0, 16), (1.2, 0, 16.9)], .14, trim, 4, side=(0, 1, 0))
    return merge([foot, glass, hat, *(bar.copy().rotate(z=60 * i) for i in range(6))]).bind_to("head")


def back(trim, panel):
    """What the player sees when the chaser is close: a winding key, a hatch and a ticket."""
    hatch = pane(3.9, 3.4, panel, .3, .8).rotate(z=180).move(0, 2.1, 5.2)
    corner = [(1.4, -.8), (1.4, -.3), (1.1, 0), (1.4, .3), (1.4, .8)]
    ticket = plate(corner + [(-x, -y) for x, y in corner], .25, "coral").rotate(x=-90).rotate(y=-18).move(0, 2.35, 6.9)
    wing = tube(curve([(.2, 0, 0), (1.0, 0, 1.15), (2.2, 0, 1.3), (2.9, 0, 0), (2.2, 0, -1.3), (1.0, 0, -1.15), (.2, 0, 0)], 16),
                .36, trim, 7, side=(0, 1, 0))
    key = lathe([(.5, 0), (.5, 1.5)], trim, 8).rotate(x=-90) + wing.both_sides().move(y=1.9)
    return (hatch + ticket + key.rotate(y=18).move(0, 2.1, 11.6).shade(.2, 1)).bind_to("chest")


def eyes(trim):
    """Two lamps."""
    lamp = disc(1.25, .5, trim, 12) + disc(1.0, .62, "lamp", 12) + disc(.45, .72, "ink", 8).move(-.15, 0, -.1)
    return lamp.move(1.35, -2.05, 10.9).both_sides().bind_to("chest")


def eyes_closed(trim):
    """Shutters over the lamps."""
    shutters = merge(block((1.9, .2, .34), "aubergine").move(0, -.6, z) for z in (-.75, -.3, .15))
    return (disc(1.25, .5, trim, 10) + disc(1.0, .58, "grape", 8) + shutters).move(1.35, -2.05, 10.9).both_sides().bind_to("chest")


def face(panel):
    """An angry brow, and a ticket for a tongue."""
    brow = block((2.2, .5, .5), "aubergine", .15).rotate(y=-20).move(1.35, -2.5, 12.0)
    mouth = pane(3.6, .9, "aubergine", .4, .4).move(0, -2.1, 8.1)
    tongue = tube([(0, -2.2, 8.5), (0, -3.2, 8.4), (0, -3.8, 7.4), (0, -3.6, 6.2)], .95, panel, 6, .12)
    return merge([brow.both_sides(), mouth, tongue]).bind_to("chest")


def chaser(material):
    limbs = arm(LIMBS).move(x=.9) + leg(LIMBS) + shoe("iron", "brass")
    body = merge([cabinet("grape", "brass"), lantern("brass"), back("brass", "cream"), face("cream"), limbs.both_sides()])
    armature = skeleton.create("chaser")
    skeleton.bind(armature, build("body", body, material, occlusion_distance=2.5, on_ground=False))
    for name, part in (("eyes", eyes("brass")), ("eyes_closed", eyes_closed("brass"))):
        skeleton.bind(armature, build(name, part, material, occlusion_distance=0)).hide_render = name == "eyes_closed"
    armature.scale = (1.1,) * 3
    return armature

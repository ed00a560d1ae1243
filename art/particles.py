"""Writes the textures of particles to content/particles/: puff.png, a soft ball; star.png, a glint; toy_star.png, a
star as on coins; ring.png, a ripple."""
import struct
import zlib
from math import atan2, cos, hypot, pi, sin
from pathlib import Path

SIZE = 64


def smoothstep(t):
    t = min(max(t, 0), 1)
    return t * t * (3 - 2 * t)


def puff(x, y):
    return smoothstep((1 - (x * x + y * y) ** .5) / .45)   # a fat ball with a soft rim


def star(x, y):
    """Four long points, and a bright middle."""
    return max(smoothstep(1 - abs(x) - 9 * abs(y) * (.25 + abs(x))), smoothstep(1 - abs(y) - 9 * abs(x) * (.25 + abs(y))),
               smoothstep(1.3 - 4 * (x * x + y * y) ** .5))


def toy_star(x, y):
    """Five fat points with a darker rim."""
    angle = abs((atan2(x, -y) + pi / 5) % (2 * pi / 5) - pi / 5)
    point, notch = (0, .74), (.42 * sin(pi / 5), .42 * cos(pi / 5))
    x, y = hypot(x, y) * sin(angle), hypot(x, y) * cos(angle)
    along = notch[0] - point[0], notch[1] - point[1]
    outside = ((y - point[1]) * along[0] - (x - point[0]) * along[1]) / hypot(*along)
    return smoothstep((.14 - outside) / .06), .72 + .28 * smoothstep((-.02 - outside) / .06)


def ring(x, y):
    return smoothstep(1 - abs((x * x + y * y) ** .5 - .8) / .18)


def chunk(name, data):
    return struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data))


def pixel(made):
    """Returns a pixel from the result of a shape: its opacity, and its brightness if it isn't white."""
    alpha, light = made if isinstance(made, tuple) else (made, 1)
    return bytes((*[round(255 * light)] * 3, round(255 * alpha)))


for shape in (puff, star, toy_star, ring):
    coordinates = [(i - SIZE / 2 + .5) / (SIZE / 2) for i in range(SIZE)]
    rows = b"".join(b"\0" + b"".join(pixel(shape(x, y)) for x in coordinates) for y in coordinates)
    target = Path(__file__).parents[1] / f"content/particles/{shape.__name__}.png"
    target.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", SIZE, SIZE, 8, 6, 0, 0, 0))
                       + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))

"""Writes content/street/puff.png, the soft ball that dust is made of."""
import struct
import zlib
from pathlib import Path

SIZE = 64


def alpha(x, y):
    away = ((x - SIZE / 2 + .5) ** 2 + (y - SIZE / 2 + .5) ** 2) ** .5 / (SIZE / 2)
    near = min(max((1 - away) / .45, 0), 1)            # a fat ball with a soft rim
    return round(255 * near * near * (3 - 2 * near))


def chunk(name, data):
    return struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data))


rows = b"".join(b"\0" + b"".join(bytes((255, 255, 255, alpha(x, y))) for x in range(SIZE)) for y in range(SIZE))
target = Path(__file__).parents[2] / "content/street/puff.png"
target.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", SIZE, SIZE, 8, 6, 0, 0, 0))
                   + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))

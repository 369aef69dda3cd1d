"""Court and field lines, once: as painted strips for the scene, as flat drawings and as preview pictures.

A marking is (kind, points, width): kind "line" (open), "ring" (closed), or the name of a filled area.
Points are (x, z) in metres, x = 0..width of the field, z = 0..its length.
"""
import numpy as np
from shapes import Mesh, join

SIZE = dict(ultimate=(36.576, 100.56), soccer=(69.12, 109.2), basketball=(15.24, 28.6512))


def rectangle(x0, z0, x1, z1):
    return [(x0, z0), (x1, z0), (x1, z1), (x0, z1)]


def arc(x, z, r, start=0.0, end=360.0):
    """Degrees, 0 toward +x, 90 toward +z; a full circle comes without its last point."""
    n = max(6, int(abs(end - start) * np.sqrt(r) / 9))
    a = np.radians(np.linspace(start, end, n + 1))[:n if end - start == 360 else None]
    return np.c_[x + r * np.cos(a), z + r * np.sin(a)]


def both_ends(marks, size):
    """Adds the same markings turned half round, for the other end."""
    return marks + [(k, np.asarray(size) - np.asarray(p), w) for k, p, w in marks]


def ultimate():
    (W, L), w, zone = SIZE["ultimate"], .10, 18.288
    m, k = W / 2, .35
    end = [("line", [(0, zone), (W, zone)], w),
           ("line", [(m - k, 2 * zone - k), (m + k, 2 * zone + k)], w), ("line", [(m - k, 2 * zone + k), (m + k, 2 * zone - k)], w)]
    return both_ends(end, (W, L)) + [("ring", rectangle(-w / 2, -w / 2, W + w / 2, L + w / 2), w)]


def soccer():
    (W, L), w = SIZE["soccer"], .12
    m, h = W / 2, w / 2
    cut = np.degrees(np.arcsin(5.5 / 9.15))
    end = [("line", [(m - 20.16, 0), (m - 20.16, 16.5), (m + 20.16, 16.5), (m + 20.16, 0)], w),
           ("line", [(m - 9.16, 0), (m - 9.16, 5.5), (m + 9.16, 5.5), (m + 9.16, 0)], w),
           ("line", arc(m, 11, 9.15, cut, 180 - cut), w), ("spot", arc(m, 11, .13), 0),
           ("line", arc(0, 0, 1, 0, 90), w), ("line", arc(W, 0, 1, 90, 180), w)]
    return both_ends(end, (W, L)) + [("ring", rectangle(h, h, W - h, L - h), w), ("line", [(0, L / 2), (W, L / 2)], w),
                                     ("ring", arc(m, L / 2, 9.15), w), ("spot", arc(m, L / 2, .13), 0)]


def basketball(kind):
    """kind: nba or ncaa."""
    (W, L), w, rim = SIZE["basketball"], .0508, 1.6002
    m, line = W / 2, 5.7912
    key, corner, three = (2.4384, 6.7056, 7.239) if kind == "nba" else (1.8288, 6.6008, 6.7501)
    a = np.degrees(np.arccos(corner / three))
    end = [("key", rectangle(m - key, 0, m + key, line), 0), ("line", [(m - key, 0), (m - key, line), (m + key, line), (m + key, 0)], w),
           ("line", np.vstack([[(m + corner, 0)], arc(m, rim, three, a, 180 - a), [(m - corner, 0)]]), w),
           ("line", arc(m, line, 1.8288, 0, 180), w),
           ("line", np.vstack([[(m + 1.2192, 1.2192)], arc(m, rim, 1.2192, 0, 180), [(m - 1.2192, 1.2192)]]), w)]
    if kind == "nba":
        end += [("line", arc(m, line, 1.8288, t, t + 11), w) for t in np.arange(184.5, 350, 20)]
    for side in (-1, 1):
        end += [("line", [(m + side * key, z), (m + side * (key + .2), z)], t) for z, t in ((2.286, .3), (3.35, w), (4.27, w), (5.18, w))]
        end += [("line", [(m + side * W / 2, 8.5344), (m + side * (W / 2 - .9), 8.5344)], w)]
    whole = [("ring", rectangle(-w / 2, -w / 2, W + w / 2, L + w / 2), w), ("line", [(0, L / 2), (W, L / 2)], w), ("ring", arc(m, L / 2, 1.8288), w)]
    return both_ends(end, (W, L)) + whole + ([("ring", arc(m, L / 2, .6096), w)] if kind == "nba" else [])


def split(points, closed, longest=4.0):
    """Cuts long stretches, since a line's width on the screen changes along it."""
    p = np.asarray(points, float)
    out = []
    for a, b in zip(p, np.roll(p, -1, 0)) if closed else zip(p[:-1], p[1:]):
        n = int(np.ceil(np.hypot(*(b - a)) / longest))
        out += [a + (b - a) * i / n for i in range(n)]
    return np.array(out if closed else out + [p[-1]])


def strip(points, width, closed, y):
    """A painted line with mitred corners. U = (distance from the middle, half width), V = direction across."""
    p = split(points, closed)
    n, h = len(p), width / 2
    ahead, behind = np.roll(p, -1, 0) - p, p - np.roll(p, 1, 0)
    if not closed:
        ahead[-1], behind[0] = behind[-1], ahead[0]
    a, b = (np.c_[-d[:, 1], d[:, 0]] / np.linalg.norm(d, axis=1, keepdims=True) for d in (ahead, behind))
    across = (a + b) / (1 + (a * b).sum(1, keepdims=True))
    P = np.stack([p - across * h, p + across * h], 1).reshape(-1, 2)
    U = np.tile([(-h, h), (h, h)], (n, 1))
    i = np.arange(n if closed else n - 1) * 2
    j = (i + 2) % (2 * n)
    F = np.concatenate([np.c_[i, i + 1, j + 1], np.c_[i, j + 1, j]])
    return Mesh(np.c_[P[:, 0], np.full(len(P), y), P[:, 1]], [(0, 1, 0)] * len(P), F, U=U, V=np.repeat(across, 2, 0))


def paint(marks, y=.004):
    """All lines of a field as one mesh. A spot is a short line as long as it is wide."""
    parts = [strip(p, w, k == "ring", y) for k, p, w in marks if k in ("line", "ring")]
    for k, p, _ in marks:
        if k == "spot":
            c, r = np.mean(p, 0), np.ptp(np.asarray(p)[:, 0]) / 2
            parts.append(strip([c - (r, 0), c + (r, 0)], 2 * r, False, y))
    return join(parts)


def area(marks, name, y=.002):
    """A filled area of the markings as flat quads."""
    full = dict(U=np.tile([0., 99.], (4, 1)), V=np.tile([0., 1.], (4, 1)))          # to the paint shader: the middle of a very wide line
    parts = [Mesh([(x, y, z) for x, z in p], [(0, 1, 0)] * 4, [(0, 1, 2), (0, 2, 3)], **full) for k, p, _ in marks if k == name]
    return join(parts)

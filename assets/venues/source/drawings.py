"""Pictures of the fields for the play previews, from the same markings.

They are seen from above with world x to the right and world z up: the left edge is the side at x = -width.
All markings are the same when turned half round, so the previews may read them from either end.
"""
import sys
import numpy as np
from PIL import Image, ImageDraw
import markings

MARKS = dict(ultimate=markings.ultimate(), soccer=markings.soccer(), nba=markings.basketball("nba"), ncaa=markings.basketball("ncaa"))


def size(name):
    return markings.SIZE.get(name, markings.SIZE["basketball"])


def preview(path, name, rows=1024, fine=4):
    """The whole field, edge to edge. The outer lines lie inside the picture, 4 pixels wide on a play's card."""
    width, length = size(name)
    h, w = rows * fine, int(round(rows * width / length)) * fine
    card = w / (340 if name == "ultimate" else 420)                   # pixels here for one pixel on the card
    im = Image.new("RGB", (w, h), "#DDB884" if name in ("nba", "ncaa") else "#3F7B48")
    d = ImageDraw.Draw(im)
    at = lambda p: [((width - x) / width * w, (length - z) / length * h) for x, z in p]
    if name in ("nba", "ncaa"):
        r = np.random.default_rng(1)
        for i in range(60):                                          # a hint of boards
            tone = r.integers(-5, 6)
            d.rectangle((i * w / 60, 0, (i + 1) * w / 60, h), fill=tuple(int(c + tone) for c in (221, 184, 132)))
    else:
        n = 20
        for i in range(0, n, 2):
            d.rectangle((0, i * h / n, w, (i + 1) * h / n), fill="#45834F")
    for kind, p, _ in MARKS[name]:
        if kind == "key":
            d.polygon(at(p), fill="#C4946A")
    for kind, p, _ in MARKS[name]:
        if kind == "spot":
            x, y = np.mean(at(p), 0)
            d.ellipse((x - 3 * card, y - 3 * card, x + 3 * card, y + 3 * card), fill="white")
        elif kind in ("line", "ring") and not (kind == "ring" and len(p) == 4):
            q = at(p) + ([at(p)[0]] if kind == "ring" else [])
            d.line(q, fill="white", width=int(2.6 * card), joint="curve")
    t = int(round(4 * card))
    for box in ((0, 0, w, t), (0, h - t, w, h), (0, 0, t, h), (w - t, 0, w, h)):
        d.rectangle(box, fill="white")
    im.resize((w // fine, h // fine), Image.LANCZOS).quantize(64, dither=Image.Dither.NONE).save(path, optimize=True)


if __name__ == "__main__":
    out = sys.argv[1]
    for name in MARKS:
        preview("%s/preview_%s.png" % (out, name), name)

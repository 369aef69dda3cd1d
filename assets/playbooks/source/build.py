"""Builds the demo playbooks: python3 build.py [--log] [sport ...]

With --log each pass is listed: when, how far, how free the receiver is at the catch.
"""
from importlib import import_module
from pathlib import Path
import sys

from document import write


def log(plays):
    for play in plays:
        for o in play.options:
            print(f'{o}  {o.end:.1f} s')
            for w in o.throws:
                other = play.defence if w.receiver in play.offence else play.offence
                free, who = min(((abs(o.tracks[d].at(w.catch) - w.target), d) for d in other if d in o.tracks), default=(99, '-'))
                late = f', cut begins {w.run - w.release:+.1f} s' if w.run - w.release > .5 else ''
                print(f'   {w.passer:>4} {w.kind:9}{w.receiver:4} {w.release:5.1f} -> {w.catch:5.1f}  {abs(w.target - w.origin):4.1f} m'
                      f' to ({w.target.real:.0f}, {w.target.imag:.0f}), {who} {free:.1f} m away{late}')


BOOKS = Path(__file__).resolve().parent.parent
names = [a for a in sys.argv[1:] if a[0] != '-'] or ['ultimate', 'basketball', 'soccer']
for name in names:
    sport = import_module(name)
    write(BOOKS / f'{name}.json', sport.book())
    if '--log' in sys.argv:
        log(sport.PLAYS)

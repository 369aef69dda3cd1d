"""Writes the frames in which the logo draws itself: the dot, the way up and round, the arrow head. python3 splash.py"""
import math, os

FRAMES = 24
OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'orvane', 'splash')
LINE = 26 + math.pi / 2 * 22 + 20
HEAD = 2 * math.hypot(17, 16)


def part(at, start, end):
    """How far something is that runs from one moment to another, all from 0 to 1."""
    return min(max((at - start) / (end - start), 0), 1)


def stroke(path, length, drawn):
    if drawn <= 0: return ''
    dash = '' if drawn >= 1 else f' stroke-dasharray="{length * drawn:.2f} {length:.2f}"'
    return f'<path d="{path}" fill="none" stroke="#FFFFFF" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"{dash}/>'


for i in range(FRAMES):
    at = i / (FRAMES - 1)
    dot = 13 * part(at, -0.05, 0.2)
    marks = stroke('M36 86V60a22 22 0 0 1 22-22h20', LINE, part(at, 0.15, 0.75)) + stroke('M68 22l17 16-17 16', HEAD, part(at, 0.7, 1))
    svg = ('<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120" viewBox="0 0 120 120">'
           f'<rect width="120" height="120" rx="27" fill="#C61A24"/>{marks}<circle cx="36" cy="88" r="{dot:.2f}" fill="#FFFFFF"/></svg>\n')
    with open(os.path.join(OUT, f'{i:02}.svg'), 'w') as file: file.write(svg)

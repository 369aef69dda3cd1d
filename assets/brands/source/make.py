"""Draws everything of the brands in brands.json: python3 make.py FONTS, the folder in which the program's build keeps Roboto.

Needs fontTools and rsvg-convert.
"""
import json, os, subprocess, sys
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont
import marks

HERE = os.path.dirname(os.path.abspath(__file__))
HOME = os.path.dirname(HERE)
WHITE, PANEL, SCREEN = '#FFFFFF', '#222124', '#151417'

# Width and height of a courtside banner in metres, and the height of its capitals.
SPORTS = {'ultimate': (6, .9, .52), 'soccer': (8, 1, .6), 'basketball': (4, .75, .36)}


# Twelve banners stand around a field: five along each side, then one behind each end. These say the name, the others stay quiet.
WITH_NAME = [0, 2, 4, 5, 7, 9, 10, 11]


def luminance(colour):
    parts = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    parts = [c / 12.92 if c <= .03928 else ((c + .055) / 1.055) ** 2.4 for c in parts]
    return .2126 * parts[0] + .7152 * parts[1] + .0722 * parts[2]


def contrast(one, other):
    a, b = sorted((luminance(one), luminance(other)))
    return round((b + .05) / (a + .05), 1)


class Letters:
    """Text as outlines, so that a drawing needs no font."""

    def __init__(self, path):
        self.font = TTFont(path)
        self.glyphs, self.codes = self.font.getGlyphSet(), self.font.getBestCmap()
        self.capital = self.measure('H')
        self.pairs = [table for lookup in self.kerning() for table in lookup]

    def measure(self, letter):
        from fontTools.pens.boundsPen import BoundsPen
        pen = BoundsPen(self.glyphs)
        self.glyphs[self.codes[ord(letter)]].draw(pen)
        return pen.bounds[3]

    def kerning(self):
        if 'GPOS' not in self.font: return
        table = self.font['GPOS'].table
        wanted = {i for feature in table.FeatureList.FeatureRecord if feature.FeatureTag == 'kern' for i in feature.Feature.LookupListIndex}
        for i in sorted(wanted):
            yield [getattr(part, 'ExtSubTable', part) for part in table.LookupList.Lookup[i].SubTable]

    def kern(self, left, right):
        for table in self.pairs:
            if getattr(table, 'LookupType', 2) != 2 or left not in table.Coverage.glyphs: continue
            if table.Format == 1:
                for pair in table.PairSet[table.Coverage.glyphs.index(left)].PairValueRecord:
                    if pair.SecondGlyph == right: return getattr(pair.Value1, 'XAdvance', 0) or 0
            else:
                value = table.Class1Record[table.ClassDef1.classDefs.get(left, 0)].Class2Record[table.ClassDef2.classDefs.get(right, 0)].Value1
                return getattr(value, 'XAdvance', 0) or 0
        return 0

    def draw(self, text, x, base, capital, colour, spacing=0, anchor=0):
        """The text with capitals of that height; anchor 0 starts at x, 0.5 is centred there. Returns the drawing and its width."""
        size, at, before, places = capital / self.capital, 0, None, []
        for letter in text:
            name = self.codes[ord(letter)]
            if before: at += self.kern(before, name) + spacing / size * capital / 100
            places.append((name, at))
            at, before = at + self.glyphs[name].width, name
        width = at * size
        pen = SVGPathPen(self.glyphs, ntos=lambda value: f'{value:.2f}'.rstrip('0').rstrip('.'))
        for name, place in places:
            self.glyphs[name].draw(TransformPen(pen, (size, 0, 0, -size, x - width * anchor + place * size, base)))
        return f'<path d="{pen.getCommands()}" fill="{colour}"/>', width


def svg(width, height, *parts):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width:g}" height="{height:g}" viewBox="0 0 {width:g} {height:g}">{"".join(parts)}</svg>\n'


def placed(mark, x, y, size):
    return f'<g transform="translate({x:g} {y:g}) scale({size / 120:g})">{mark}</g>'


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w') as file: file.write(text)


def picture(path, text, width):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    subprocess.run(['rsvg-convert', '-w', str(width), '-o', path], input=text.encode(), check=True)


def logos(folder, brand, mark, bold, small):
    text, name, line, space = brand['text'], brand['name'], brand['line'], brand['spacing']
    write(f'{folder}/logo-square.svg', svg(120, 120, mark(**brand['logo'])))
    words, _ = bold.draw(name, 125, 190, 34, text, space, .5)
    under, _ = small.draw(line, 125, 220, 13, text, 2, .5) if line else ('', 0)
    write(f'{folder}/logo-vertical.svg', svg(250, 232 if line else 204, placed(mark(**brand['logo']), 61, 0, 128), words, under))
    write(f'{folder}/loading-wheel.svg', svg(72, 72, f'<circle cx="36" cy="36" r="31" fill="none" stroke="{brand["accentLine"]}" stroke-opacity=".25" stroke-width="8"/>'
        f'<path d="M36 5a31 31 0 0 1 31 31" fill="none" stroke="{brand["accentLine"]}" stroke-width="8"/>'))


def powered_by(folder, maker, mark, bold):
    """The program's own logo in white, for the sign-in of a club."""
    words, width = bold.draw(maker['name'], 148, 78, 44, WHITE, maker['spacing'])
    write(f'{folder}/powered-by.svg', svg(round(148 + width + 8), 120, placed(mark(None, WHITE), 10, 10, 100), words))


def stripes():
    """A mown field from above."""
    return ''.join(f'<path d="M{x} 0H{x + 128}L{x - 72} 720H{x - 200}Z" fill="#164532"/>' for x in range(0, 1600, 256))


def sky():
    kites = ''.join(f'<g transform="translate({x} {y}) rotate({turn} 60 60) scale({size})">{marks.kite(None, colour)}</g>'
                    for x, y, size, turn, colour in ((130, 90, 1.5, -8, '#7A4CC9'), (960, 60, 2.1, 6, '#7A4CC9'), (1010, 380, 1.0, -14, '#7343C2')))
    return ('<path d="M0 560C180 470 360 470 560 550C800 640 1040 500 1280 540V720H0Z" fill="#6537B5"/>'
            '<path d="M0 650C240 560 420 640 640 650C900 660 1060 590 1280 640V720H0Z" fill="#6F40BF"/>' + kites)


# What lies behind the logo while the program starts: large, quiet, and in nearly the ground's colour. A brand can do without.
BACKGROUNDS = {'wrenholt': stripes, 'kitewood': sky}


def startup(folder, key, brand, mark, bold, small):
    words, _ = bold.draw(brand['name'], 640, 522, 46, brand['text'], brand['spacing'], .5)
    under, _ = small.draw(brand['line'], 640, 562, 17, brand['text'], 2, .5) if brand['line'] else ('', 0)
    sign = mark(**brand['logo']) if brand.get('startupPlate', True) else mark(None, **brand['logo'])
    behind = BACKGROUNDS[key]() if key in BACKGROUNDS else ''
    write(f'{folder}/startup.svg', svg(1280, 720, f'<rect width="1280" height="720" fill="{brand["startup"]}"/>', behind,
                                       placed(sign, 530, 210, 220), words, under))


def banners(folder, brand, mark, bold):
    for sport, (wide, high, capital) in SPORTS.items():
        # In the hall players stand right before the banners: pale ones leave them their outline.
        ground, ink = (brand['hall' if sport == 'basketball' else 'banner'][part] for part in ('ground', 'ink'))
        w, h = wide * 100, high * 100
        foot = f'<rect width="{w:g}" height="{h:g}" fill="{ground}"/><rect y="{h - 9:g}" width="{w:g}" height="9" fill="#000000" fill-opacity=".28"/>'
        sign, size, gap = (mark(None, ink), capital * 118, capital * 50) if brand.get('bannerMark', True) else ('', 0, 0)
        _, width = bold.draw(brand['name'], 0, 0, capital * 100, ink, brand['spacing'] + 6)
        x, middle = (w - size - gap - width) / 2, (h - 6) / 2
        words, _ = bold.draw(brand['name'], x + size + gap, middle + capital * 50, capital * 100, ink, brand['spacing'] + 6)
        picture(f'{folder}/banners/{sport}-name.png', svg(w, h, foot, placed(sign, x, middle - size / 2, size), words), int(w * 2))
        picture(f'{folder}/banners/{sport}-mark.png', svg(w, h, foot, f'<g opacity=".6">{placed(sign, (w - size) / 2, middle - size / 2, size)}</g>'), int(w * 2))


def record(folder, brand):
    head = brand['font'] if os.path.exists(f'{folder}/fonts/{brand["font"]}') else None
    buttons = {state: brand[state] for state in ('default', 'highlight', 'pressed')}
    club = bool(brand['line'])
    write(f'{folder}/brand.json', json.dumps({
        'Features': club, 'FeaturesWording': 'Powered by' if club else '',
        'CompanyName': brand['name'], 'ProductName': f'{brand["name"]} {{sport}}',
        'Icons': {'Default': 'logo-square.svg'},
        'Font_Header': f'fonts/{head}' if head else None,
        'SplashImages': ['startup.svg'] if club else [f'splash/{i:02}.svg' for i in range(24)],
        'Login_Vertical_Logo': 'logo-vertical.svg', 'Secondary_Logo': 'powered-by.svg' if club else None, 'LoadingWheel_Image': 'loading-wheel.svg',
        'Primary_Color': brand['primary'], 'Default_Color': brand['default'], 'Highlight_Color': brand['highlight'],
        'Pressed_Color': brand['pressed'], 'Disabled_Color': brand['disabled'], 'AccentLine': brand['accentLine'],
        'Courtside_Banners': {sport: [
            {'Banner_Horizontal': f'banners/{sport}-mark.png'},
            {'Banner_Horizontal': f'banners/{sport}-name.png', 'Banner_Indices': WITH_NAME}] for sport in SPORTS},
    }, indent=2) + '\n')
    return {**{state: contrast(WHITE, colour) for state, colour in buttons.items()}, 'panel': contrast(brand['default'], PANEL)}


def main(fonts):
    with open(f'{HERE}/brands.json') as file: brands = json.load(file)
    small = Letters(f'{fonts}/Roboto-Medium.ttf')
    for key, brand in brands.items():
        folder, own = f'{HOME}/{key}', f'{HOME}/{key}/fonts/{brand["font"]}'
        bold = Letters(own if os.path.exists(own) else f'{fonts}/{brand["font"]}')
        mark = getattr(marks, brand['mark'])
        logos(folder, brand, mark, bold, small)
        if brand['line']:
            startup(folder, key, brand, mark, bold, small)
            maker = brands['orvane']
            powered_by(folder, maker, getattr(marks, maker['mark']), Letters(f'{fonts}/{maker["font"]}'))
        banners(folder, brand, mark, bold)
        print(key, record(folder, brand))


if __name__ == '__main__': main(sys.argv[1])

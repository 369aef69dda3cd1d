"""Checks demo playbooks: the form that the program reads, the physics of the players and the ball, the teaching.

    python3 check.py [FILE ...]        the three playbooks of the program when none is named

Prints one line for each violation and ends with status 1 when there is one. Knows nothing of the generator.
"""
from datetime import datetime
from itertools import combinations, pairwise
import json
import math
from pathlib import Path
import re
import struct
import sys

FIELDS = {'ultimate': (36.576, 100.56, 'UltimateFull'), 'basketball': (15.24, 28.6512, 'BasketballNcaaFull'),
          'soccer': (69.12, 109.2, 'SoccerFull')}
# pass name -> (metres a second, how much longer the motion lasts than its timed part)
PASSES = {'ultimate': {'Backhand': (8, 3), 'Forehand': (8, 1.4), 'Hammer': (10, 1.85), 'Scoober': (10, 3.2), 'PumpFake': (0, 3)},
          'basketball': {'Bounce': (10, 1.8), 'Chest': (15, 1.8), 'Lob': (8, 1.8), 'Skip': (18.5, 2.5), 'HandOff': (30, 1.8), 'PumpFake': (0, 2.5)},
          'soccer': {'Air': (12, 2.7), 'Ground': (12, 2.7)}}
SHOT_FILL = {'basketball': 1.8, 'soccer': 2.5}
MOVES = {'MOVE': ('speed', 'fromLocation', 'toLocation'), 'WAIT': ('location',)}
FACINGS = {'MOVE_DIRECTION': (), 'AT_BALL': (), 'AUTO_DEFENSE': (), 'FIXED': ('fromAngle', 'toAngle'),
           'AT_LOCATION': ('location',), 'AT_GOAL': ('goal',), 'SPLIT_BALL_AND_GOAL': ('goal',)}
ACTIONS = {'PASS': ('location', 'receiverLocation', 'passerLocation', 'passType'),
           'RECEIVE_PASS': ('location', 'receiverLocation', 'passerLocation', 'passType'),
           'DRIBBLE': (), 'SCREEN': ('location',), 'SHOOT': ('location', 'goalId')}
TRAVEL, PASS = ('fromLocation', 'toLocation'), ('fromPathElementId', 'toPathElementId', 'fromPlayerId', 'toPlayerId', 'passType')
BALLS = {'CARRIER': ('playerId',), 'PASS_START': TRAVEL + PASS, 'PASS_FLIGHT': TRAVEL + PASS + ('extreme',), 'PASS_END': TRAVEL + PASS,
         'SHOOT_START': TRAVEL + ('pathElementId', 'playerId'), 'SHOOT_FLIGHT': TRAVEL + ('pathElementId', 'playerId'),
         'SHOOT_END': TRAVEL + ('pathElementId',)}
QUESTIONS = {'TextMultipleChoice': 'text', 'DrawingMultipleChoice': 'drawing', 'DrawingBlindChoice': 'drawing', 'PlayersBlindChoice': 'playerIds'}
PERSON, REST = 6, .5    # what somebody who practises a role needs: m/s at most, seconds between two actions
FAR = {'Backhand': 26, 'Forehand': 26, 'Hammer': 25, 'Scoober': 20, 'Air': 48, 'Ground': 35}    # metres that a throw or kick carries
REACH = {'ultimate': .9, 'basketball': .7, 'soccer': .9}                        # a defender's: no low pass comes nearer to him
FREE = {'ultimate': (1.4, 6), 'basketball': (.9, 6), 'soccer': (1.1, 16)}       # metres from a receiver to the nearest opponent
OUTSIDE = {'SLOB': .9, 'Corner': .6}    # plays that begin with a ball put in from outside the lines, and how far
END_ZONE = 18.288       # metres in ultimate

single = lambda x: struct.unpack('f', struct.pack('f', x))[0]
point = lambda p: complex(p['x'], p['y'])


def bezier(a, c, b, s):
    return a * (1 - s) ** 2 + c * 2 * s * (1 - s) + b * s * s


class Way:
    """A move or a flight: an even speed along a straight line or a quadratic curve."""

    def __init__(self, entry):
        self.start, self.end = entry['t'], entry['t'] + entry['duration']
        if entry['type'] == 'WAIT':
            self.a = self.b = point(entry['location'])
            self.samples = [self.a, self.a]
        else:
            self.a, self.b = point(entry['fromLocation']), point(entry['toLocation'])
            c = point(entry['control']) if 'control' in entry else (self.a + self.b) / 2
            self.samples = [bezier(self.a, c, self.b, i / 40) for i in range(41)] if 'control' in entry else [self.a, self.b]
        self.steps = [0.0]
        for p, q in pairwise(self.samples):
            self.steps.append(self.steps[-1] + abs(q - p))
        self.length = self.steps[-1]

    def at(self, t):
        if self.length == 0 or self.end == self.start:
            return self.a
        want = min(max((t - self.start) / (self.end - self.start), 0), 1) * self.length
        for i, (low, high) in enumerate(pairwise(self.steps)):
            if want <= high:
                return self.samples[i] + (self.samples[i + 1] - self.samples[i]) * ((want - low) / ((high - low) or 1))
        return self.b


class Player:
    def __init__(self, entry):
        self.ways = [Way(e) for e in entry['timings']['locations']]

    def at(self, t):
        return next((w for w in self.ways if t < w.end), self.ways[-1]).at(t)


def height(flight, t, sport):
    """How high the ball flies: two arcs that meet at the highest point."""
    top, turn = flight['extreme']['height'], flight['extreme']['percent']
    low = {'ultimate': 1.1, 'basketball': 1.4, 'soccer': .13}[sport]
    end = {'ultimate': 1.26, 'basketball': 1.26, 'soccer': .13}[sport]
    part = (t - flight['t']) / flight['duration']
    s, a, b = (part / turn, low, top) if part < turn else ((part - turn) / (1 - turn), top, end)
    return a * (1 - s) ** 2 + top * 2 * s * (1 - s) + b * s * s


class Checker:
    def __init__(self, name):
        self.sport = next(s for s in FIELDS if s in name)
        self.file, self.where, self.found = name, '', []
        self.width, self.length, self.court = FIELDS[self.sport]

    def say(self, text):
        self.found.append(f'{self.file}: {self.where}: {text}')

    def need(self, good, text):
        if not good:
            self.say(text)
        return good

    def members(self, entry, names, what):
        missing = [n for n in names if n not in entry]
        self.need(not missing, f'{what} lacks {", ".join(missing)}')
        return not missing

    def typed(self, entry, table, what):
        """An entry with a time, a duration and a type of the table."""
        if not self.members(entry, ('t', 'duration', 'type'), what):
            return False
        if not self.need(entry['type'] in table, f'{what}: unknown type {entry["type"]}'):
            return False
        numbers = all(isinstance(entry[n], (int, float)) for n in ('t', 'duration'))
        return self.need(numbers and entry['t'] >= 0 and entry['duration'] >= 0, f'{what}: bad time') and self.members(entry, table[entry['type']], what)

    def covers(self, entries, end, what):
        """From 0 to the end without gap or overlap, also in 32-bit floats."""
        if not self.need(entries, f'{what}: nothing'):
            return
        self.need(entries[0]['t'] == 0, f'{what}: begins at {entries[0]["t"]}')
        for a, b in pairwise(entries):
            self.need(single(single(a['t']) + single(a['duration'])) == single(b['t']), f'{what}: gap or overlap at {b["t"]}')
        self.need(abs(entries[-1]['t'] + entries[-1]['duration'] - end) < 1e-6, f'{what}: ends at {entries[-1]["t"] + entries[-1]["duration"]}, not {end}')

    # -- the document

    def book(self, book):
        self.where = 'playbook'
        plays = {p.get('id'): p for p in book['plays']}
        self.need(len(plays) == len(book['plays']) and None not in plays, 'play ids missing or repeated')
        self.need(len({p['id'] for p in book['playlists']}) == len(book['playlists']), 'playlist ids repeated')
        listed = {}
        for playlist in book['playlists']:
            ids = [c['id'] for c in playlist['children']]
            self.need(playlist.get('name') and ids and len(set(ids)) == len(ids), f'playlist {playlist["id"]}: no name, no plays or a play twice')
            for child in playlist['children']:
                self.need(child['id'] in plays and plays[child['id']]['name'] == child['name'], f'playlist names {child["id"]} {child["name"]}')
                listed[child['id']] = child['name']
        self.need(set(listed) == set(plays), f'plays in no playlist: {set(plays) - set(listed)}')
        names = [p['name'] for p in book['plays']]
        self.need(len(set(names)) == len(names), 'two plays with one name')
        for play in book['plays']:
            self.where = play['name']
            self.play(play)
        asked = [q['questionData'] for p in book['plays'] for o in p['options'] for q in o['questions']]
        self.where = 'playbook'
        if self.sport != 'basketball':
            self.need({q['type'] for q in asked} == set(QUESTIONS), 'not all kinds of questions')
            self.need({(q['pause'], q['timeToAnswer'] < 1000) for q in asked} == {(True, True), (True, False), (False, True)}, 'pausing and timed questions are not mixed')
        else:
            self.scripted(book, {p['name']: p for p in book['plays']})

    def play(self, play):
        self.need(play.get('options'), 'no options')
        self.need(play['courtType'] == self.court, f'court type {play["courtType"]}')
        self.need(2 <= len(play['name']) <= 24, f'name of {len(play["name"])} letters does not fit a card')
        sentences = len(re.findall(r'[.!?](\s|$)', play['description']))
        self.need(2 <= sentences <= 4, f'description of {sentences} sentences')
        made, changed = (datetime.fromisoformat(play[n].replace('Z', '+00:00')) for n in ('createdAt', 'lastModified'))
        self.need(made <= changed, 'changed before it was made')
        teams, players = {t['id']: t for t in play['teams']}, {p['id']: p for p in play['players']}
        self.need([t['name'] for t in play['teams']] == ['Offense', 'Defense'] and len(teams) == 2, 'not exactly the two teams')
        self.need(len(players) == len(play['players']), 'player ids repeated')
        for team in play['teams']:
            self.need(re.fullmatch('#[0-9A-F]{6}', team['color']) and team['playerIconStyle'] in ('Circle', 'Line'), f'{team["name"]}: colour or icon')
            own = [p for p in play['players'] if p['teamId'] == team['id']]
            self.need(sorted(team['playerIds']) == sorted(p['id'] for p in own), f'{team["name"]}: players do not match')
            self.need(len({p['label'] for p in own}) == len(own) and all(p['label'] for p in own), f'{team["name"]}: labels missing or repeated')
        if self.sport == 'ultimate':
            self.need(all(len(t['playerIds']) == 7 for t in play['teams']), 'not seven against seven')
        self.need(len({o['optionId'] for o in play['options']}) == len(play['options']), 'option ids repeated')
        initials = [''.join(w[0] for w in o['name'].split()[:2]) if ' ' in o['name'] else o['name'][:2] for o in play['options']]
        self.need(len(set(initials)) == len(initials), f'options with one abbreviation: {initials}')
        for option in play['options']:
            self.where = f'{play["name"]} / {option["name"]}'
            self.option(play, option, players)
        if self.sport != 'basketball':
            self.where = play['name']
            asked = [[q['questionData'] for q in o['questions']] for o in play['options']]
            self.need(all(asked) and sum(map(len, asked)) <= 3, 'an option without a question, or more than three in the play')
            for q in sum(asked, []):
                self.need(len(re.findall(r'[.!?](\s|$)', q['explanation'])) == 1, f'"{q["explanation"][:40]}" is not one sentence')

    def option(self, play, option, players):
        if not self.members(option, ('name', 'shortName', 'optionId', 'color', 'end', 'balls', 'players', 'looks', 'drawings', 'questions'), 'option'):
            return
        end, entries = option['end'], {e['playerId']: e for e in option['players']}
        self.need(len(entries) == len(option['players']) and set(entries) == set(players), 'players of option and roster differ')
        names = {id_: ('D ' if p['teamId'] == play['teams'][1]['id'] else '') + p['label'] for id_, p in players.items()}
        good = True
        for id_, entry in entries.items():
            timings = entry['timings']
            for kind, table in (('locations', MOVES), ('facings', FACINGS), ('actions', ACTIONS)):
                good &= all([self.typed(e, table, f'{names[id_]} {kind}') for e in timings[kind]])
        good &= all([self.typed(e, BALLS, 'ball') for e in option['balls']])
        if not good:
            return
        bodies = {id_: Player(e) for id_, e in entries.items()}
        for id_, entry in entries.items():
            self.player(names[id_], entry['timings'], bodies[id_], end)
            if self.sport != 'basketball':
                self.person(names[id_], entry['timings'], bodies[id_])
        self.room(play, option, names, bodies, end)
        self.ball(option, names, entries, bodies, players, end)
        self.teaching(option, names, players, bodies, end)

    # -- players

    def player(self, name, timings, body, end):
        self.covers(timings['locations'], end, f'{name} locations')
        self.covers(timings['facings'], end, f'{name} facings')
        for entry, way in zip(timings['locations'], body.ways):
            if entry['type'] == 'MOVE':
                pace = way.length / (way.end - way.start)
                self.need(pace <= 8.5, f'{name} runs {pace:.1f} m/s at {way.start:.2f}')
                self.need(abs(pace - entry['speed']) < .15, f'{name}: speed {entry["speed"]} written, {pace:.2f} run at {way.start:.2f}')
                self.need(way.length > .02, f'{name}: a move of no length at {way.start:.2f}')
        for a, b in pairwise(body.ways):
            self.need(abs(a.b - b.a) < .011, f'{name} jumps {abs(a.b - b.a):.2f} m at {b.start:.2f}')
            step = abs(b.length / (b.end - b.start) - a.length / (a.end - a.start))
            self.need(step < 4.6, f'{name} changes speed by {step:.1f} m/s at once at {b.start:.2f}')
        busy = (0, '')
        for action in timings['actions']:
            kind = action['type']
            fill = (1.2 if kind == 'RECEIVE_PASS' else SHOT_FILL.get(self.sport, 1) if kind == 'SHOOT' else 1)
            if kind == 'PASS':
                fill = PASSES[self.sport][action['passType'].split('.')[1]][1]
            self.need(action['t'] >= busy[0] - 1e-6, f'{name}: {kind} at {action["t"]:.2f} while {busy[1]} lasts until {busy[0]:.2f}')
            self.need(action['t'] + action['duration'] <= end, f'{name}: {kind} after the end')
            busy = (action['t'] + action['duration'] * fill, kind)
            if kind in ('SCREEN', 'SHOOT'):
                self.need(abs(body.at(action['t']) - point(action['location'])) < .3, f'{name}: {kind} is not where he stands at {action["t"]:.2f}')
            if kind == 'SCREEN':
                drift = abs(body.at(action['t']) - body.at(action['t'] + action['duration'] - .02))
                self.need(drift < .4, f'{name} moves {drift:.1f} m during a screen at {action["t"]:.2f}')

    def person(self, name, timings, body):
        """Somebody who practises the role is everywhere in time, and has a moment between two actions."""
        due, last = [], 0       # the play's start is a moment of its own
        for action in timings['actions']:
            until = action['t'] + action['duration'] * (1.2 if action['type'] == 'RECEIVE_PASS' else 1)
            begins = until if action['type'] == 'RECEIVE_PASS' else action['t']     # a catch is one moment
            self.need(begins - last >= REST - .02, f'{name}: {action["type"]} at {begins:.2f}, {begins - last:.2f} s after the last action')
            due, last = [*due, begins], until
        runs = []
        for entry, way in zip(timings['locations'], body.ways):
            if entry['type'] == 'MOVE':
                runs = runs if runs and runs[-1][-1].end == way.start else [*runs, []]
                runs[-1].append(way)
        for run in runs:
            since = run[0].start
            for t in [t for t in due if since + .5 < t < run[-1].end] + [run[-1].end]:
                done = sum(w.length * min(1, (t - w.start) / (w.end - w.start)) for w in run if w.start < t)
                self.need(done / (t - since) <= PERSON + .05, f'{name} runs {done / (t - since):.1f} m/s in the mean from {since:.2f} to {t:.2f}')

    def room(self, play, option, names, bodies, end):
        """Everyone inside the field, nobody inside somebody else."""
        outside, told = OUTSIDE.get(play['name'].split()[0], 0), set()
        for i in range(int(end * 25) + 1):
            spots = {id_: b.at(i / 25) for id_, b in bodies.items()}
            for id_, p in spots.items():
                if not (-outside <= p.real <= self.width + outside and -outside <= p.imag <= self.length + outside) and id_ not in told:
                    told.add(id_)
                    self.say(f'{names[id_]} is off the field at {i / 25:.2f} ({p.real:.1f}, {p.imag:.1f})')
            for a, b in combinations(spots, 2):
                if abs(spots[a] - spots[b]) < .5 and (a, b) not in told:
                    told.add((a, b))
                    self.say(f'{names[a]} and {names[b]} stand {abs(spots[a] - spots[b]):.2f} m apart at {i / 25:.2f}')

    # -- ball

    def ball(self, option, names, entries, bodies, players, end):
        balls = option['balls']
        self.covers(balls, end, 'ball')
        self.need(balls[0]['type'] == 'CARRIER' and balls[0]['duration'] > 0, 'nobody carries the ball at the start')
        ids = {b[n] for b in balls for n in ('playerId', 'fromPlayerId', 'toPlayerId') if n in b}
        if not self.need(ids <= set(players), 'ball names unknown players'):
            return
        has = None
        for b in balls:
            kind = b['type']
            if kind == 'CARRIER':
                self.need(has in (None, b['playerId']), f'the ball jumps to {names[b["playerId"]]} at {b["t"]:.2f}')
                has = b['playerId']
            elif kind.startswith('PASS'):
                who = b['toPlayerId'] if kind == 'PASS_END' else b['fromPlayerId']
                self.need(has == who, f'{kind} at {b["t"]:.2f} by {names[who]} who does not have the ball')
                if kind == 'PASS_FLIGHT':
                    self.flight(b, names, entries, bodies, players)
                    has = b['toPlayerId']
            elif kind != 'SHOOT_END':
                self.need(has == b['playerId'], f'{kind} at {b["t"]:.2f} without the ball')
                if kind == 'SHOOT_FLIGHT' and self.sport == 'soccer':
                    way, times = Way(b), [b['t'] + b['duration'] * i / 30 for i in range(1, 30)]
                    hit = [names[id_] for id_, body in bodies.items() if id_ != b['playerId'] and players[id_]['label'] != 'GK'
                           and min(abs(body.at(t) - way.at(t)) for t in times) < .6]
                    self.need(not hit, f'the shot at {b["t"]:.2f} hits {", ".join(hit)}')
        thrown = sum(a['type'] == 'PASS' and not a['passType'].endswith('PumpFake') for e in entries.values() for a in e['timings']['actions'])
        self.need(thrown == sum(b['type'] == 'PASS_FLIGHT' for b in balls), 'throws and flights do not match')

    def flight(self, b, names, entries, bodies, players):
        t, until = b['t'], b['t'] + b['duration']
        what = f'pass {names[b["fromPlayerId"]]} to {names[b["toPlayerId"]]} at {t:.2f}'
        passer, receiver = bodies[b['fromPlayerId']], bodies[b['toPlayerId']]
        won = names[b['toPlayerId']].startswith('D ')     # the defence may win the ball
        self.need((won or players[b['fromPlayerId']]['teamId'] == players[b['toPlayerId']]['teamId']) and b['fromPlayerId'] != b['toPlayerId'], f'{what}: not a team-mate')
        a, z = point(b['fromLocation']), point(b['toLocation'])
        self.need(abs(a - passer.at(t)) < .06, f'{what}: leaves {abs(a - passer.at(t)):.2f} m from the passer')
        self.need(abs(z - receiver.at(until)) < .06, f'{what}: arrives {abs(z - receiver.at(until)):.2f} m from the receiver')
        sport, _, kind = b['passType'].partition('.')
        if not self.need(sport.lower() == self.sport and PASSES[self.sport].get(kind, (0,))[0], f'{what}: type {b["passType"]}'):
            return
        speed = PASSES[self.sport][kind][0]
        self.need(abs(abs(z - a) / speed - b['duration']) < .05, f'{what}: flies {abs(z - a) / b["duration"]:.1f} m/s, not {speed}')
        self.need(0 < b['extreme']['percent'] < 1, f'{what}: highest point at the end')
        for id_, action, time in ((b['fromPlayerId'], 'PASS', t), (b['toPlayerId'], 'RECEIVE_PASS', until)):
            near = [e for e in entries[id_]['timings']['actions'] if e['type'] == action and abs(e['t'] + e['duration'] - time) < .1]
            self.need(len(near) == 1, f'{what}: {len(near)} {action} actions go with it')
        if self.sport == 'ultimate':
            drift = abs(passer.at(t) - passer.at(t - .3))
            self.need(drift < .1, f'{what}: the thrower moves {drift:.2f} m')
            self.need(a.imag > END_ZONE, f'{what}: thrown from the end zone, where the catch before it was a goal')
        if kind in ('Hammer', 'Scoober', 'Air', 'Ground'):      # motions of the whole body: the feet would slide
            swing = next(e['duration'] for e in entries[b['fromPlayerId']]['timings']['actions'] if e['type'] == 'PASS' and abs(e['t'] + e['duration'] - t) < .1)
            drift = abs(passer.at(t + swing * (PASSES[self.sport][kind][1] - 1)) - passer.at(t))
            self.need(drift < .6, f'{what}: the passer runs {drift:.1f} m before the motion is over')
        self.need(abs(z - a) <= FAR.get(kind, 99), f'{what}: {abs(z - a):.0f} m is too far')
        rivals = [id_ for id_ in bodies if players[id_]['teamId'] != players[b['toPlayerId']]['teamId']]
        free = min((abs(bodies[id_].at(until) - z) for id_ in rivals), default=FREE[self.sport][0])
        self.need(FREE[self.sport][0] <= free <= FREE[self.sport][1], f'{what}: the nearest opponent is {free:.1f} m from the receiver')
        ran, pace = abs(z - receiver.at(t)), abs(z - receiver.at(until - .1)) / .1
        self.need(pace > (1 if self.sport != 'basketball' or ran > 1.5 else -1), f'{what}: the receiver waits for it')
        way = Way(b)
        for i in range(1, 30):
            now = t + b['duration'] * i / 30
            spot, high = way.at(now), height(b, now, self.sport)
            for id_, body in bodies.items():
                room = REACH[self.sport] if id_ in rivals else .55 if kind != 'HandOff' else .3
                if id_ not in (b['fromPlayerId'], b['toPlayerId']) and high < 2.2 and abs(body.at(now) - spot) < room:
                    self.say(f'{what}: passes {names[id_]} at {abs(body.at(now) - spot):.2f} m, at {now:.2f}')
                    return

    # -- looks, marks, questions

    def teaching(self, option, names, players, bodies, end):
        for entry in option['looks']:
            self.members(entry, ('t', 'duration', 'fromPathElementId', 'fromPlayer', 'toId', 'fromLocation', 'toLocation'), 'look')
            self.need({entry['fromPlayer'], entry['toId']} <= set(players) and entry['t'] + entry['duration'] <= end, 'look at or of nobody, or too late')
        marks = option['drawings']
        self.need(isinstance(marks, dict), 'drawings are not an object')
        self.need(len({m['drawing']['id'] for m in marks.values()}) == len(marks), 'drawing ids repeated')
        for m in marks.values():
            d = m['drawing']
            self.members(d, ('id', 'type', 'color', 'height', 'width', 'location'), 'drawing')
            self.need(d['type'] in ('Cone', 'Circle', 'Rectangle', 'Text') and (d['type'] != 'Text' or d.get('text')), f'drawing {d["id"]}')
            self.need(m['t'] + m['duration'] <= end and (not m.get('focus') or m['focus'] in players), f'drawing {d["id"]}: time or focus')
            self.need(len(d.get('text', '')) <= 35, f'"{d.get("text")}" is too long for a bubble')
            self.inside(d, 'drawing')
        windows, seen = [], set()
        for entry in option['questions']:
            self.question(entry, players, end, seen)
            self.secret(entry, option, bodies)
            windows.append((entry['t'], entry['t'] + entry['duration']))
        for a, b in pairwise(sorted(windows)):
            self.need(a[1] < b[0], f'questions overlap at {b[0]:.2f}')

    def secret(self, entry, option, bodies):
        """Nothing on the field points to the answer before it is out."""
        t, out, question = entry['t'], entry['t'] + entry['duration'], entry['questionData']
        what = f'question "{question["prompt"][:30]}" is answered by'
        right = next(c for c in question['choices'] if c['correct'])
        for m in [m for m in option['drawings'].values() if m['t'] < out and m['drawing']['type'] != 'Cone']:
            d = m['drawing']
            if d['type'] == 'Text':     # nobody speaks while a question is asked, and whoever is the answer not just before
                quiet = t - 1 if m.get('focus') in right.get('playerIds', ()) else t
                self.need(m['t'] + m['duration'] <= quiet, f'{what} "{d["text"]}"')
            elif 'drawing' in right:
                self.need(not self.covered(d, point(right['drawing']['location'])) and not self.covered(right['drawing'], point(d['location'])), f'{what} {d["id"]}')
            else:
                self.need(not any(self.covered(d, bodies[id_].at(t)) for id_ in right.get('playerIds', ())), f'{what} {d["id"]}')
        thrown = [b for b in option['balls'] if b['type'] == 'PASS_START' and t <= b['t'] < out]
        self.need(question['pause'] or not thrown, f'{what} the pass that is made meanwhile')
        for look in option['looks']:
            self.need(look['t'] >= out or look['toId'] not in right.get('playerIds', ()), f'{what} a look')

    def inside(self, d, what):
        p = point(d['location'])
        self.need(-1 <= p.real <= self.width + 1 and -1 <= p.imag <= self.length + 1, f'{what} {d["id"]} is off the field')

    def question(self, entry, players, end, seen):
        q = entry['questionData']
        if not self.members(q, ('id', 'type', 'prompt', 'timeToAnswer', 'pause', 'explanation', 'choices'), 'question'):
            return
        what = f'question "{q["prompt"][:30]}"'
        self.need(q['id'] not in seen, f'{what}: id repeated')
        seen.add(q['id'])
        self.need(0 < entry['t'] and entry['t'] + entry['duration'] < end and entry['duration'] > 0, f'{what}: outside the play')
        if not self.need(q['type'] in QUESTIONS, f'{what}: type {q["type"]}'):
            return
        member, right = QUESTIONS[q['type']], [c for c in q['choices'] if c['correct'] is True]
        self.need(all(member in c for c in q['choices']), f'{what}: a choice without {member}')
        self.need(q['prompt'] and q['explanation'] and q['timeToAnswer'] > 0 and isinstance(q['pause'], bool), f'{what}: empty or bad member')
        if 'Blind' in q['type']:
            self.need(len(q['choices']) == 1 and right, f'{what}: a blind question has one choice, the right one')
        else:
            self.need(len(right) == 1 and 3 <= len(q['choices']) <= 4, f'{what}: {len(right)} of {len(q["choices"])} choices are right')
            self.need(len({json.dumps(c[member]) for c in q['choices']}) == len(q['choices']), f'{what}: a choice twice')
        for c in q['choices']:
            if member == 'playerIds':
                self.need(c[member] and set(c[member]) <= set(players) and len(set(c[member])) == len(c[member]), f'{what}: players')
            if member == 'drawing':
                self.need(c[member]['type'] in ('Rectangle', 'Circle') and min(c[member]['width'], c[member]['height']) > 0, f'{what}: region')
                self.inside(c[member], 'region')

    # -- what the scripted scenarios of the basketball build rely on

    def scripted(self, book, plays):
        self.where = 'scripted checks'
        for name in ('Zone Ball Screen', 'SLOB', 'Double Down', 'Simple Flex', 'Shell Drill', '3 - Man Passing'):
            if not self.need(sum(name in n for n in plays) == 1, f'not exactly one play named {name}'):
                return
        first = min(book['playlists'], key=lambda p: p['name'].lower())
        self.need(len(first['children']) == 8, 'the first playlist does not have eight plays')
        self.need(all('0' <= n.lower() <= 'zzzzz' for n in plays), 'a name sorts outside 0 to zzzzz')
        words = ('Submit', 'Continue', 'End', 'No', 'Yes', 'GO', 'Men', 'Retry', 'Practice', 'Watch', 'Quiz', 'Court', 'Advanced', 'Watch Play')
        self.need(not any(w in n for n in [*plays, *[p['name'] for p in book['playlists']]] for w in words), 'a name holds a caption that the scenarios look for')
        asked = {n: [q for o in p['options'] for q in o['questions']] for n, p in plays.items()}
        quizzed = [p['id'] for p in book['plays'] if asked[p['name']]]
        self.need(quizzed[0] == 'pp14609' and set(quizzed) == {'pp14609', 'pp14600', 'pp12619'}, f'quizzed plays {quizzed}')
        self.need(plays['Zone Ball Screen']['id'] == 'pp14609', 'id of Zone Ball Screen')
        self.need(sum(map(len, asked.values())) == 4, 'not exactly four questions')
        self.need(all(q['questionData']['timeToAnswer'] < 1000 and q['t'] < 100 for qs in asked.values() for q in qs), 'a question without time limit, or late')
        self.need(all(o['end'] < 100 for p in plays.values() for o in p['options']), 'a play of 100 s')
        self.need(all(not any(o['questions'] for o in p['options'][1:]) for p in plays.values()), 'questions outside the first option')
        who = lambda play, team, label: next((p['id'] for p in plays[play]['players'] if p['label'] == label and p['teamId'] == plays[play]['teams'][team == 'Defense']['id']), None)
        answer = lambda play, n=0: [c for c in asked[play][n]['questionData']['choices'] if c['correct']][0]
        zone = 'Zone Ball Screen'
        self.need(len(asked[zone]) == 1 and answer(zone).get('playerIds') == [who(zone, 'Defense', 'PF')] and who(zone, 'Defense', 'PG'), f'{zone}: answer')
        region = asked['SLOB'][0]['questionData']['choices'][0]['drawing']
        covered = lambda x, z: self.covered(region, complex(-x, z))
        self.need(len(asked['SLOB']) == 1 and covered(-11.5, 4.2) and not covered(-6, 6), 'SLOB: region')
        two = sorted(asked['Double Down'], key=lambda q: q['t'])
        curl = [c for c in two[0]['questionData']['choices'] if 'Curl First Screen' in c.get('text', '')]
        self.need(len(two) == 2 and len(curl) == 1, 'Double Down: the text question')
        five = [c for c in two[1]['questionData']['choices'] if c.get('playerIds') == [who('Double Down', 'Defense', '5')]]
        self.need(curl[0]['correct'] != bool(five), 'Double Down: not exactly one of the two given answers is right')
        self.need(len(plays['Double Down']['players']) == 10, 'Double Down: not ten players')
        timings = {e['playerId']: e['timings'] for e in plays['Double Down']['options'][0]['players']}
        one, three = timings[who('Double Down', 'Offense', '1')], timings[who('Double Down', 'Defense', '3')]
        self.need(one['actions'] and one['actions'][0]['type'] == 'PASS', 'Double Down: the first thing 1 has to do is no pass')
        moves = [e for e in three['locations'] if e['type'] == 'MOVE']
        self.need(moves and not three['actions'] and all(abs(a['t'] + a['duration'] - b['t']) < .01 for a, b in pairwise(moves)), 'Double Down: defender 3 has more than one run')
        for play, team, label in (('Double Down', 'Offense', '3'), ('Double Down', 'Defense', '5'), ('Simple Flex', 'Offense', '1'), ('Shell Drill', 'Offense', 'PG'),
                                  ('Shell Drill', 'Defense', 'PF'), ('3 - Man Passing', 'Offense', 'SG')):
            self.need(who(play, team, label), f'{play}: no {team} {label}')
        sg = next(e for e in plays['3 - Man Passing']['options'][0]['players'] if e['playerId'] == who('3 - Man Passing', 'Offense', 'SG'))
        self.need(all(e.get('speed', 0) <= 6 for e in sg['timings']['locations']), '3 - Man Passing: SG is too fast to be followed')

    @staticmethod
    def covered(region, p):
        off = p - point(region['location'])
        x, y = off.real / (region['width'] / 2), off.imag / (region['height'] / 2)
        return x * x + y * y <= 1 if region['type'] == 'Circle' else max(abs(x), abs(y)) <= 1


def main(files):
    found = []
    for name in files:
        checker = Checker(name.rsplit('/', 1)[-1])
        with open(name, encoding='utf-8') as file:
            checker.book(json.load(file))
        found += checker.found
    print('\n'.join(found) if found else f'{len(files)} playbooks, no violations')
    return 1 if found else 0


if __name__ == '__main__':
    sys.exit(main(sys.argv[1:] or [str(Path(__file__).resolve().parent.parent / f'{sport}.json') for sport in FIELDS]))

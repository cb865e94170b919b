#!/usr/bin/env python3
"""Draws the clips of the questions, picture by picture: python3 clips.py, here. Needs dotnet and ffmpeg."""
import math, os, random, subprocess, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
DARK = '#2a1746'


def circle(x, y, r, fill, more=''):
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r}" fill="{fill}" {more}/>'


def rect(x, y, w, h, fill, r=0):
    return f'<rect x="{x:.1f}" y="{y:.1f}" width="{w}" height="{h}" rx="{r}" fill="{fill}"/>'


def path(d, fill):
    return f'<path d="{d}" fill="{fill}"/>'


def line(d, colour, width):
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round"/>'


def film(name, pictures):
    with tempfile.TemporaryDirectory() as folder:
        for number, picture in enumerate(pictures):
            with open(f'{folder}/{number:04d}.svg', 'w') as file:
                file.write(f'<svg xmlns="http://www.w3.org/2000/svg" width="640" height="480" viewBox="0 0 640 480">{picture}</svg>')
        subprocess.run(['dotnet', 'run', 'render.cs', folder], cwd=HERE, check=True)
        subprocess.run(['ffmpeg', '-y', '-loglevel', 'error', '-framerate', '25', '-i', f'{folder}/%04d.png', '-c:v', 'libx264',
                        '-crf', '23', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', f'{HERE}/{name}.mp4'], check=True)


# A runner on a strip of film: one still after the other, until the eye takes them for a movement

PHASES = 12


def limb(x, y, upper, lower, length, colour, width):
    knee = x + length * math.sin(upper), y + length * math.cos(upper)
    end = knee[0] + length * math.sin(lower), knee[1] + length * math.cos(lower)
    return line(f'M{x:.1f} {y:.1f}L{knee[0]:.1f} {knee[1]:.1f}L{end[0]:.1f} {end[1]:.1f}', colour, width), end


def runner(phase):
    turn = phase / PHASES * 2 * math.pi
    hip_x, hip_y = 320, 262 + 8 * math.cos(2 * turn)
    neck_x, neck_y = 336, hip_y - 92
    picture = ''
    for near, trousers, skin in ((False, '#1a3f8f', '#c98a5e'), (True, '#2f6de0', '#f0b184')):
        swing = turn + (0 if near else math.pi)
        thigh = .85 * math.sin(swing) + .15
        leg, foot = limb(hip_x, hip_y, thigh, thigh - .35 - max(0, math.cos(swing + .3)), 63, trousers, 24)
        leg += line(f'M{foot[0]:.1f} {foot[1]:.1f}l20 {-6 * math.sin(swing):.1f}', '#ff4f6d', 18)
        arm, _ = limb(neck_x, neck_y + 12, -.95 * math.sin(swing), 1.35 - .95 * math.sin(swing), 41, skin, 17)
        if near:
            picture += line(f'M{hip_x} {hip_y:.1f}L{neck_x} {neck_y + 8:.1f}', '#ffb01f', 46)
            picture += circle(neck_x + 10, neck_y - 44, 30, skin)
            picture += path(f'M{neck_x - 20} {neck_y - 48:.1f}a30 30 0 0 1 56-16q-10 14-34 12q-10 8-14 22Z', DARK)
        picture += leg + arm
    return picture


def strip(still, moved):
    picture = rect(0, 0, 640, 480, '#241a3d')
    for place in (-1, 0, 1):
        picture += f'<g transform="translate({place * 560 - 560 * moved:.1f} 0)">' + rect(60, 70, 520, 340, '#fff0cf', 14)
        picture += path('M60 372H580V396a14 14 0 0 1-14 14H74a14 14 0 0 1-14-14Z', '#8fd08a') + runner((still + place) % PHASES) + '</g>'
    return picture + ''.join(rect(20 + i * 56, y, 30, 24, '#f7efe0', 5) for i in range(12) for y in (24, 432))


def running_man():
    still = 0
    for shown, moving in [(14, 8)] * 2 + [(8, 6)] * 2 + [(5, 4)] * 2 + [(3, 2)] * 3 + [(2, 0)] * 48:
        yield from [strip(still, 0)] * shown
        yield from (strip(still, (step + 1) / (moving + 1)) for step in range(moving))
        still += 1


# Newton's cradle

def cradle(turn):
    swing = .75 * math.cos(turn * 2 * math.pi)
    picture = '''<defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#ffe9b0"/><stop offset="1" stop-color="#ffb35a"/></linearGradient>
<radialGradient id="m" cx=".35" cy=".3" r=".9"><stop stop-color="#fff"/><stop offset=".45" stop-color="#b9c6de"/><stop offset="1" stop-color="#4f5d80"/></radialGradient></defs>'''
    picture += rect(0, 0, 640, 480, 'url(#s)') + rect(80, 396, 480, 26, '#5b3a8c', 10) + line('M106 400V76H534V400', '#5b3a8c', 14)
    for ball in range(5):
        top = 216 + ball * 52
        angle = swing if ball == 4 and swing > 0 or ball == 0 and swing < 0 else 0
        x, y = top + 250 * math.sin(angle), 80 + 250 * math.cos(angle)
        picture += line(f'M{top} 80L{x:.1f} {y:.1f}', '#3a2a5a', 3) + circle(x, y, 26, 'url(#m)')
    return picture


# The Moon passes in front of the Sun

STARS = [(r.randint(0, 640), r.randint(0, 330), r.choice((1.2, 1.8, 2.4))) for r in [random.Random(3)] for _ in range(70)]


def eclipse(progress):
    distance = 660 * progress - 330
    night = max(0, 1 - abs(distance) / 170) ** 3

    def shade(day, dark):
        return '#%02x%02x%02x' % tuple(int(a + (b - a) * night) for a, b in zip(day, dark))

    picture = rect(0, 0, 640, 480, shade((120, 196, 245), (12, 14, 44)))
    picture += f'<g opacity="{max(0, night * 1.6 - .6):.2f}">' + ''.join(circle(*star, '#fff') for star in STARS) + '</g>'
    for radius, glow in ((190, .10), (150, .16), (124, .25)):
        picture += circle(320, 190, radius, '#fff3c4', f'opacity="{glow * (.5 + night):.2f}"')
    picture += circle(320, 190, 100, '#ffd84a') + circle(320 + distance, 190 - distance * .12, 101, shade((104, 178, 228), (8, 9, 30)))
    picture += path('M0 400Q120 350 240 388T470 372T640 384V480H0Z', shade((74, 160, 96), (14, 26, 40)))
    picture += rect(440, 330, 70, 54, shade((230, 90, 70), (40, 24, 44))) + path('M428 332L475 290L522 332Z', shade((140, 60, 60), (26, 16, 34)))
    return picture + rect(466, 346, 18, 20, '#ffe27a' if night > .4 else '#bfe3f7')


film('tv-film-and-books/running-man', running_man())
film('science-and-inventions/newtons-cradle', (cradle(i / 38) for i in range(152)))
film('science-and-inventions/eclipse', (eclipse(i / 199) for i in range(200)))

#!/usr/bin/env python3
"""Makes the game's short sounds: tools/sounds.py [FOLDER]"""
import math
import struct
import sys
import wave

RATE = 22050


def bell(time, pitch):
    """A struck bell: partials that aren't quite harmonic, the higher ones fading first."""
    partials = [(1, 1.0, 7), (2.01, 0.5, 11), (3.03, 0.25, 17), (4.2, 0.12, 25)]
    return sum(loud * math.exp(-fade * time) * math.sin(2 * math.pi * pitch * part * time)
               for part, loud, fade in partials) if time >= 0 else 0


def coin(time):
    """Two rising notes, as of a coin on a counter."""
    return 0.7 * bell(time, 1319) + bell(time - 0.07, 1976)


SOUNDS = {"coin": (coin, 0.65)}

folder = sys.argv[1] if len(sys.argv) > 1 else "content/audio/once"
for name, (sound, seconds) in SOUNDS.items():
    count = int(RATE * seconds)
    samples = [sound(i / RATE) * min(1, i / 40, (count - i) / 400) for i in range(count)]
    loudest = max(map(abs, samples))
    with wave.open(f"{folder}/{name}.wav", "wb") as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(b"".join(struct.pack("<h", int(26000 * sample / loudest)) for sample in samples))

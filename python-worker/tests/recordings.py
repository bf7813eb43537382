"""Real recordings for the tests, made on the spot."""

import os
import subprocess
import wave
from fractions import Fraction
from pathlib import Path

import av
import numpy as np


def record(path: Path, codec: str, seconds: float, rate: int = 44_100, channels: int = 2) -> Path:
    """A tone, encoded as a dictaphone or a phone would."""
    with av.open(str(path), "w") as container:
        stream = container.add_stream(codec, rate=rate)
        stream.layout = "stereo" if channels == 2 else "mono"
        _add_tone(container, stream, seconds)
    return path


def talk(path: Path, *turns: tuple[str, str]) -> list[tuple[float, float]]:
    """People with voices of their own speak in turn. Answers when each turn begins and ends.

    A voice of two letters is a language instead of English.
    """
    times: list[tuple[float, float]] = []
    speech = b""
    for voice, text in turns:
        begin = len(speech) / 32_000
        if len(voice) == 2:
            subprocess.run(["espeak-ng", "-v", voice, "-s", "150", "-w", path, text], check=True)
            with av.open(str(path)) as spoken:
                slower = av.AudioResampler("s16", "mono", 16_000)
                frames = [*spoken.decode(audio=0), None]
                for part in (part for frame in frames for part in slower.resample(frame)):
                    speech += part.to_ndarray().tobytes()
        else:
            subprocess.run(["flite", "-voice", voice, "-t", text, "-o", path], check=True)
            with wave.open(str(path)) as spoken:
                speech += spoken.readframes(spoken.getnframes())
        times.append((begin, len(speech) / 32_000))
        speech += bytes(16_000)
    with wave.open(str(path), "wb") as recording:
        recording.setparams((1, 2, 16_000, 0, "NONE", ""))
        recording.writeframes(speech)
    return times


def music(path: Path) -> Path:
    """A low flute, in which a model for speech hears a "you."."""
    time = np.arange(8_000) / 16_000
    breath = np.minimum(1, time / 0.02) * np.exp(-0.3 * time)
    notes = [
        breath * sum(loud * np.sin(2 * np.pi * pitch * time * n) for n, loud in [(1, 1), (2, 0.2)])
        for pitch in [196, 165, 174.5, 131, 147, 220, 196, 131] * 2
    ]
    with wave.open(str(path), "wb") as recording:
        recording.setparams((1, 2, 16_000, 0, "NONE", ""))
        recording.writeframes((8_000 * np.concatenate(notes)).astype("<i2"))
    return path


def silence(path: Path, hours: float) -> Path:
    """Takes long to convert, but neither time to make nor room on the disk."""
    length = int(hours * 3600) * 2 * 16_000
    with wave.open(str(path), "wb") as recording:
        recording.setparams((1, 2, 16_000, 0, "NONE", ""))
    with open(path, "r+b") as recording:
        recording.seek(-4, os.SEEK_END)
        recording.write(length.to_bytes(4, "little"))
        recording.truncate(recording.tell() + length)
    return path


def damage(recording: Path, number: int, damaged: bytes) -> None:
    """Writes over one packet of the sound."""
    with av.open(str(recording)) as container:
        packet = [packet for packet in container.demux(audio=0)][number]
        place, size = packet.pos, packet.size
    with open(recording, "r+b") as file:
        file.seek(place)
        file.write(damaged.ljust(size, b"\0"))


def call(path: Path, *tracks: tuple[float, float]) -> Path:
    """A recorded call with a track for each person, who is heard from one second to another."""
    with av.open(str(path), "w") as container:
        streams = [container.add_stream("aac", rate=44_100) for _ in tracks]
        for stream, (start, end) in zip(streams, tracks):
            _add_tone(container, stream, end - start, start)
    return path


def film(path: Path, seconds: int, sound_from: int) -> Path:
    """A video whose sound begins later than its picture."""
    with av.open(str(path), "w") as container:
        picture = container.add_stream("mpeg4", rate=10)
        picture.width = picture.height = 64
        picture.thread_count = 1
        sound = container.add_stream("aac", rate=44_100)
        for _ in range(seconds * 10):
            frame = av.VideoFrame.from_ndarray(np.zeros((64, 64, 3), np.uint8), format="rgb24")
            container.mux(picture.encode(frame.reformat(format="yuv420p")))
        container.mux(picture.encode(None))
        _add_tone(container, sound, seconds - sound_from, start=sound_from)
    return path


def _add_tone(container, stream, seconds: float, start: float = 0) -> None:
    rate, layout = stream.rate, stream.layout.name
    tone = 0.4 * np.sin(2 * np.pi * 440 * np.arange(int(seconds * rate)) / rate)
    samples = np.tile(tone.astype(np.float32), (len(stream.layout.channels), 1))
    sound = av.AudioFrame.from_ndarray(samples, format="fltp", layout=layout)
    sound.sample_rate = rate
    position = int(start * rate)
    for frame in av.AudioResampler(stream.format.name, layout, rate).resample(sound):
        frame.pts = position
        position += frame.samples
        container.mux(stream.encode(frame))
    container.mux(stream.encode(None))


def picture(path: Path) -> Path:
    encoder = av.CodecContext.create("png", "w")
    encoder.width = encoder.height = 48
    encoder.pix_fmt, encoder.time_base = "rgb24", Fraction(1)
    grey = av.VideoFrame.from_ndarray(np.full((48, 48, 3), 200, np.uint8), format="rgb24")
    path.write_bytes(b"".join(bytes(packet) for packet in encoder.encode(grey)))
    return path

"""A long recording in pieces that a computer has the memory to listen to."""

from collections.abc import Iterator
from pathlib import Path

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE, as_numbers
from kelpwick_worker.tracks import speech_blocks

BREATH = SPEECH_RATE // 2
"""Samples in which nobody should be speaking where a piece ends."""


def speech_pieces(recording: Path, minutes: int) -> Iterator[tuple[float, np.ndarray]]:
    """The second at which each piece begins, and its samples from -1 to 1.

    `minutes` are the most that a piece has; a breath may end it after two thirds of them.
    """
    longest = minutes * 60 * SPEECH_RATE
    begin = 0
    waiting = bytearray()
    for block in speech_blocks(recording):
        waiting += block
        if len(waiting) > 2 * longest:
            end = _quietest(waiting, longest * 2 // 3, longest)
            yield begin / SPEECH_RATE, as_numbers(waiting[: 2 * end])
            del waiting[: 2 * end]
            begin += end
    if waiting:
        yield begin / SPEECH_RATE, as_numbers(waiting)


def _quietest(samples: bytearray, shortest: int, longest: int) -> int:
    """Where the piece may end, so that no word is cut in two."""
    possible = np.frombuffer(samples, "<i2", longest - shortest, offset=2 * shortest)
    breaths = possible.reshape(-1, BREATH)
    loudness = breaths.max(axis=1).astype(int) - breaths.min(axis=1)
    return shortest + int(loudness.argmin()) * BREATH + BREATH // 2

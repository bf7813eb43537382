"""A long recording in pieces that a computer has the memory to recognise."""

from pathlib import Path
from typing import Iterator

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE, as_numbers, open_recording, speech_blocks

SHORTEST, LONGEST = 10 * 60 * SPEECH_RATE, 15 * 60 * SPEECH_RATE
"""Samples of a piece. Recognition takes some 50 MB for each minute that it is given at once."""
BREATH = SPEECH_RATE // 2
"""Samples in which nobody should be speaking where a piece ends."""


def speech_pieces(recording: Path) -> Iterator[tuple[float, np.ndarray]]:
    """The second at which each piece begins, and its samples from -1 to 1."""
    begin = 0
    waiting = bytearray()
    with open_recording(recording) as container:
        for block in speech_blocks(container):
            waiting += block
            if len(waiting) > 2 * LONGEST:
                end = _quietest(waiting)
                yield begin / SPEECH_RATE, as_numbers(waiting[: 2 * end])
                del waiting[: 2 * end]
                begin += end
    if waiting:
        yield begin / SPEECH_RATE, as_numbers(waiting)


def _quietest(samples: bytearray) -> int:
    """Where the piece may end, so that no word is cut in two."""
    possible = np.frombuffer(samples, "<i2", LONGEST - SHORTEST, offset=2 * SHORTEST)
    breaths = possible.reshape(-1, BREATH)
    loudness = breaths.max(axis=1).astype(int) - breaths.min(axis=1)
    return SHORTEST + int(loudness.argmin()) * BREATH + BREATH // 2

"""Everything that is said in a recording: recorders of calls give each person a track."""

from collections.abc import Iterator
from contextlib import ExitStack
from itertools import zip_longest
from pathlib import Path

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE, open_recording, track_blocks


def speech_blocks(recording: Path) -> Iterator[bytes]:
    """Speech samples of all tracks together, about a second at a time."""
    with ExitStack() as opened:
        container = opened.enter_context(open_recording(recording))
        # Telephones add a track for headphones that nothing else can play.
        first, *others = [
            number for number, track in enumerate(container.streams.audio) if track.codec_context
        ] or [0]
        blocks = track_blocks(container, first)
        if others:
            # Each is read through a file of its own, as far as the others have come.
            containers = [opened.enter_context(open_recording(recording)) for _ in others]
            blocks = _together([blocks, *map(track_blocks, containers, others)])
        yield from blocks


def _together(tracks: list[Iterator[bytes]]) -> Iterator[bytes]:
    for second in zip_longest(*map(_seconds, tracks), fillvalue=b""):
        mixed = np.zeros(max(map(len, second)) // 2, np.int32)
        for samples in second:
            mixed[: len(samples) // 2] += np.frombuffer(samples, "<i2")
        yield mixed.clip(-32_768, 32_767).astype("<i2").tobytes()


def _seconds(blocks: Iterator[bytes]) -> Iterator[bytes]:
    """The same samples, exactly a second at a time."""
    waiting = bytearray()
    for block in blocks:
        waiting += block
        while len(waiting) >= 2 * SPEECH_RATE:
            yield bytes(waiting[: 2 * SPEECH_RATE])
            del waiting[: 2 * SPEECH_RATE]
    yield bytes(waiting)

"""Voices for trying speaker identification without a model: whoever asks is the interviewer."""

import time
from collections.abc import Callable
from typing import Any

from kelpwick_worker.voices import SpeakerCounts, Voice


def invent_voices(
    segments: list[dict[str, Any]], counts: SpeakerCounts, tell: Callable[[float], None]
) -> list[Voice]:
    """With more than two speakers, the others take turns at answering."""
    answering = max(1, (counts.exactly or counts.at_least or 2) - 1)
    alone = 1 in (counts.exactly, counts.at_most)
    waiting = min(4, 1 + segments[-1]["end"] / 1500)
    voices = []
    questions = 0
    for number, segment in enumerate(segments, 1):
        time.sleep(waiting / len(segments))
        tell(number / len(segments))
        asked = segment["text"].rstrip().endswith("?")
        questions += asked
        speaker = 0 if asked or alone else 1 + questions % answering
        if len(segment["text"].split()) > 1:  # One word is too little to know a voice by.
            voices.append(Voice(segment["start"], segment["end"], speaker))
    return voices

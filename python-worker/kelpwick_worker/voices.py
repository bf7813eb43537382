"""Who speaks when, and whose words a line therefore holds."""

from itertools import groupby
from typing import Any, NamedTuple

import numpy as np

NEEDS_REVIEW = "Needs review"
"""The speaker of a line that no voice could be given to."""
CLEAR_SHARE = 2 / 3
"""The part of a line's sound that one voice must have."""

ENOUGH_TO_CUT = 1
"""Seconds that each must speak at a stretch when a line is cut between two. Less may be misheard."""
WORD_END = 0.1
"""Seconds before its end at which a word is heard for sure: the silence before it may be counted in."""


class Voice(NamedTuple):
    start: float
    end: float
    speaker: int


class SpeakerCounts(NamedTuple):
    exactly: int | None
    at_least: int | None
    at_most: int | None


def speaker_labels(segments: list[dict[str, Any]], voices: list[Voice]) -> list[str]:
    """A label for each line; whoever speaks first is SPEAKER_00."""
    heard = np.array(voices, dtype=float).reshape(-1, 3)
    names: dict[int, str] = {}
    labels = []
    for segment in segments:
        speaker = _speaker(segment, heard)
        if speaker is None:
            labels.append(NEEDS_REVIEW)
        else:
            labels.append(names.setdefault(speaker, f"SPEAKER_{len(names):02}"))
    return labels


def _speaker(segment: dict[str, Any], heard: np.ndarray) -> int | None:
    seconds: dict[int, float] = {}
    for spoken in segment.get("words") or [segment]:
        overlap = np.minimum(heard[:, 1], spoken["end"]) - np.maximum(heard[:, 0], spoken["start"])
        for voice in np.flatnonzero(overlap > 0):
            speaker = int(heard[voice, 2])
            seconds[speaker] = seconds.get(speaker, 0) + float(overlap[voice])
    if not seconds:
        return None
    speaker = max(seconds, key=seconds.__getitem__)
    return speaker if seconds[speaker] >= CLEAR_SHARE * sum(seconds.values()) else None


def one_voice_each(words: list[dict[str, Any]], voices: list[Voice]) -> list[list[dict[str, Any]]]:
    """Recognised without full stops and pauses, a line may hold a question and its answer."""
    heard = np.array([voice for voice in voices if voice.end - voice.start >= ENOUGH_TO_CUT])
    if not len(heard):
        return [words]

    def speaker(word: dict[str, Any]) -> int:
        moment = word["end"] - WORD_END
        away = np.maximum(heard[:, 0] - moment, moment - heard[:, 1])
        return int(heard[away.argmin(), 2])

    parts = [list(own) for _, own in groupby(words, key=speaker)]
    lasting = all(own[-1]["end"] - own[0]["start"] >= ENOUGH_TO_CUT for own in parts)
    return parts if lasting else [words]


def summary(
    segments: list[dict[str, Any]], labels: list[str], voices: list[Voice], expected: int | None
) -> dict[str, Any]:
    """What the application tells the researcher about the result."""
    speakers = sorted(set(labels) - {NEEDS_REVIEW})
    per_speaker = {}
    for label in [*speakers, NEEDS_REVIEW]:
        own = [segment for segment, given in zip(segments, labels) if given == label]
        if own:
            seconds = sum(segment["end"] - segment["start"] for segment in own)
            per_speaker[label] = {"segments": len(own), "speaking_time_s": round(seconds, 1)}
    result = {
        "speakers": speakers,
        "speaker_count": len(speakers),
        "per_speaker": per_speaker,
        "needs_review_segments": labels.count(NEEDS_REVIEW),
        "single_speaker": len({voice.speaker for voice in voices}) == 1,
    }
    return result | ({"requested_speakers": expected} if expected else {})

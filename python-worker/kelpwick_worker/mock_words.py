"""The words of the invented interview, spread over a recording of any length."""

import time
from collections.abc import Iterator
from itertools import count

from kelpwick_worker.mock_interview import EXCHANGES, RETURNS
from kelpwick_worker.words import Word

SHORT_PAUSE, LONG_PAUSE = 0.6, 2.6
"""Seconds, well on either side of the pause that ends a turn."""


def spoken_words(length: float) -> Iterator[Word]:
    """Hands the words out over a few seconds, however long the recording is."""
    words: list[Word] = []
    for sentence in _sentences():
        spoken = _speak(sentence, words[-1].end + _pause(sentence, words) if words else 0.4)
        if words and spoken[-1].end > length:
            break
        words += spoken
    stretch = length / (words[-1].end + 0.4)
    waiting = min(6, 1.5 + length / 1200)
    for text, start, end in words:
        time.sleep(waiting / len(words))
        yield Word(text, start * stretch, end * stretch)


def _sentences() -> Iterator[str]:
    for turn in count():
        for place, (question, *answers) in enumerate(EXCHANGES):
            again = turn and RETURNS[(turn + place) % len(RETURNS)]
            yield again + question[0].lower() + question[1:] if again else question
            yield from answers


def _pause(sentence: str, before: list[Word]) -> float:
    """Some sentences need a moment, always the same ones."""
    return LONG_PAUSE if (len(sentence) + len(before)) % 5 == 0 else SHORT_PAUSE


def _speak(sentence: str, start: float) -> list[Word]:
    words = []
    for text in sentence.split():
        end = start + 0.12 + 0.04 * len(text)
        words.append(Word(f" {text}", start, end))
        start = end + (0.15 if text.endswith(",") else 0.04)
    return words

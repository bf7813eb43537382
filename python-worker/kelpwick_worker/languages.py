"""Which languages are spoken, as far as a Whisper model can tell."""

from collections import Counter
from collections.abc import Callable
from typing import Any

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE

SURE = 0.75
"""The chance of a language that a model hears well. Of far voices, a wrong one can get 0.65."""
USUAL = 0.25
"""The chance that a language has on average when it is spoken for a good part of the time."""
EXCLUDED = 0.05
"""No language that is spoken gets so small a chance, and few others a greater one."""
AT_ONCE = 30 * SPEECH_RATE
"""Samples that a model listens to for a language."""
PLACES = 5
"""An interview may begin in another language than the one it is held in."""
OFFERED = {*"en de fr es it nl pt pl sv da no fi tr ar hi ur zh ja ko ru uk".split()}
"""What can be chosen for an interview. Far voices that speak it can sound like Welsh or Latin."""
ALIKE = {"no": "nn", "hi": "ur", "ur": "hi", "zh": "yue"}
"""Languages that sound like one to a model, which then names either."""

Chances = dict[str, float]
"""By language."""


class KnownLanguages:
    """A model that in doubt hears one of the languages that are spoken in the recording.

    Otherwise a few words in an accent, or far from the microphone, could come out as Welsh.
    """

    def __init__(self, model: Any) -> None:
        self._model = model
        self._known: set[str] = set()
        self._heard: Counter[str] = Counter()
        self._listen: Callable[[], list[Chances]] | None = None

    def __getattr__(self, name: str) -> Any:
        return getattr(self._model, name)

    def in_doubt(self, listen: Callable[[], list[Chances]]) -> None:
        """At the first doubt about a piece, `listen` answers what is heard at some places of it."""
        self._listen = listen

    def detect_language(self, sounds: Any) -> list[list[tuple[str, float]]]:
        """For each sound the languages and their chances, the one to write it down in first."""
        found = self._model.detect_language(sounds)
        self._known |= {_name(token) for (token, chance), *_ in found if chance >= SURE}
        if self._listen and any(_name(token) not in self._known for (token, _), *_ in found):
            heard, self._listen = self._listen(), None
            self._known = self._known | _spoken(heard) or {_likeliest(heard)}
        found = [sorted(chances, key=self._is_unknown) for chances in found]
        self._heard.update(_name(token) for (token, _), *_ in found)
        return found

    def heard_most(self) -> str | None:
        return next((language for language, _ in self._heard.most_common(1)), None)

    def _is_unknown(self, language: tuple[str, float]) -> bool:
        return _name(language[0]) not in self._known


def _spoken(heard: list[Chances]) -> set[str]:
    """Those that are usual, or sure somewhere."""
    sums = _added_up(heard)
    usual = {language for language in OFFERED if sums[language] >= USUAL * len(heard)}
    sure = {language for chances in heard for language in chances if chances[language] >= SURE}
    return usual | sure


def _likeliest(heard: list[Chances]) -> str:
    return _added_up(heard).most_common(1)[0][0]


def _added_up(heard: list[Chances]) -> Counter[str]:
    sums = Counter[str]()
    for chances in heard:
        sums.update(chances)
    return sums


def _name(token: str) -> str:
    """Models write languages as "<|en|>"."""
    return token.strip("<|>")


def heard_at_places(model: Any, speech: np.ndarray) -> list[Chances]:
    places = min(PLACES, -(-len(speech) // AT_ONCE))
    starts = [place * len(speech) // places for place in range(places)]
    return [dict(model.detect_language(speech[start : start + AT_ONCE])[2]) for start in starts]


def spoken_instead(heard: list[Chances], chosen: str) -> str | None:
    """The language that is heard where the chosen one isn't spoken at all."""
    possible = {chosen, ALIKE.get(chosen)}
    for chances in heard:
        if sum(chances.get(language, 0) for language in possible) > EXCLUDED:
            return None
    return _likeliest(heard)

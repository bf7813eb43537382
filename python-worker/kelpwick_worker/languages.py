"""Which language is spoken, as far as a Whisper model can tell."""

from collections import Counter
from typing import Any

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE

SURE = 0.5
"""The chance that a model gives a language that it knows well when it hears it."""
EXCLUDED = 0.05
"""No language that is spoken gets so small a chance, and few others a greater one."""
AT_ONCE = 30 * SPEECH_RATE
"""Samples that a model listens to for a language."""
PLACES = 5
"""An interview may begin in another language than the one it is held in."""
ALIKE = {"no": "nn", "hi": "ur", "ur": "hi", "zh": "yue"}
"""Languages that sound like one to a model, which then names either."""


class KnownLanguages:
    """A model that in doubt hears one of the languages that it was sure of before.

    Otherwise a few words in an accent could come out as Welsh, or in Hebrew letters.
    """

    def __init__(self, model: Any) -> None:
        self._model = model
        self._known: set[str] = set()
        self._heard: Counter[str] = Counter()

    def __getattr__(self, name: str) -> Any:
        return getattr(self._model, name)

    def detect_language(self, sounds: Any) -> list[list[tuple[str, float]]]:
        """For each sound the languages and their chances, the one to write it down in first."""
        found = [self._known_first(chances) for chances in self._model.detect_language(sounds)]
        self._heard.update(languages[0][0] for languages in found)
        return found

    def heard_most(self) -> str | None:
        # Models write them as "<|en|>".
        return next((language.strip("<|>") for language, _ in self._heard.most_common(1)), None)

    def _known_first(self, chances: list[tuple[str, float]]) -> list[tuple[str, float]]:
        likeliest, chance = chances[0]
        if chance >= SURE:
            self._known.add(likeliest)
        return sorted(chances, key=lambda language: language[0] not in self._known)


def spoken_instead(model: Any, speech: np.ndarray, chosen: str) -> str | None:
    """The language that is heard where the chosen one isn't spoken at all."""
    possible = {chosen, ALIKE.get(chosen)}
    places = min(PLACES, max(1, len(speech) // AT_ONCE))
    heard = []
    for place in range(places):
        start = place * len(speech) // places
        language, _, chances = model.detect_language(speech[start : start + AT_ONCE])
        if sum(chance for name, chance in chances if name in possible) > EXCLUDED:
            return None
        heard.append(language)
    return Counter(heard).most_common(1)[0][0]

"""Speech recognition with a Whisper model in the CTranslate2 layout."""

import copy
import os
from collections.abc import Iterator
from itertools import pairwise
from pathlib import Path
from typing import Any

import numpy as np

from kelpwick_worker.languages import Chances, KnownLanguages, heard_at_places, spoken_instead
from kelpwick_worker.recording import SPEECH_RATE
from kelpwick_worker.speech_pieces import speech_pieces
from kelpwick_worker.step import StepError
from kelpwick_worker.words import PAUSE, SENTENCE_ENDS, Word, lines, spoken

MODEL_FILES = ["model.bin", "config.json", "tokenizer.json"]
"""Without any of them the library would look for it on the internet."""

MINUTES_AT_ONCE = 15
"""Recognition takes some 50 MB for each minute that it is given at once."""

GAP, SPOKEN = 2, 1
"""Seconds without a word, and of speech in them, that are listened to once more."""

STATEMENT = {
    "min_silence_duration_ms": 1000 * PAUSE,
    "min_speech_duration_ms": 500,
    "speech_pad_ms": 200,
    "max_speech_duration_s": 30,
}
"""What is listened to by itself then. Out of a breath, the model would make up a word."""

NO_SPEECH, UNLIKELY = 0.6, -1
"""What the model takes for something else than speech and can't make words of, as music."""

REPETITIVE = 2.4
"""Times that compressed text is smaller where the model only repeats itself. What people say comes to 1.7."""


def recognise(
    recording: Path, model_dir: str, language: str, result: dict[str, Any]
) -> Iterator[Word]:
    """Adds to the result which language is spoken, where that isn't known.

    As `language` if none was chosen, and as `spoken_instead` if it is not the chosen one.
    """
    folder = _model_folder(model_dir)
    # Threads that wait for each other by spinning would bring every other program to a halt.
    os.environ.setdefault("GOMP_SPINCOUNT", "1000")
    try:
        import faster_whisper
    except ImportError as problem:
        raise StepError(
            "Speech recognition is not installed: the Python package faster-whisper is missing."
        ) from problem
    model = faster_whisper.WhisperModel(
        str(folder), device="cpu", compute_type="int8", local_files_only=True
    )
    if model.model.n_mels != len(model.feature_extractor.mel_filters):
        raise _incomplete("preprocessor_config.json")
    if language != "auto" and language not in model.supported_languages:
        # The library would take it for English without a word.
        raise StepError("The transcription model does not know the language of this interview.")
    return _Listener(faster_whisper, model, language, result).words(recording)


class _Listener:
    def __init__(self, library: Any, model: Any, language: str, result: dict[str, Any]) -> None:
        self._speech_parts = library.vad.get_speech_timestamps
        self._model = model
        self._unbiased = copy.copy(model)
        self._pipeline = library.BatchedInferencePipeline
        self._language = None if language == "auto" else language
        self._result = result
        if not self._language:
            model.model = KnownLanguages(model.model)

    def words(self, recording: Path) -> Iterator[Word]:
        is_compared = not self._language or not self._model.model.is_multilingual
        for begin, speech in speech_pieces(recording, MINUTES_AT_ONCE):
            parts = self._speech_parts(speech)
            if not parts:
                continue  # Asked for the language of silence, some versions of the library fail.
            if not self._language:
                self._model.model.in_doubt(lambda: self._languages(speech, parts))
            if not is_compared:
                instead = spoken_instead(self._languages(speech, parts), self._language)
                if instead:
                    self._result["spoken_instead"] = instead
                is_compared = True
            yield from _later(begin, self._all_words(speech))
            if not self._language:
                self._result["language"] = self._model.model.heard_most()

    def _languages(self, speech: np.ndarray, parts: list[dict[str, int]]) -> list[Chances]:
        """Without the pauses."""
        spoken = [speech[part["start"] : part["end"]] for part in parts]
        return heard_at_places(self._unbiased, np.concatenate(spoken))

    def _all_words(self, speech: np.ndarray, is_again: bool = False) -> Iterator[Word]:
        """What is left out is listened to by itself, and then each statement that is still left out.

        Otherwise a question would be missing that was asked in another language than its answer.
        """

        def between(start: float, end: float) -> np.ndarray:
            return speech[int(start * SPEECH_RATE) : int(end * SPEECH_RATE)]

        def left_out(start: float, end: float) -> list[Word]:
            stretch = between(start, end)
            statements = self._statements(stretch)
            if not statements:
                return doubtful
            words = (
                self._to_end(stretch, statements) if is_again else self._all_words(stretch, True)
            )
            again = [*_later(start, words)]
            known = {_letters(word) for word in again}
            return [*again, *(word for word in doubtful if _letters(word) not in known)]

        heard_until = 0.0
        doubtful: list[Word] = []
        for line in lines(self._words(speech)):
            # A word that takes seconds hides what was said in them, and its line comes too early.
            if any(self._statements(between(word.start, word.end)) for word in line):
                doubtful += line
                continue
            yield from left_out(heard_until, line[0].start)
            yield from line
            heard_until = max(heard_until, line[-1].end)
            doubtful = []
        yield from left_out(heard_until, len(speech) / SPEECH_RATE)

    def _to_end(self, speech: np.ndarray, statements: list[dict[str, float]]) -> list[Word]:
        """Each statement whole: where the model would have to repeat itself, it leaves out the rest."""
        words = [*self._words(speech, statements)]
        for statement in statements:
            start, end = statement["start"], statement["end"]
            heard = _until_gap([word for word in words if start <= word.start < end])
            if not heard or heard[-1].end > end - GAP or heard[-1].start < start + SPOKEN:
                continue
            last = heard[-1]
            rest = last.end if last.text.endswith(SENTENCE_ENDS) else last.start  # Cut off there.
            again = self._to_end(speech, [{"start": rest, "end": end}])
            if again:
                words = [*(word for word in words if not rest <= word.start < end), *again]
        return sorted(words, key=lambda word: word.start)

    def _statements(self, speech: np.ndarray) -> list[dict[str, float]]:
        """What is said, where it is enough to be missed."""
        if len(speech) <= GAP * SPEECH_RATE:
            return []
        statements = [
            {edge: sample / SPEECH_RATE for edge, sample in part.items()}
            for part in self._speech_parts(speech, **STATEMENT)
        ]
        seconds = sum(statement["end"] - statement["start"] for statement in statements)
        return statements if seconds >= SPOKEN else []

    def _words(
        self, speech: np.ndarray, statements: list[dict[str, float]] | None = None
    ) -> Iterator[Word]:
        # In batches: one after the other, whole passages would be missing without a sign.
        # Each time anew, since a pipeline remembers when it heard its last word.
        segments, _ = self._pipeline(self._model).transcribe(
            speech,
            language=self._language,
            multilingual=not self._language,  # Otherwise the first half minute decides for all.
            word_timestamps=True,
            batch_size=4,
            clip_timestamps=statements,
            no_repeat_ngram_size=10,  # The only way out of "Yeah. Yeah. Yeah."
        )
        for segment in segments:
            if segment.compression_ratio > REPETITIVE and not statements:
                continue  # Left out, it is listened to again.
            if segment.no_speech_prob < NO_SPEECH or segment.avg_logprob > UNLIKELY:
                words = segment.words or []
                yield from spoken(Word(word.word, word.start, word.end) for word in words)


def _until_gap(words: list[Word]) -> list[Word]:
    for place, (word, following) in enumerate(pairwise(words), 1):
        if following.start - word.end > GAP:
            return words[:place]
    return words


def _letters(word: Word) -> str:
    return word.text.strip(" .,?!…").lower()


def _later(seconds: float, words: Iterator[Word]) -> Iterator[Word]:
    for text, start, end in words:
        yield Word(text, seconds + start, seconds + end)


def _model_folder(model_dir: str) -> Path:
    folder = Path(model_dir).resolve()
    if not model_dir or not folder.is_dir():
        raise StepError("The folder of the transcription model could not be found.")
    for name in MODEL_FILES:
        if not (folder / name).is_file():
            raise _incomplete(name)
    return folder


def _incomplete(missing: str) -> StepError:
    return StepError(
        f"The transcription model is incomplete: {missing} is missing from its folder."
    )

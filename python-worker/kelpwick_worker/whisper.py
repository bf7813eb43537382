"""Speech recognition with a Whisper model in the CTranslate2 layout."""

import os
from pathlib import Path
from typing import Any, Iterator

import numpy as np

from kelpwick_worker.languages import KnownLanguages, spoken_instead
from kelpwick_worker.recording import SPEECH_RATE
from kelpwick_worker.speech_pieces import speech_pieces
from kelpwick_worker.step import StepError
from kelpwick_worker.words import Word

MODEL_FILES = ["model.bin", "config.json", "tokenizer.json"]
"""Without any of them the library would look for it on the internet."""

MINUTES_AT_ONCE = 15
"""Recognition takes some 50 MB for each minute that it is given at once."""

GAP = 2
"""Seconds of speech without a word that are listened to once more."""

NO_SPEECH, UNLIKELY = 0.6, -1
"""What the model takes for something else than speech and can't make words of, as music."""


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
    def __init__(
        self, library: Any, model: Any, language: str, result: dict[str, Any]
    ) -> None:
        self._speech_parts = library.vad.get_speech_timestamps
        self._model = model
        self._pipeline = library.BatchedInferencePipeline
        self._language = None if language == "auto" else language
        self._result = result
        if not self._language:
            model.model = KnownLanguages(model.model)

    def words(self, recording: Path) -> Iterator[Word]:
        is_compared = not self._language or not self._model.model.is_multilingual
        for begin, speech in speech_pieces(recording, MINUTES_AT_ONCE):
            if not self._speech_parts(speech):
                continue  # Asked for the language of silence, some versions of the library fail.
            if not is_compared:
                self._compare_language(speech)
                is_compared = True
            yield from _later(begin, self._all_words(speech))
            if not self._language:
                self._result["language"] = self._model.model.heard_most()

    def _compare_language(self, speech: np.ndarray) -> None:
        instead = spoken_instead(self._model, self._spoken(speech), self._language)
        if instead:
            self._result["spoken_instead"] = instead

    def _spoken(self, speech: np.ndarray) -> np.ndarray:
        """Without the pauses."""
        parts = [speech[part["start"] : part["end"]] for part in self._speech_parts(speech)]
        return np.concatenate([speech[:0], *parts])

    def _all_words(self, speech: np.ndarray) -> Iterator[Word]:
        heard_until = 0.0
        for word in self._words(speech):
            yield from self._left_out(speech, heard_until, word.start)
            yield word
            heard_until = max(heard_until, word.end)
        yield from self._left_out(speech, heard_until, len(speech) / SPEECH_RATE)

    def _left_out(self, speech: np.ndarray, start: float, end: float) -> Iterator[Word]:
        """A question may be missing that was asked in another language than its answer."""
        if end - start > GAP:
            stretch = speech[int(start * SPEECH_RATE) : int(end * SPEECH_RATE)]
            if len(self._spoken(stretch)) >= GAP * SPEECH_RATE:
                yield from _later(start, self._words(stretch))

    def _words(self, speech: np.ndarray) -> Iterator[Word]:
        # In batches: one after the other, whole passages would be missing without a sign.
        # Each time anew, since a pipeline remembers when it heard its last word.
        segments, _ = self._pipeline(self._model).transcribe(
            speech,
            language=self._language,
            multilingual=not self._language,  # Otherwise the first half minute decides for all.
            word_timestamps=True,
            batch_size=4,
            no_repeat_ngram_size=10,  # The only way out of "Yeah. Yeah. Yeah."
        )
        for segment in segments:
            if segment.no_speech_prob < NO_SPEECH or segment.avg_logprob > UNLIKELY:
                for word in segment.words or []:
                    yield Word(word.word, word.start, word.end)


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

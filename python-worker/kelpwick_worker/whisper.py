"""Speech recognition with a Whisper model in the CTranslate2 layout."""

import os
from pathlib import Path
from typing import Any, Callable, Iterator

import numpy as np

from kelpwick_worker.speech_pieces import speech_pieces
from kelpwick_worker.step import StepError
from kelpwick_worker.words import Word

MODEL_FILES = ["model.bin", "config.json", "tokenizer.json"]
"""Without any of them the library would look for it on the internet."""

MINUTES_AT_ONCE = 15
"""Recognition takes some 50 MB for each minute that it is given at once."""


def recognise(recording: Path, model_dir: str, language: str) -> Iterator[Word]:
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
    has_speech = faster_whisper.vad.get_speech_timestamps
    pipeline = faster_whisper.BatchedInferencePipeline(model)
    return _words(pipeline, has_speech, recording, None if language == "auto" else language)


def _words(
    pipeline: Any, has_speech: Callable[[np.ndarray], Any], recording: Path, language: str | None
) -> Iterator[Word]:
    for begin, speech in speech_pieces(recording, MINUTES_AT_ONCE):
        if not language and not has_speech(speech):
            continue  # Asked for the language of silence, some versions of the library fail.
        # In batches: one after the other, whole passages would be missing without a sign.
        segments, heard = pipeline.transcribe(
            speech,
            language=language,
            word_timestamps=True,
            batch_size=4,
            no_repeat_ngram_size=10,  # The only way out of "Yeah. Yeah. Yeah."
        )
        for segment in segments:
            # A piece without words says nothing about the language of the others.
            language = heard.language
            for word in segment.words or []:
                yield Word(word.word, begin + word.start, begin + word.end)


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

"""Tells voices apart with the segmentation and embedding models of sherpa-onnx."""

import os
import sys
from collections.abc import Callable, Iterator
from pathlib import Path
from typing import Any, NamedTuple

import numpy as np

from kelpwick_worker.recording import SPEECH_RATE, open_recording, recording_length
from kelpwick_worker.same_voices import same_voices
from kelpwick_worker.speech_pieces import speech_pieces
from kelpwick_worker.step import StepError
from kelpwick_worker.voices import SpeakerCounts, Voice

FILES_MISSING = "Kelpwick’s speaker-identification files could not be loaded. " + (
    "Reinstalling Kelpwick should restore them."
    if getattr(sys, "frozen", False)
    else "The README says where they go."
)
LIKENESS = 0.5
"""How far apart two voices may sound and still be one person, when nobody said how many."""
LONG_LIKENESS = 0.35
"""The same for voices that were heard for up to a minute: one person's then hardly differ."""
MINUTES_AT_ONCE = 30
"""The library copies what it is given, and compares each second of it with all others."""
ENOUGH_TO_KNOW = 60
"""Seconds of a voice by which it is known again in the next piece."""
SHORT = 10 * 60
"""Seconds up to which a recording is listened to more closely: it has less of each voice."""


class _Someone(NamedTuple):
    """Whom the library told apart from the others in one piece of the recording."""

    heard: list[Voice]
    print: np.ndarray | None
    """What the voice sounds like; nothing when too little was heard."""


def hear_voices(
    recording: Path, model_dir: str, counts: SpeakerCounts, tell: Callable[[float], None]
) -> list[Voice]:
    models = Path(model_dir).resolve()
    segmentation, embedding = models / "segmentation.onnx", models / "embedding.onnx"
    if not model_dir or not (segmentation.is_file() and embedding.is_file()):
        raise StepError(FILES_MISSING)
    try:
        import sherpa_onnx
    except ImportError as problem:
        raise StepError(
            "Speaker identification is not installed: the Python package sherpa-onnx is missing."
        ) from problem

    with open_recording(recording) as container:
        length = recording_length(container) or 0

    def listen(speakers: int | None) -> list[Voice]:
        config = _config(sherpa_onnx, segmentation, embedding, speakers, length)
        if not config.validate():
            raise StepError(FILES_MISSING)
        pieces = list(_listen(sherpa_onnx, config, recording, length, tell))
        return _joined(pieces, speakers)

    voices = listen(counts.exactly)
    found = len({voice.speaker for voice in voices})
    fitting = min(max(found, counts.at_least or found), counts.at_most or found)
    return voices if counts.exactly or fitting == found else listen(fitting)


def _listen(
    library: Any, config: Any, recording: Path, length: float, tell: Callable[[float], None]
) -> Iterator[list[_Someone]]:
    diarization = library.OfflineSpeakerDiarization(config)
    extractor = library.SpeakerEmbeddingExtractor(config.embedding)
    for begin, speech in speech_pieces(recording, MINUTES_AT_ONCE):
        seconds = len(speech) / SPEECH_RATE

        def heard(chunks: int, all_chunks: int) -> int:
            tell((begin + seconds * chunks / all_chunks) / max(length, begin + seconds))
            return 0  # Anything else would stop the library.

        own: dict[int, list[Any]] = {}
        for part in diarization.process(speech, callback=heard).sort_by_start_time():
            own.setdefault(part.speaker, []).append(part)
        yield [
            _Someone(
                [Voice(begin + part.start, begin + part.end, speaker) for part in parts],
                _print(extractor, speech, parts),
            )
            for speaker, parts in own.items()
        ]


def _print(extractor: Any, speech: np.ndarray, parts: list[Any]) -> np.ndarray | None:
    """Taken from the longest parts, in which others are heard least."""
    stream = extractor.create_stream()
    seconds = 0.0
    for part in sorted(parts, key=lambda part: part.start - part.end):
        if seconds >= ENOUGH_TO_KNOW:
            break
        end = min(part.end, part.start + ENOUGH_TO_KNOW - seconds)
        sound = speech[int(part.start * SPEECH_RATE) : int(end * SPEECH_RATE)]
        stream.accept_waveform(SPEECH_RATE, sound)
        seconds += end - part.start
    stream.input_finished()
    return np.array(extractor.compute(stream)) if extractor.is_ready(stream) else None


def _joined(pieces: list[list[_Someone]], speakers: int | None) -> list[Voice]:
    """The voices of the whole recording: the library numbers those of each piece anew."""
    if len(pieces) == 1:
        return [voice for someone in pieces[0] for voice in someone.heard]
    known = [someone for piece in pieces for someone in piece if someone.print is not None]
    seconds = [
        min(ENOUGH_TO_KNOW, sum(voice.end - voice.start for voice in someone.heard))
        for someone in known
    ]
    people = same_voices([someone.print for someone in known], seconds, speakers, LONG_LIKENESS)
    return [
        voice._replace(speaker=person)
        for someone, person in zip(known, people)
        for voice in someone.heard
    ]


def _config(
    library: Any, segmentation: Path, embedding: Path, speakers: int | None, length: float
) -> Any:
    threads = min(4, os.cpu_count() or 1)
    return library.OfflineSpeakerDiarizationConfig(
        segmentation=library.OfflineSpeakerSegmentationModelConfig(
            pyannote=library.OfflineSpeakerSegmentationPyannoteModelConfig(
                model=str(segmentation), window_shift_ratio=0.2 if length < SHORT else 0.5
            ),
            num_threads=threads,
        ),
        embedding=library.SpeakerEmbeddingExtractorConfig(
            model=str(embedding), num_threads=threads
        ),
        clustering=library.FastClusteringConfig(num_clusters=speakers or -1, threshold=LIKENESS),
        min_duration_on=0.3,
        min_duration_off=0.5,
    )

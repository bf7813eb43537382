"""Tells voices apart with the segmentation and embedding models of sherpa-onnx."""

import os
import sys
from pathlib import Path
from typing import Any, Callable

from kelpwick_worker.recording import read_speech
from kelpwick_worker.step import StepError
from kelpwick_worker.voices import SpeakerCounts, Voice

FILES_MISSING = "Kelpwick’s speaker-identification files could not be loaded. " + (
    "Reinstalling Kelpwick should restore them."
    if getattr(sys, "frozen", False)
    else "The README says where they go."
)
LIKENESS = 0.5
"""How far apart two voices may sound and still be one person, when nobody said how many."""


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

    speech = read_speech(recording)

    def listen(speakers: int | None) -> list[Voice]:
        config = _config(sherpa_onnx, segmentation, embedding, speakers)
        if not config.validate():
            raise StepError(FILES_MISSING)
        result = sherpa_onnx.OfflineSpeakerDiarization(config).process(speech, callback=heard)
        return [Voice(part.start, part.end, part.speaker) for part in result.sort_by_start_time()]

    def heard(chunks: int, all_chunks: int) -> int:
        tell(chunks / all_chunks)
        return 0  # Anything else would stop the library.

    voices = listen(counts.exactly)
    found = len({voice.speaker for voice in voices})
    fitting = min(max(found, counts.at_least or found), counts.at_most or found)
    return voices if counts.exactly or fitting == found else listen(fitting)


def _config(library: Any, segmentation: Path, embedding: Path, speakers: int | None) -> Any:
    threads = min(4, os.cpu_count() or 1)
    return library.OfflineSpeakerDiarizationConfig(
        segmentation=library.OfflineSpeakerSegmentationModelConfig(
            pyannote=library.OfflineSpeakerSegmentationPyannoteModelConfig(model=str(segmentation)),
            num_threads=threads,
        ),
        embedding=library.SpeakerEmbeddingExtractorConfig(
            model=str(embedding), num_threads=threads
        ),
        clustering=library.FastClusteringConfig(num_clusters=speakers or -1, threshold=LIKENESS),
        min_duration_on=0.3,
        min_duration_off=0.5,
    )

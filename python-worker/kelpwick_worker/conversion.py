"""Turns a recording into the WAV file that the speech models listen to."""

import math
import wave
from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.files import written_beside
from kelpwick_worker.recording import SPEECH_RATE, TRY_AGAIN, open_recording, recording_length
from kelpwick_worker.step import Progress, StepError
from kelpwick_worker.tracks import speech_blocks
from kelpwick_worker.wording import clock


def convert(arguments: list[str], progress: Progress) -> dict[str, Any]:
    parser = Arguments()
    parser.value("--input", type=Path, required=True)
    parser.value("--output", type=Path, required=True)
    parser.value("--duration", type=float, default=0)
    options = parser.read(arguments)

    with open_recording(options.input) as container:
        known = options.duration if math.isfinite(options.duration) else 0
        total = known or recording_length(container) or 0
    with written_beside(options.output) as part:
        seconds = 0.0
        with wave.open(str(part), "wb") as speech:
            speech.setnchannels(1)
            speech.setsampwidth(2)
            speech.setframerate(SPEECH_RATE)
            for block in speech_blocks(options.input):
                speech.writeframesraw(block)
                seconds += len(block) / (2 * SPEECH_RATE)
                _tell(progress, seconds, total)
        if not seconds:
            raise StepError(f"There is no sound in this recording that could be read. {TRY_AGAIN}")
    return {"output_path": str(options.output), "duration_seconds": seconds}


def _tell(progress: Progress, seconds: float, total: float) -> None:
    if total:
        done = min(seconds, total)
        message = f"Prepared {clock(done)} of {clock(total)}"
        progress(done / total, message, "converting")
    else:
        progress(0, f"Prepared {clock(seconds)}", "converting")

"""Measures a recording."""

from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.recording import open_recording, recording_length
from kelpwick_worker.step import Progress


def probe(arguments: list[str], _progress: Progress) -> dict[str, Any]:
    parser = Arguments()
    parser.value("--input", type=Path, required=True)
    with open_recording(parser.read(arguments).input) as container:
        sound = container.streams.audio[0].codec_context
        return {
            "duration_seconds": recording_length(container),
            "codec": sound.name.removesuffix("float"),  # "mp3float" is a way to decode MP3.
            "sample_rate": sound.sample_rate or None,
            "channels": sound.channels or None,
        }

"""Tells the voices of a recording apart and gives each line of its transcript a speaker."""

from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.files import read_json, write_json
from kelpwick_worker.step import Progress, StepError
from kelpwick_worker.voices import SpeakerCounts, Voice, speaker_labels, summary


def identify(arguments: list[str], progress: Progress) -> dict[str, Any]:
    options = _options().read(arguments)
    progress(0, "Reading the recording.", "loading_audio")
    segments = read_json(options.transcript)["segments"]
    if not segments:
        raise StepError("This transcript has no words yet that a speaker could be found for.")

    voices = _voices(options, segments, progress)
    progress(0.95, "Matching the voices to the lines.", "assigning")
    labels = speaker_labels(segments, voices)
    result = summary(segments, labels, options.num_speakers)
    if not result["speakers"]:
        raise StepError("No voice could be made out on this recording.")

    progress(0.99, "Saving the speakers.", "writing_output")
    found = [{"id": line["id"], "speaker": label} for line, label in zip(segments, labels)]
    write_json(options.output, {"segments": found})
    return result


def _options() -> Arguments:
    parser = Arguments()
    parser.value("--audio", type=Path, required=True)
    parser.value("--transcript", type=Path, required=True)
    parser.value("--output", type=Path, required=True)
    parser.value("--engine", choices=["sherpa", "mock"], default="sherpa")
    parser.value("--model-dir", default="")
    parser.value("--num-speakers", type=int)
    parser.value("--min-speakers", type=int)
    parser.value("--max-speakers", type=int)
    return parser


def _voices(options: Any, segments: list[dict[str, Any]], progress: Progress) -> list[Voice]:
    counts = SpeakerCounts(options.num_speakers, options.min_speakers, options.max_speakers)

    def tell(fraction: float) -> None:
        message = f"Telling the voices apart: {round(100 * fraction)} % done."
        progress(0.05 + 0.9 * fraction, message, "diarizing")

    if options.engine == "mock":
        from kelpwick_worker.mock_voices import invent_voices

        return invent_voices(segments, counts, tell)
    from kelpwick_worker.sherpa import hear_voices

    return hear_voices(options.audio, options.model_dir, counts, tell)

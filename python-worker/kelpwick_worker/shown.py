"""What the reader of an exported interview is to see."""

from argparse import Namespace
from typing import Any, NamedTuple

from kelpwick_worker.arguments import Arguments

Record = dict[str, Any]


class Shown(NamedTuple):
    pseudonyms: bool
    """Then nothing may be taken from the names and words as spoken."""
    lines: bool
    times: bool
    speakers: bool
    highlights: bool = False

    def speaker(self, segment: Record) -> str:
        return segment.get("anonymised_speaker" if self.pseudonyms else "speaker") or ""

    def text(self, segment: Record) -> str:
        return segment.get("anonymised_text" if self.pseudonyms else "text") or ""


def add_switches(parser: Arguments) -> None:
    for flag in ["--anonymised", "--no-line-numbers", "--no-timestamps", "--no-speakers"]:
        parser.switch(flag)


def shown_by(options: Namespace) -> Shown:
    return Shown(
        pseudonyms=options.anonymised,
        lines=not options.no_line_numbers,
        times=not options.no_timestamps,
        speakers=not options.no_speakers,
    )

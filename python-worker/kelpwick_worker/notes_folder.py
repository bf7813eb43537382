"""Writes an interview as a folder of linked notes: its words, codes, themes and memos."""

import re
from collections import defaultdict
from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.files import folder_beside, read_json
from kelpwick_worker.shown import Record, Shown, add_switches, shown_by
from kelpwick_worker.step import Progress
from kelpwick_worker.wording import clean, joined, timestamp

AS_SPOKEN, WITH_PSEUDONYMS = "Transcript", "Transcript with pseudonyms"


def export_notes(arguments: list[str], progress: Progress) -> dict[str, Any]:
    parser = Arguments()
    parser.value("--transcript", type=Path, required=True)
    parser.value("--output-dir", type=Path, required=True)
    add_switches(parser)
    options = parser.read(arguments)
    progress(0, "Writing the notes.")
    notes = _notes(read_json(options.transcript), shown_by(options))
    with folder_beside(options.output_dir) as folder:
        for name, paragraphs in notes.items():
            note = folder / f"{name}.md"
            note.parent.mkdir(exist_ok=True)
            text = clean("\n\n".join(paragraphs)) + "\n"
            note.write_text(text, encoding="utf-8", newline="\n")
    return {"output_path": str(options.output_dir)}


def _notes(transcript: Record, shown: Shown) -> dict[str, list[str]]:
    """The paragraphs of each note by its path in the folder."""
    segments = transcript["segments"]
    transcript_note = WITH_PSEUDONYMS if shown.pseudonyms else AS_SPOKEN
    notes = {transcript_note: _transcript(transcript, shown)}

    for folder in ["codes", "themes"]:
        written = {about["name"]: about["paragraphs"] for about in transcript.get(folder) or []}
        named: dict[str, list[str]] = defaultdict(list)
        for segment in segments:
            for name in segment.get(folder) or []:
                passages = segment.get("passages") or []
                own = [passage["words"] for passage in passages if name in passage[folder]]
                # Earlier versions named codes on the turn alone: then all of it is meant.
                for words in dict.fromkeys(own or [shown.text(segment)]):
                    named[name].append(_quotation(words, segment, transcript_note, shown))
        for name, quotations in named.items():
            notes[_free_path(folder, name, notes)] = [
                f"# {name}",
                *written.get(name, []),
                *quotations,
            ]

    memos = [segment for segment in segments if segment.get("memo")]
    if memos:
        notes["Memos"] = ["# Memos"]
        for segment in memos:
            quotation = _quotation(shown.text(segment), segment, transcript_note, shown)
            notes["Memos"] += [quotation, segment["memo"]]
    return {"Overview": _overview(transcript, list(notes)), **notes}


def _overview(transcript: Record, notes: list[str]) -> list[str]:
    paragraphs = [f"# {transcript['project_title']}"]
    if participant := transcript.get("participant_pseudonym"):
        paragraphs.append(f"Participant: {participant}")
    paragraphs.append(_links([path for path in notes if "/" not in path]))
    for folder in ["themes", "codes"]:
        if own := [path for path in notes if path.startswith(f"{folder}/")]:
            paragraphs += [f"## {folder.title()}", _links(own)]
    return paragraphs


def _links(paths: list[str]) -> str:
    return "\n".join(f"- [[{path}|{path.rsplit('/')[-1]}]]" for path in paths)


def _transcript(transcript: Record, shown: Shown) -> list[str]:
    heading = "transcript with pseudonyms" if shown.pseudonyms else "transcript"
    paragraphs = [f"# {transcript['project_title']}: {heading}"]
    for segment in transcript["segments"]:
        labels = [
            f"**{shown.speaker(segment)}**" if shown.speakers and shown.speaker(segment) else "",
            rf"\[{timestamp(segment['start'])}\]" if shown.times else "",
            f"(L{segment['line_number']})" if shown.lines else "",
        ]
        label = " ".join(filter(None, labels))
        text = f"{label}: {shown.text(segment)}" if label else shown.text(segment)
        paragraphs.append(f"{text} {_anchor(segment)}")
    return paragraphs


def _anchor(segment: Record) -> str:
    """A name for the paragraph that other notes can link to; it is not shown."""
    return f"^line-{segment['line_number']}"


def _quotation(words: str, segment: Record, transcript: str, shown: Shown) -> str:
    said = words.replace("\n", "\n> ")
    place = f"line {segment['line_number']}" if shown.lines else "in the transcript"
    link = f"[[{transcript}#{_anchor(segment)}|{place}]]"
    time = timestamp(segment["start"]) if shown.times else ""
    speaker = shown.speaker(segment) if shown.speakers else ""
    return f"> “{said}”\n>\n> {joined(speaker, link, time)}"


def _free_path(folder: str, title: str, taken: dict[str, Any]) -> str:
    """A file name on every system, inside the folder, that no other note has."""
    name = re.sub(r'[\\/:*?"<>|#^\[\]\s]+', " ", clean(title))[:80].strip(" .") or "Untitled"
    if re.fullmatch(r"(con|prn|aux|nul|com\d|lpt\d)", name, re.IGNORECASE):
        name += f" {folder.removesuffix('s')}"  # Windows keeps these names for devices.
    used = {path.casefold() for path in taken}
    path, number = f"{folder}/{name}", 1
    while path.casefold() in used:
        number += 1
        path = f"{folder}/{name} {number}"
    return path

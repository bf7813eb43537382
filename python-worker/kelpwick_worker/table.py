"""Writes an interview as a table for spreadsheets, one row a turn."""

import csv
import io
import re
from collections.abc import Callable
from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.files import read_json, write_text
from kelpwick_worker.shown import Record, Shown, add_switches, shown_by
from kelpwick_worker.step import Progress
from kelpwick_worker.wording import clean, spreadsheet_time

Column = tuple[str, Callable[[Record], Any]]


def _field(name: str) -> Callable[[Record], Any]:
    return lambda segment: segment.get(name) or ""


CODES: Column = ("Codes", lambda segment: "; ".join(segment.get("codes") or []))
MEMO: Column = ("Memo", _field("memo"))
COLUMNS: dict[str, list[Column]] = {
    "ipa_extended": [
        ("Descriptive notes", _field("exploratory_notes")),
        ("Linguistic notes", _field("linguistic_notes")),
        ("Conceptual notes", _field("conceptual_notes")),
        ("Experiential statements", _field("experiential_statement")),
        ("Personal theme", _field("pet")),
        ("Group theme", _field("get")),
        CODES,
        ("Theme", _field("theme")),
        MEMO,
        ("Saved quotation", lambda segment: "Yes" if segment.get("in_quote_bank") else ""),
    ],
    "reflexive_ta": [CODES, ("Theme", _field("theme")), MEMO],
    "framework": [CODES, ("Category", _field("theme")), MEMO],
}


def export_table(arguments: list[str], progress: Progress) -> dict[str, Any]:
    parser = Arguments()
    parser.value("--transcript", type=Path, required=True)
    parser.value("--output", type=Path, required=True)
    parser.value("--variant", choices=list(COLUMNS), required=True)
    add_switches(parser)
    options = parser.read(arguments)
    progress(0, "Writing the table.")
    columns = _turn_columns(shown_by(options)) + COLUMNS[options.variant]
    segments = read_json(options.transcript)["segments"]
    write_text(options.output, _csv(columns, segments))
    return {"output_path": str(options.output)}


def _turn_columns(shown: Shown) -> list[Column]:
    columns: list[tuple[Column, bool]] = [
        (("Line", _field("line_number")), shown.lines),
        (("Time", lambda segment: spreadsheet_time(segment["start"])), shown.times),
        (("Speaker", shown.speaker), shown.speakers),
        (("Words", shown.text), True),
    ]
    return [column for column, wanted in columns if wanted]


def _csv(columns: list[Column], segments: list[Record]) -> str:
    table = io.StringIO()
    table.write("\ufeff")  # Without it spreadsheets take the text for another alphabet.
    writer = csv.writer(table, quoting=csv.QUOTE_ALL)
    writer.writerow([heading for heading, _ in columns])
    for segment in segments:
        writer.writerow([_cell(value(segment)) for _, value in columns])
    return table.getvalue()


def _cell(value: Any) -> str:
    """Text that a spreadsheet would take for a formula begins with an apostrophe."""
    text = clean(str(value))
    return f"'{text}" if re.match(r"\s*[=+@-]", text) else text

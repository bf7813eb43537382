"""Quotations with where they come from, and the document of those a researcher saved."""

from typing import Any

from docx.shared import Pt
from docx.text.paragraph import Paragraph

from kelpwick_worker.documents.cover import About, open_document, picture_of
from kelpwick_worker.documents.pages import Lines, Pages
from kelpwick_worker.documents.pieces import Words, colour_code, square
from kelpwick_worker.documents.styles import INK
from kelpwick_worker.shown import Record
from kelpwick_worker.wording import joined

DETAILS = [
    ("Codes", "codes", 2.5),
    ("Personal theme", "pet", 2.8),
    ("Group theme", "get", 2.8),
    ("Theme", "theme", 2.8),
    ("Memo", "memo", 0),
    ("Strength", "strength", 2.3),
]
LEAST_WIDTHS = [2.5, 2.6, 2.4, 2, 2.5, 2.3]
"""For all of them beside each other."""
SOURCE_WIDTH, TABLE_WIDTH = 4.4, 26.1
MEMO_SHARE = 0.4
"""Of what quotation and memo have between them."""
LONGEST_UNBROKEN = 1500
"""Characters of a quotation that stay on one page with where it is from."""


def write_quotations(pages: Pages, about: About, rows: list[Record]) -> None:
    open_document(pages, about)
    if pages.plain:
        for row in rows:
            _add_plain_row(pages, row)
        return
    columns = [detail for detail in DETAILS if any(_given(row.get(detail[1])) for row in rows)]
    own = LEAST_WIDTHS if len(columns) == len(DETAILS) else [width for *_, width in columns]
    rest = TABLE_WIDTH - SOURCE_WIDTH - sum(own)
    memo = rest * MEMO_SHARE if 0 in own else 0
    headings = ["Source", "Quotation", *(heading for heading, *_ in columns)]
    widths = [SOURCE_WIDTH, rest - memo, *(width or memo for width in own)]
    table = pages.table(headings, widths)
    for row in rows:
        participant = row.get("participant") or ""
        name = [*picture_of(participant, about, 0.45), Words(participant, bold=True, colour=INK)]
        place = joined(row.get("transcript"), _line(row), row.get("timestamp"))
        table.add(
            [
                [Lines("Table Label", [name, [place]] if participant else [[place]])],
                [Lines("Table Text", [[f"“{row['quote']}”"]])],
                *([Lines("Table Text", [[_text(row.get(field))]])] for _, field, _ in columns),
            ]
        )


def _add_plain_row(pages: Pages, row: Record) -> None:
    quotation = add_plain_quotation(pages, row["quote"], citation(row))
    details = [f"{name}: {row[field]}" for name, field, _ in DETAILS if _given(row.get(field))]
    if details:
        quotation.paragraph_format.keep_with_next = True
        quotation.paragraph_format.space_after = Pt(2)
        pages.add("Normal", "; ".join(details))


def _given(value: Any) -> bool:
    return value is not None and value != ""


def _text(value: Any) -> str:
    return str(value) if _given(value) else ""


def _line(item: Record) -> str:
    """Saved quotations say "line_number", evidence says "line"; 0 is no line."""
    number = item.get("line_number") or item.get("line")
    return f"L{number}" if number else ""


def citation(item: Record) -> str:
    """Where a quotation on plain pages comes from, in brackets."""
    number = item.get("line_number") or item.get("line")
    line = f"line {number}" if number else ""
    parts = [item.get("participant"), item.get("transcript"), line, item.get("timestamp")]
    inside = ", ".join(part for part in parts if part)
    return f"({inside})" if inside else ""


def add_plain_quotation(pages: Pages, text: str, where: str) -> Paragraph:
    return pages.add("Quote", Words(f"“{text}”", italic=True), f" {where}" if where else "")


def add_quotation(pages: Pages, words: Words, indent: float = 0) -> None:
    quotation = pages.add("Quote", "“", words, "”", indent=indent)
    if len(words.text) > LONGEST_UNBROKEN:
        # Some word processors would leave the rest of a page empty, with its heading alone.
        quotation.paragraph_format.keep_with_next = False


def add_source(pages: Pages, about: About, item: Record, indent: float, theme: str = "") -> None:
    participant = item.get("participant") or ""
    place = joined(participant, item.get("transcript"), theme, _line(item), item.get("timestamp"))
    pages.add("Source", *picture_of(participant, about, 0.42), place, indent=indent)


def add_lines(pages: Pages, text: str | None, *label: Words) -> list[Paragraph]:
    """What somebody wrote, a paragraph for each line; the first begins with the label."""
    paragraphs = []
    for line in (text or "").split("\n"):
        if line.strip():
            paragraphs.append(pages.add("Normal", *label, line))
            label = ()
    return paragraphs


def add_evidence(pages: Pages, about: About, items: list[Record], indent: float = 0) -> None:
    """Each quotation under the statement it supports, with what the researcher wrote about it."""
    for item in items:
        if item.get("statement"):
            mark = [] if pages.plain else square(item.get("dot"))
            pages.add("Statement", *mark, item["statement"], indent=0 if pages.plain else indent)
        if item.get("quote") and pages.plain:
            add_plain_quotation(pages, item["quote"], citation(item))
        elif item.get("quote"):
            shaded = item.get("fill") and not item.get("whole")
            words = Words(item["quote"], fill=colour_code(item["fill"]) if shaded else "")
            add_quotation(pages, words, indent)
            add_source(pages, about, item, indent)
        add_lines(pages, item.get("commentary"))

"""Writes paragraphs and tables into a word-processor document on A4."""

import unicodedata
import zipfile
from collections.abc import Sequence
from copy import deepcopy
from io import BytesIO
from pathlib import Path
from typing import Any, NamedTuple

import docx
from docx.enum.section import WD_ORIENT
from docx.oxml import OxmlElement
from docx.oxml.ns import qn
from docx.shared import Cm, Length, Mm, RGBColor
from docx.table import _Cell
from docx.text.paragraph import Paragraph

from kelpwick_worker.documents import styles
from kelpwick_worker.documents.pieces import Picture, Piece, Words
from kelpwick_worker.wording import clean

LONGEST_UNBROKEN = 500
"""Characters of a table row that stay on one page."""


class Look(NamedTuple):
    face: str
    size: float
    plain: bool


class Lines(NamedTuple):
    """Paragraphs of one style inside a table cell."""

    style: str
    paragraphs: list[list[Piece | str]]


Cell = list[Lines]


class Pages:
    def __init__(self, look: Look, landscape: bool = False) -> None:
        self.plain = look.plain
        self.document = docx.Document(_blank())
        self._pictures: dict[Picture, Any] = {}
        self._drawings = 0
        for style in styles.plain(look.size) if look.plain else styles.styled(look.size):
            styles.define(self.document, style, look.face)
        self._lay_out(landscape)

    def _lay_out(self, landscape: bool) -> None:
        section = self.document.sections[0]
        short, long = Mm(210), Mm(297)
        section.page_width, section.page_height = (long, short) if landscape else (short, long)
        section.orientation = WD_ORIENT.LANDSCAPE if landscape else WD_ORIENT.PORTRAIT
        top = sides = bottom = 25.4 if self.plain else 18
        if not self.plain and not landscape:
            top, sides, bottom = 22, 23, 20
        section.top_margin, section.bottom_margin = Mm(top), Mm(bottom)
        section.left_margin = section.right_margin = Mm(sides)
        section.header_distance = Mm(10)
        section.footer_distance = Mm(12.7 if self.plain else 9)

    @property
    def width(self) -> Length:
        section = self.document.sections[0]
        return Length(section.page_width - section.left_margin - section.right_margin)

    def add(self, style: str, *pieces: Piece | str, indent: float = 0) -> Paragraph:
        """A paragraph, moved in by so many centimetres more than its style says."""
        paragraph = self.document.add_paragraph()
        self.fill(paragraph, style, pieces)
        if indent:
            own = paragraph.style.paragraph_format.left_indent or 0
            paragraph.paragraph_format.left_indent = own + Cm(indent)
        return paragraph

    def table(self, headings: list[str], widths: list[float]) -> "Rows":
        rows = Rows(self, widths, "Table Grid" if self.plain else "Ruled")
        first = rows.add([[Lines("Table Heading", [[text]])] for text in headings])
        _mark(first, "w:tblHeader")
        return rows

    def grid(self, widths: list[float]) -> "Rows":
        """A table without lines."""
        return Rows(self, widths, "Unruled")

    def fill(self, paragraph: Paragraph, style: str, pieces: Sequence[Piece | str]) -> None:
        paragraph._p.style = style.replace(" ", "")  # Far quicker than looking the style up.
        for piece in pieces:
            if isinstance(piece, Picture):
                self._add_picture(paragraph, piece)
            elif isinstance(piece, Words):
                _add_words(paragraph, piece)
            else:
                paragraph.add_run(clean(piece))
        if reads_leftwards(pieces):
            paragraph._p.get_or_add_pPr().append(OxmlElement("w:bidi"))
            for run in paragraph.runs:
                run.font.rtl = True

    def _add_picture(self, paragraph: Paragraph, picture: Picture) -> None:
        """Copies a picture that stands there already: the library gets slower with each new one."""
        run = paragraph.add_run()
        if picture in self._pictures:
            run._r.append(deepcopy(self._pictures[picture]))
        else:
            shape = run.add_picture(picture.path, height=Cm(picture.centimetres))
            for side in "TBLR":  # Some word processors leave a margin where none is given.
                shape._inline.set(f"dist{side}", "0")
            self._pictures[picture] = shape._inline.getparent()
        self._drawings += 1
        run._r[-1][0].docPr.id = self._drawings
        paragraph.add_run(" ")

    def save(self, target: Path) -> None:
        self.document.save(str(target))


class Rows:
    def __init__(self, pages: Pages, widths: list[float], style: str) -> None:
        self._pages = pages
        self._table = pages.document.add_table(0, len(widths))
        self._table.style = style
        self._table.autofit = False
        for column, width in zip(self._table.columns, widths):
            column.width = Cm(width)

    def add(self, cells: list[Cell]) -> Any:
        row = self._table.add_row()._tr
        places = [_Cell(place, self._table) for place in row.tc_lst]
        for place, cell in zip(places, cells):
            self._fill(place, cell)
        if max(len(place.text) for place in places) < LONGEST_UNBROKEN:
            _mark(row, "w:cantSplit")
        return row

    def _fill(self, place: _Cell, cell: Cell) -> None:
        paragraphs = [(lines.style, pieces) for lines in cell for pieces in lines.paragraphs]
        # A new cell holds one paragraph already, and must hold at least one.
        for number, (style, pieces) in enumerate(paragraphs or [("Table Text", [])]):
            paragraph = place.add_paragraph() if number else place.paragraphs[0]
            self._pages.fill(paragraph, style, pieces)


def _mark(row: Any, mark: str) -> None:
    row.get_or_add_trPr().append(OxmlElement(mark))


def _add_words(paragraph: Paragraph, words: Words) -> None:
    run = paragraph.add_run(clean(words.text))
    if words.bold:
        run.bold = run.font.cs_bold = True
    if words.italic:
        run.italic = run.font.cs_italic = True
    if words.colour:
        run.font.color.rgb = RGBColor.from_string(words.colour)
    if words.fill:
        shade = OxmlElement("w:shd")
        for name, value in [("w:val", "clear"), ("w:color", "auto"), ("w:fill", words.fill)]:
            shade.set(qn(name), value)
        run._r.get_or_add_rPr().append(shade)


def reads_leftwards(pieces: Sequence[Piece | str]) -> bool:
    """As Arabic and Hebrew do: otherwise the full stop stands at the wrong end."""
    words = [Words(piece) if isinstance(piece, str) else piece for piece in pieces]
    words = [piece for piece in words if isinstance(piece, Words)]
    # What is said decides, not the name or the label in bold before it.
    words.sort(key=lambda piece: bool(piece.bold))
    directions = (unicodedata.bidirectional(letter) for piece in words for letter in piece.text)
    return next((found for found in directions if found in ("L", "R", "AL")), "L") != "L"


def _blank() -> BytesIO:
    """An empty document without anybody else's styles, colours or properties."""
    parts = Path(__file__).parent / "blank"
    package = BytesIO()
    with zipfile.ZipFile(package, "w") as archive:
        for part in parts.rglob("*"):
            if part.is_file():
                archive.write(part, part.relative_to(parts).as_posix())
    return package

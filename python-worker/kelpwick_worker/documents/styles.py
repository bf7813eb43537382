"""The named styles of both looks, so that a document can take on a template of the reader's own."""

from typing import Any, NamedTuple

from docx.document import Document
from docx.enum.style import WD_STYLE_TYPE
from docx.enum.text import WD_LINE_SPACING
from docx.oxml import OxmlElement
from docx.oxml.ns import qn
from docx.shared import Cm, Length, Pt, RGBColor

INK, SOFT, FAINT, SAGE = "2B2A26", "5C584F", "736D63", "4A5D44"
LABEL_FACE = "Arial"


class Style(NamedTuple):
    """Points, and centimetres for indents; what is not given comes from the body text."""

    name: str
    size: float | None = None
    colour: str = ""
    face: str = ""
    bold: bool | None = None
    italic: bool | None = None
    capitals: bool | None = None
    before: float = 0
    after: float = 0
    line: float | Length = 1.15
    indent: float = 0
    keep: bool = False


def styled(size: float) -> list[Style]:
    label: dict[str, Any] = {"size": 8.5, "colour": FAINT, "face": LABEL_FACE}
    soft = label | {"colour": SOFT}
    sage = {"colour": SAGE, "face": LABEL_FACE, "bold": True, "keep": True}
    return [
        Style("Normal", size, INK, after=6),
        Style("Heading 1", 17, before=18, after=6, line=1.08, keep=True),
        Style("Heading 2", 13.5, before=16, after=4, line=1.08, keep=True),
        Style("Heading 3", 10, **sage, before=12, after=3),
        Style("Kicker", **soft, capitals=True, before=14, keep=True),
        Style("Remark", **soft | {"size": 9.5}, after=6, keep=True),
        Style("Statement", bold=True, after=2, keep=True),
        Style("Quote", italic=True, after=2, indent=0.6, keep=True),
        Style("Source", **label, after=8, indent=0.6),
        Style("List Bullet", after=6),
        Style("Table Text", line=1),
        Style("Table Label", **label, line=Pt(1.2 * size)),  # Level with the words beside it.
        Style("Table Heading", 7.5, **sage, capitals=True, line=1),
        Style("Cover Study", **label | {"size": 9}, capitals=True, after=10),
        Style("Title", 24, after=6, line=1),
        Style("Subtitle", **soft | {"size": 12}, after=28),
        Style("Cover Label", **label, capitals=True, after=4, line=1),
        Style("Cover Detail", 10.5, after=4, line=1),
        Style("Cover Note", **label | {"size": 9}, before=36, line=1.2),
        Style("Header", **label, line=1),
        Style("Footer", **label, line=1),
    ]


def plain(size: float) -> list[Style]:
    """As a word processor begins: black on white, every word in the reading face."""
    return [
        Style("Normal", size, "000000", after=10),
        Style("Heading 1", 14, bold=True, before=24, keep=True),
        Style("Heading 2", 13, bold=True, before=10, keep=True),
        Style("Heading 3", bold=True, before=10, keep=True),
        Style("Kicker", before=24, keep=True),
        Style("Remark", after=10, keep=True),
        Style("Statement", bold=True, after=10, keep=True),
        Style("Quote", after=10, indent=1),
        Style("List Bullet", after=10),
        Style("Table Text", line=1),
        Style("Table Label", line=1),
        Style("Table Heading", bold=True, line=1),
        Style("Title", 26, after=15, line=1),
        Style("Footer", line=1),
    ]


def define(document: Document, style: Style, body_face: str) -> None:
    styles = document.styles
    if style.name in styles:
        made = styles[style.name]
    else:
        made = styles.add_style(style.name, WD_STYLE_TYPE.PARAGRAPH)
        made.base_style = styles["Normal"]
    made.quick_style = True
    _set_face(made, body_face if style.name == "Normal" else style.face)
    _set_size(made, style.size)
    made.font.bold = made.font.cs_bold = style.bold
    made.font.italic = made.font.cs_italic = style.italic
    made.font.all_caps = style.capitals
    if style.colour:
        made.font.color.rgb = RGBColor.from_string(style.colour)
    layout = made.paragraph_format
    layout.space_before, layout.space_after = Pt(style.before), Pt(style.after)
    layout.line_spacing = style.line
    if isinstance(style.line, Length):
        layout.line_spacing_rule = WD_LINE_SPACING.AT_LEAST
    layout.left_indent = Cm(style.indent) if style.indent else None
    layout.keep_with_next = style.keep


def _set_face(made: Any, face: str) -> None:
    if face:
        made.font.name = face
        for script in ["w:eastAsia", "w:cs"]:
            made.element.rPr.rFonts.set(qn(script), face)


def _set_size(made: Any, size: float | None) -> None:
    """Arabic, Hebrew, Hindi and Thai have a size of their own, and would stay small without it."""
    made.font.size = size and Pt(size)
    if size:
        also = OxmlElement("w:szCs")
        also.set(qn("w:val"), made.element.rPr.sz.get(qn("w:val")))
        made.element.rPr.sz.addnext(also)

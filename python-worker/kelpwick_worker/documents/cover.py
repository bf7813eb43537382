"""How a document begins, and what stands above and below its pages."""

from datetime import UTC, datetime
from typing import Any

from docx.enum.text import WD_ALIGN_PARAGRAPH, WD_TAB_ALIGNMENT
from docx.oxml import OxmlElement
from docx.oxml.ns import qn
from docx.shared import Pt
from docx.text.paragraph import Paragraph

from kelpwick_worker.documents.pages import Lines, Pages, reads_leftwards
from kelpwick_worker.documents.pieces import Picture, Piece
from kelpwick_worker.wording import clean, joined

About = dict[str, Any]
"""What the application says about the document: title, kind, study, names, pictures, details."""

LETTERS_PER_CM = 5
"""In the running head."""


def open_document(pages: Pages, about: About, note: str = "", subtitle: str = "") -> None:
    """A title page and running lines; on plain pages a title, a line about it, and the subtitle."""
    title = about.get("title") or about.get("kind") or "Kelpwick export"
    kind = about.get("kind") if about.get("kind") != title else ""
    _describe(pages, about, title)
    if pages.plain:
        pages.add("Title", title)
        exported = dict(about.get("details", [])).get("Exported")
        for line in [joined(kind, about.get("names"), exported), subtitle]:
            if line and line != kind:
                pages.add("Normal", line)
        foot = pages.document.sections[0].footer.paragraphs[0]
        foot.style = "Footer"
        foot.alignment = WD_ALIGN_PARAGRAPH.CENTER
        _add_field(foot, "PAGE")
    else:
        _add_title_page(pages, about, title, kind, note)
        _add_running_lines(pages, about)


def picture_of(name: str, about: About, centimetres: float) -> list[Piece]:
    path = about.get("pictures", {}).get(name)
    return [Picture(path, centimetres)] if path else []


def _describe(pages: Pages, about: About, title: str) -> None:
    """The properties that a file manager shows; nobody's name unless the title page has it."""
    properties = pages.document.core_properties
    properties.title = clean(title)[:255]
    properties.subject = clean(about.get("study", ""))[:255]
    properties.author = properties.last_modified_by = "Kelpwick"
    properties.language = "en-GB"
    properties.created = properties.modified = datetime.now(UTC).replace(tzinfo=None)


def _add_title_page(pages: Pages, about: About, title: str, kind: str | None, note: str) -> None:
    lines: list[Paragraph] = []
    if picture := picture_of(about.get("picture_for", ""), about, 2.4):
        lines.append(pages.add("Cover Study", *picture))
    if about.get("study") and about["study"] != title:
        lines.append(pages.add("Cover Study", about["study"]))
    lines.append(pages.add("Title", title))
    if kind:
        pages.add("Subtitle", kind)
    is_upright = pages.width.cm < 20
    lines[0].paragraph_format.space_before = Pt(110 if is_upright else 50)
    details = [(label, value) for label, value in about.get("details", []) if value]
    if details:  # Word refuses a table without rows.
        table = pages.grid([3.4, 11])
        for label, value in details:
            table.add([[Lines("Cover Label", [[label]])], [Lines("Cover Detail", [[value]])]])
    if note:
        pages.add("Cover Note", note)
    turned = pages.add("Normal").paragraph_format
    turned.page_break_before = True
    turned.space_after, turned.line_spacing = Pt(0), Pt(1)


def _add_running_lines(pages: Pages, about: About) -> None:
    section = pages.document.sections[0]
    section.different_first_page_header_footer = True
    study = about.get("study") or ""
    # After an Arabic or Hebrew title, this mark keeps a number beside its words.
    study = joined(study + "\u200e" * reads_leftwards([study]), about.get("kind"))
    longest = int(pages.width.cm * LETTERS_PER_CM)
    if len(study) > longest:
        study = study[: longest - 1].rstrip() + "…"
    head = _running_line(pages, section.header, "Header", "bottom")
    head.add_run(clean(f"{study}\t{about.get('names', '')}"))
    foot = _running_line(pages, section.footer, "Footer", "top")
    foot.add_run("Kelpwick\tPage ")
    _add_field(foot, "PAGE")
    foot.add_run(" of ")
    _add_field(foot, "NUMPAGES")


def _running_line(pages: Pages, part: Any, style: str, ruled_edge: str) -> Paragraph:
    """One end to the left, the other to the right, and a rule between them and the text."""
    line = part.paragraphs[0]
    line.style = style
    line.paragraph_format.tab_stops.add_tab_stop(pages.width, WD_TAB_ALIGNMENT.RIGHT)
    borders, rule = OxmlElement("w:pBdr"), OxmlElement(f"w:{ruled_edge}")
    for name, value in [("val", "single"), ("sz", "4"), ("space", "2"), ("color", "D9D2C5")]:
        rule.set(qn(f"w:{name}"), value)
    borders.append(rule)
    line._p.pPr.insert_element_before(borders, "w:tabs")
    return line


def _add_field(paragraph: Paragraph, code: str) -> None:
    """A number that the word processor works out."""
    field = OxmlElement("w:fldSimple")
    field.set(qn("w:instr"), code)
    field.append(paragraph.add_run("1")._r)
    paragraph._p.append(field)

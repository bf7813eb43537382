"""What a study found: its themes or sections, each with its notes and its evidence."""

from docx.text.paragraph import Paragraph

from kelpwick_worker.documents.cover import About, open_document
from kelpwick_worker.documents.pages import Pages
from kelpwick_worker.documents.pieces import Words
from kelpwick_worker.documents.quotations import (
    add_evidence,
    add_lines,
    add_plain_quotation,
    add_quotation,
    add_source,
    citation,
)
from kelpwick_worker.shown import Record


def write_findings(pages: Pages, about: About, findings: Record) -> None:
    open_document(pages, about, subtitle=findings.get("subtitle") or "")
    if findings.get("overview"):
        pages.add("Heading 1", "Group themes at a glance")
    for theme in findings.get("overview") or []:
        pages.add("Heading 2", theme["name"])
        _add_participants(pages, theme)
        for name in theme.get("pets", []):
            pages.add("List Bullet", name)
        for subtheme in theme.get("subthemes", []):
            pages.add("List Bullet", "Subtheme: " + _subtheme(subtheme))
        _add_notes(pages, theme.get("notes", []))
    for section in findings.get("sections", []):
        _add_section(pages, about, section)


def _add_section(pages: Pages, about: About, section: Record) -> None:
    if section.get("kicker"):
        pages.add("Kicker", section["kicker"])
    heading = pages.add("Heading 1", section["heading"])
    if section.get("kicker"):
        heading.paragraph_format.space_before = 0
    if section.get("meta"):
        pages.add("Remark", section["meta"])
    _add_subthemes(pages, section)
    for paragraph in _add_notes(pages, section.get("notes", [])):
        paragraph.paragraph_format.keep_with_next = section.get("stays_together")
    add_evidence(pages, about, section.get("evidence", []))
    for name, text in section.get("closing_notes", []):
        if text:
            pages.add("Heading 3", name)
            add_lines(pages, text)
    for theme in section.get("themes", []):
        pages.add("Heading 2", ": ".join(filter(None, [theme["name"], theme.get("participant")])))
        if theme.get("summary"):
            pages.add("Normal", Words(theme["summary"], italic=True))
        add_evidence(pages, about, theme.get("evidence", []), indent=0.4)


def write_group_themes(pages: Pages, about: About, themes: list[Record]) -> None:
    open_document(pages, about)
    for theme in themes:
        pages.add("Heading 1", theme["name"])
        _add_participants(pages, theme)
        if theme.get("pets"):
            pages.add("Heading 3", "Personal themes")
        for personal in theme.get("pets", []):
            _add_personal_theme(pages, personal)
        _add_subthemes(pages, theme)
        labels = {"convergence": "Convergence", "divergence": "Divergence", "memo": "Group memo"}
        _add_notes(pages, [(label, theme.get(field)) for field, label in labels.items()])
        if theme.get("quotes"):
            pages.add("Heading 3", "Supporting quotations")
        for quotation in theme.get("quotes", []):
            _add_quotation(pages, about, quotation)


def _add_personal_theme(pages: Pages, theme: Record) -> None:
    line = ": ".join(filter(None, [theme["name"], theme.get("participant")]))
    if count := theme.get("extract_count"):
        line += f" ({count} extract{'' if count == 1 else 's'})"
    summary = [Words(f": {theme['summary']}", italic=True)] if theme.get("summary") else []
    pages.add("List Bullet", line, *summary)


def _add_quotation(pages: Pages, about: About, quotation: Record) -> None:
    theme = quotation.get("pet")
    if not pages.plain:
        add_quotation(pages, Words(quotation["quote"]))
        add_source(pages, about, quotation, 0, f"personal theme: {theme}" if theme else "")
        return
    where = citation(quotation)
    if theme:
        where = f"{where[:-1]}; " if where else "("
        where += f"personal theme “{theme}”)"
    add_plain_quotation(pages, quotation["quote"], where)


def _add_participants(pages: Pages, theme: Record) -> None:
    if theme.get("participants"):
        pages.add("Remark", "Contributing participants: " + ", ".join(theme["participants"]))


def _add_subthemes(pages: Pages, theme: Record) -> None:
    if theme.get("subthemes"):
        pages.add("Heading 3", "Subthemes")
    for subtheme in theme.get("subthemes", []):
        pages.add("List Bullet", _subtheme(subtheme))


def _subtheme(subtheme: Record) -> str:
    name = subtheme["name"] + (" (divergent)" if subtheme.get("divergent") else "")
    return ": ".join(filter(None, [name, ", ".join(subtheme.get("pets", []))]))


def _add_notes(pages: Pages, notes: list) -> list[Paragraph]:
    return [
        paragraph
        for name, text in notes
        for paragraph in add_lines(pages, text, Words(f"{name}: ", bold=True))
    ]

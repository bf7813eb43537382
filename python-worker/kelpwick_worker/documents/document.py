"""Writes one word-processor document."""

from pathlib import Path
from typing import Any

from kelpwick_worker.arguments import Arguments
from kelpwick_worker.documents.findings import write_findings, write_group_themes
from kelpwick_worker.documents.pages import Look, Pages
from kelpwick_worker.documents.quotations import write_quotations
from kelpwick_worker.documents.transcripts import write_analysis_table, write_transcript
from kelpwick_worker.files import read_json, written_beside
from kelpwick_worker.shown import add_switches, shown_by
from kelpwick_worker.step import Progress

TRANSCRIPTS = {
    "clean": write_transcript,
    "anonymised": write_transcript,
    "ipa": write_analysis_table,
}
STUDIES = {
    "quotes": write_quotations,
    "analysis": write_findings,
    "get_summary": write_group_themes,
}


def export_document(arguments: list[str], progress: Progress) -> dict[str, Any]:
    options = _options().read(arguments)
    progress(0, "Writing the document.")
    about = read_json(options.document_json) if options.document_json else {}
    # Quotations have so many columns that their pages lie on their side, unless they are plain.
    landscape = options.variant == "ipa" or options.variant == "quotes" and not options.plain
    pages = Pages(Look(options.font_name, options.font_size, options.plain), landscape)
    if options.variant in STUDIES:
        STUDIES[options.variant](pages, about, read_json(options.quotes_json))
    else:
        pseudonyms = options.anonymised or options.variant == "anonymised"
        shown = shown_by(options)._replace(pseudonyms=pseudonyms, highlights=options.highlights)
        TRANSCRIPTS[options.variant](pages, about, read_json(options.transcript), shown)
    progress(0.9, "Saving the document.")
    with written_beside(options.output) as part:
        pages.save(part)
    return {"output_path": str(options.output)}


def _options() -> Arguments:
    parser = Arguments()
    parser.value("--variant", choices=[*TRANSCRIPTS, *STUDIES], required=True)
    parser.value("--transcript", type=Path)
    parser.value("--quotes-json", type=Path)
    parser.value("--output", type=Path, required=True)
    parser.value("--document-json", type=Path)
    parser.value("--font-name", default="Georgia")
    parser.value("--font-size", type=float, default=11)
    add_switches(parser)
    parser.switch("--highlights")
    parser.switch("--plain")
    return parser

"""An interview as a document to read."""

from docx.shared import Cm

from kelpwick_worker.documents.cover import About, open_document, picture_of
from kelpwick_worker.documents.pages import Lines, Pages
from kelpwick_worker.documents.pieces import Piece, Words, highlighted, square
from kelpwick_worker.documents.styles import INK, SOFT
from kelpwick_worker.shown import Record, Shown
from kelpwick_worker.wording import joined, timestamp

TABLE_NOTE = (
    "The source on the left, the exploratory notes in the middle, the experiential statements on "
    "the right. A highlighted phrase and the coloured square beside its statement share one colour."
)


def write_transcript(pages: Pages, about: About, transcript: Record, shown: Shown) -> None:
    open_document(pages, about)
    if pages.plain:
        _add_plain_turns(pages, transcript, shown)
        return
    columns = [
        ("Line", 1.1, shown.lines),
        ("Time", 1.5, shown.times),
        ("Speaker", 3.1, shown.speakers),
    ]
    columns = [(heading, width) for heading, width, wanted in columns if wanted]
    words = 16.4 - sum(width for _, width in columns)
    table = pages.table(*zip(*columns, ("Words", words)))
    for segment in transcript["segments"]:
        marks = segment.get("highlights", []) if shown.highlights else []
        labels = {
            "Line": [str(segment["line_number"])],
            "Time": [timestamp(segment["start"])],
            "Speaker": _speaker(shown.speaker(segment), about, transcript),
        }
        cells = [[Lines("Table Label", [labels[heading]])] for heading, _ in columns]
        table.add([*cells, [Lines("Table Text", [highlighted(shown.text(segment), marks)])]])


def _speaker(name: str, about: About, transcript: Record) -> list[Piece]:
    """The participant stands out; the interviewer steps back."""
    participant = (transcript.get("participant_pseudonym") or "").strip()
    asks = bool(participant) and name != participant
    words = Words(name, colour=SOFT) if asks else Words(name, bold=True, colour=INK)
    return [*picture_of(name, about, 0.5), words]


def _add_plain_turns(pages: Pages, transcript: Record, shown: Shown) -> None:
    stops = [1.1] * shown.lines + [1.7] * shown.times
    for segment in transcript["segments"]:
        pieces: list[Piece | str] = []
        if shown.lines:
            pieces.append(f"{segment['line_number']}\t")
        if shown.times:
            pieces.append(f"{timestamp(segment['start'])}\t")
        if shown.speakers and shown.speaker(segment):
            pieces += [Words(f"{shown.speaker(segment)}:", bold=True), " "]
        turn = pages.add("Normal", *pieces, shown.text(segment))
        layout = turn.paragraph_format
        for place in range(len(stops)):
            layout.tab_stops.add_tab_stop(Cm(sum(stops[: place + 1])))
        layout.left_indent = Cm(sum(stops))
        layout.first_line_indent = -Cm(sum(stops))


def write_analysis_table(pages: Pages, about: About, transcript: Record, shown: Shown) -> None:
    """The interview with its notes and statements side by side, on pages lying on their side."""
    open_document(pages, about, note=TABLE_NOTE)
    headings = ["Turn", "Extract", "Descriptive", "Linguistic", "Conceptual"]
    widths = [3, 7.7, 3.4, 3.4, 3.4, 3.7] if pages.plain else [2.5, 8.8, 3.6, 3.6, 3.6, 4]
    table = pages.table([*headings, "Experiential statements"], widths)
    for segment in transcript["segments"]:
        marks = [] if pages.plain else segment.get("highlights", [])
        notes = [
            [Lines("Table Text", [[line] for line in (segment.get(field) or "").split("\n")])]
            for field in ["exploratory_notes", "linguistic_notes", "conceptual_notes"]
        ]
        table.add(
            [
                [Lines("Table Label", _turn(segment, about, shown, pages.plain))],
                [Lines("Table Text", [highlighted(shown.text(segment), marks)])],
                *notes,
                _statements(segment, pages.plain),
            ]
        )


def _turn(segment: Record, about: About, shown: Shown, plain: bool) -> list[list[Piece | str]]:
    line = f"L{segment['line_number']}" if shown.lines else ""
    time = timestamp(segment["start"]) if shown.times else ""
    paragraphs: list[list[Piece | str]] = [[joined(line, time)]]
    name = shown.speaker(segment)
    if shown.speakers and name:
        pieces = [name] if plain else [*picture_of(name, about, 0.45), Words(name, colour=SOFT)]
        paragraphs.append(pieces)
    if segment.get("in_quote_bank"):
        paragraphs.append(["Saved quotation" if plain else "❝ saved"])
    return [paragraph for paragraph in paragraphs if paragraph != [""]]


def _statements(segment: Record, plain: bool) -> list[Lines]:
    cell = []
    for statement in segment.get("statements", []):
        mark = [] if plain else square(statement.get("dot"))
        cell.append(Lines("Table Text", [[*mark, statement["text"]]]))
        if statement.get("pet"):
            style = "Table Text" if plain else "Table Label"
            cell.append(Lines(style, [[f"→ {statement['pet']}"]]))
    return cell or [Lines("Table Text", [[segment.get("experiential_statement") or ""]])]

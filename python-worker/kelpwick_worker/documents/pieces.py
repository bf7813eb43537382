"""What a paragraph is made of."""

import re
from collections.abc import Iterable
from typing import Any, NamedTuple

FALLBACK_COLOUR = "F2D382"


class Words(NamedTuple):
    text: str
    bold: bool | None = None
    italic: bool | None = None
    colour: str = ""
    fill: str = ""


class Picture(NamedTuple):
    path: str
    centimetres: float


Piece = Words | Picture


def colour_code(value: Any) -> str:
    """Six digits, as documents write a colour; the statement colour where it is none."""
    digits = str(value or "").strip().removeprefix("#")
    if re.fullmatch("[0-9a-fA-F]{3}", digits):
        digits = "".join(2 * digit for digit in digits)
    return digits.upper() if re.fullmatch("[0-9a-fA-F]{6}", digits) else FALLBACK_COLOUR


def square(colour: Any) -> list[Piece]:
    """Stands before a statement in the colour of its phrase."""
    return [Words("■ ", colour=colour_code(colour))] if colour else []


def highlighted(text: str, highlights: Iterable[dict[str, Any]]) -> list[Piece]:
    """The text with its phrases filled in; where two overlap, the earlier one keeps its end."""
    # Stored places count UTF-16 units, of which an emoji takes two.
    units = text.encode("utf-16-le", "surrogatepass")

    def place(unit: int) -> int:
        return len(units[: 2 * unit].decode("utf-16-le", "surrogatepass"))

    pieces: list[Piece] = []
    done = 0
    for mark in sorted(highlights, key=lambda mark: (mark["start"], mark["end"])):
        start, end = max(done, int(mark["start"])), int(mark["end"])
        if start < end <= len(units) // 2:
            pieces.append(Words(text[place(done) : place(start)]))
            pieces.append(
                Words(text[place(start) : place(end)], fill=colour_code(mark.get("fill")))
            )
            done = end
    pieces.append(Words(text[place(done) :]))
    return [piece for piece in pieces if piece.text]

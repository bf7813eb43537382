"""Runs one step and speaks to the application: one JSON object a line on standard output."""

import errno
import json
import os
import sys
import time
import traceback
from collections.abc import Callable
from typing import Any, TextIO

SECONDS_BETWEEN_LINES = 0.25
FURTHER = 0.01
"""The part of a step that is told at once: words come minutes at a time, and then none for a while."""


class StepError(Exception):
    """A failure whose message is the sentence that the researcher reads."""


class Progress:
    """Tells how far the step has come, in a few lines a second."""

    def __init__(self, lines: TextIO) -> None:
        self._lines = lines
        self._stage = ""
        self._fraction = 0.0
        self._last = float("-inf")

    def __call__(self, fraction: float, message: str, stage: str = "") -> None:
        now = time.monotonic()
        is_soon = now - self._last < SECONDS_BETWEEN_LINES
        if stage == self._stage and is_soon and fraction - self._fraction < FURTHER:
            return
        self._stage, self._last = stage, now
        self._fraction = max(self._fraction, min(1.0, fraction))
        line: dict[str, Any] = {"type": "progress", "progress": self._fraction, "message": message}
        write_line(self._lines, line | ({"stage": stage} if stage else {}))


def write_line(lines: TextIO, line: dict[str, Any]) -> None:
    # Plain ASCII, because some readers take U+2028 inside a text for the end of the line.
    lines.write(json.dumps(line, allow_nan=False) + "\n")
    lines.flush()


def run_step(work: Callable[[list[str], Progress], dict[str, Any]], failure: str) -> None:
    """Runs the work and ends with its result, or with the sentence that says why there is none.

    `failure` is that sentence where the problem itself has none.
    """
    lines = _claim_standard_output()
    if hasattr(os, "nice"):
        os.nice(5)  # The researcher goes on working in the window meanwhile.
    try:
        write_line(lines, {"type": "result", "data": work(sys.argv[1:], Progress(lines))})
    except BrokenPipeError:
        sys.exit(1)  # The application is gone; nobody waits for this work.
    except Exception as problem:  # noqa: BLE001  Whatever it is, the researcher hears of it.
        traceback.print_exc()
        write_line(lines, {"type": "error", "message": _sentence(problem) or failure})
        sys.exit(1)


def _claim_standard_output() -> TextIO:
    """Keeps standard output to our lines: what libraries print goes to standard error."""
    lines = os.fdopen(os.dup(1), "w", encoding="utf-8", newline="\n")
    os.dup2(2, 1)
    return lines


def _sentence(problem: Exception) -> str:
    if isinstance(problem, StepError):
        return str(problem)
    if isinstance(problem, MemoryError):
        return "This computer ran out of memory. Close other programs and try again."
    if isinstance(problem, OSError) and problem.errno in (errno.ENOSPC, errno.EDQUOT):
        return "The disk is full. Free some space and try again."
    if isinstance(problem, PermissionError):
        return "Kelpwick is not allowed to use a file it needs. Check the folder’s permissions."
    return ""

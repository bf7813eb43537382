"""Files that are whole or not there."""

import json
import os
import shutil
import uuid
from collections.abc import Iterator
from contextlib import contextmanager
from pathlib import Path
from typing import Any


@contextmanager
def written_beside(target: Path) -> Iterator[Path]:
    """A new file in the target's folder, which takes the target's name once it is complete.

    A worker that is stopped leaves it behind as "<target without ending>.<8 digits>.part".
    """
    part = _part(target)
    try:
        yield part
        with open(part, "rb+") as written:
            os.fsync(written.fileno())
        os.replace(part, target)
    finally:
        part.unlink(missing_ok=True)


@contextmanager
def folder_beside(target: Path) -> Iterator[Path]:
    """The same for a whole folder."""
    part = _part(target)
    part.mkdir()
    try:
        yield part
        if target.is_dir():
            target.rmdir()  # Only an empty folder makes way.
        os.rename(part, target)
    finally:
        shutil.rmtree(part, ignore_errors=True)


def _part(target: Path) -> Path:
    return target.with_name(f"{target.stem[:60]}.{uuid.uuid4().hex[:8]}.part")


def write_text(target: Path, text: str) -> None:
    with written_beside(target) as part:
        part.write_bytes(text.encode("utf-8"))


def write_json(target: Path, value: Any) -> None:
    text = json.dumps(value, ensure_ascii=False, allow_nan=False, indent=2)
    with written_beside(target) as part:
        # Half a surrogate pair becomes "\udxxx", which JSON reads back as it was.
        part.write_bytes(text.encode("utf-8", "backslashreplace"))


def read_json(path: Path) -> Any:
    return json.loads(path.read_text(encoding="utf-8"))

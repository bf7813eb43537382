"""WAV files that say less of themselves than they hold.

A recorder whose battery ends leaves the length it wrote last, and more than 4 GB have no room in its four
bytes. Decoders would stop there, and the rest of the interview would be missing without a word.
"""

import io
import struct
from pathlib import Path


def whole_recording(path: Path) -> "str | io.FileIO":
    """What a decoder has to open to hear all of the file."""
    length_at = _wrong_length(path)
    return _OpenEnd(path, length_at) if length_at else str(path)


def _wrong_length(path: Path) -> int | None:
    """Where the length of the sound stands, if more sound follows than it says."""
    size = path.stat().st_size
    with open(path, "rb") as file:
        start = file.read(12)
        if start[:4] != b"RIFF" or start[8:] != b"WAVE":
            return None
        at = 12
        while at + 8 <= size:
            file.seek(at)
            name, length = struct.unpack("<4sI", file.read(8))
            end = at + 8 + length + length % 2
            if name == b"data":
                file.seek(end)
                return None if end + 8 > size or _is_chunk(file.read(8), size - end) else at + 4
            at = end
    return None


def _is_chunk(header: bytes, room: int) -> bool:
    """Notes of the recorder may follow the sound. They begin with a name and their length."""
    name, length = struct.unpack("<4sI", header)
    return all(32 <= letter < 127 for letter in name) and length + 8 <= room


class _OpenEnd(io.FileIO):
    """The file with zeros for its length, which decoders take for "up to the end"."""

    def __init__(self, path: Path, length_at: int) -> None:
        super().__init__(path)
        self._length_at = length_at

    def read(self, size: int = -1) -> bytes:
        first = self._length_at - self.tell()
        content = bytearray(super().read(size))
        for at in range(max(0, first), min(len(content), first + 4)):
            content[at] = 0
        return bytes(content)

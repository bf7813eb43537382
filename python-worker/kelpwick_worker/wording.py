"""Times and texts as people read them."""

import re
from typing import Any


def clock(seconds: float) -> str:
    """Minutes and seconds; an hour and a quarter is "75:00", as the application expects."""
    return f"{int(seconds) // 60}:{int(seconds) % 60:02}"


def timestamp(seconds: float) -> str:
    """As the application shows a time: "01:05", and "1:02:03" from an hour on."""
    minutes, rest = divmod(max(0, int(seconds)), 60)
    hours, minutes = divmod(minutes, 60)
    return f"{hours}:{minutes:02}:{rest:02}" if hours else f"{minutes:02}:{rest:02}"


def spreadsheet_time(seconds: float) -> str:
    """Always with hours, or a spreadsheet takes minutes for hours."""
    minutes, rest = divmod(max(0, int(seconds)), 60)
    return f"{minutes // 60}:{minutes % 60:02}:{rest:02}"


def clean(text: str) -> str:
    """Without control characters, which word processors and spreadsheets refuse or misread."""
    text = re.sub("\r\n?|[\v\f\x85\u2028\u2029]", "\n", text)
    return re.sub("[\x00-\x08\x0e-\x1f\x7f-\x9f\ud800-\udfff\ufffe\uffff]", "", text)


def joined(*parts: Any) -> str:
    """The parts that say something, side by side."""
    return " · ".join(str(part) for part in parts if part not in (None, ""))

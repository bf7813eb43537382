"""Times as people read them."""


def clock(seconds: float) -> str:
    """Minutes and seconds; an hour and a quarter is "75:00", as the application expects."""
    return f"{int(seconds) // 60}:{int(seconds) % 60:02}"

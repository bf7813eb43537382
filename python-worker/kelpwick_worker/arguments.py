"""The options of a step's command line."""

import argparse
from typing import NoReturn

from kelpwick_worker.step import StepError


class Arguments(argparse.ArgumentParser):
    """An option takes the next argument whatever it is: a pseudonym may begin with "-"."""

    def __init__(self) -> None:
        super().__init__(allow_abbrev=False)
        self._valued: set[str] = set()

    def value(self, flag: str, **options) -> None:
        self._valued.add(flag)
        self.add_argument(flag, **options)

    def switch(self, flag: str) -> None:
        self.add_argument(flag, action="store_true")

    def read(self, arguments: list[str]) -> argparse.Namespace:
        joined = []
        remaining = iter(arguments)
        for argument in remaining:
            if argument in self._valued:
                argument = f"{argument}={next(remaining, '')}"
            joined.append(argument)
        return self.parse_args(joined)

    def error(self, message: str) -> NoReturn:
        raise StepError(f"The worker was started with arguments it does not know ({message}).")

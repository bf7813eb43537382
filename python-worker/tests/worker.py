"""Runs the worker's programs as the application does."""

import json
import os
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path
from typing import Any

FOLDER = Path(__file__).resolve().parent.parent
sys.path.insert(0, str(FOLDER))

STAND_INS = FOLDER / "tests" / "stand_ins"
"""Small modules with the interface of the recognising libraries, for what takes those too long."""

MODELS = FOLDER.parent / "desktop" / "build-resources"


def start(script: str, *arguments: Any, libraries: Path | None = None) -> subprocess.Popen:
    return subprocess.Popen(
        [sys.executable, FOLDER / script, *map(str, arguments)],
        stdout=subprocess.PIPE,
        stderr=subprocess.PIPE,
        env=os.environ | {"PYTHONPATH": str(libraries or "")},
    )


class WorkerTest(unittest.TestCase):
    def setUp(self) -> None:
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)

    def run_worker(self, script: str, *arguments: Any, libraries: Path | None = None) -> list[dict]:
        process = start(script, *arguments, libraries=libraries)
        output, self.errors = process.communicate(timeout=300)
        lines = [json.loads(line) for line in output.decode("utf-8").splitlines()]
        outcomes = [line["type"] for line in lines if line["type"] != "progress"]
        self.assertEqual(len(outcomes), 1, f"{lines}\n{self.errors.decode()}")
        self.assertEqual(lines[-1]["type"], outcomes[0])
        self.assertTrue(all(line["message"] for line in lines[:-1]), lines)
        return lines

    def result(self, script: str, *arguments: Any, **options: Any) -> dict[str, Any]:
        last = self.run_worker(script, *arguments, **options)[-1]
        self.assertEqual(last["type"], "result", f"{last}\n{self.errors.decode()}")
        return last["data"]

    def refusal(self, script: str, *arguments: Any, **options: Any) -> str:
        last = self.run_worker(script, *arguments, **options)[-1]
        self.assertEqual(last["type"], "error", last)
        return last["message"]

    def without(self, library: str) -> Path:
        """Libraries among which this one is missing."""
        folder = self.folder / "libraries"
        folder.mkdir()
        (folder / f"{library}.py").write_text("raise ModuleNotFoundError")
        return folder

    def left_in_folder(self) -> set[str]:
        return {path.name for path in self.folder.iterdir()}

    def peak_memory(self, script: str, *arguments: Any) -> int:
        """Kilobytes."""
        with start(script, *arguments, libraries=STAND_INS) as process:
            self.assertIn(b'"result"', process.stdout.read())
            _, process.returncode, usage = os.wait4(process.pid, 0)
        return usage.ru_maxrss

import json
import subprocess
import sys

from worker import FOLDER, WorkerTest


class Step(WorkerTest):
    def start(self, work: str) -> subprocess.Popen:
        program = f"from kelpwick_worker.step import *\ndef work(_, progress):\n{work}\n"
        return subprocess.Popen(
            [sys.executable, "-c", program + 'run_step(work, "It did not work.")'],
            cwd=FOLDER,
            stdout=subprocess.PIPE,
            stderr=subprocess.PIPE,
        )

    def test_every_line_is_one_whole_object_whatever_happens(self) -> None:
        for work, last in [
            (" os.write(1, b'half a li'); return {'a': '\\u2028 \\ud83d'}", {"a": "\u2028 \ud83d"}),
            (" return {'a': float('nan')}", "It did not work."),
            (" raise ValueError('secret detail')", "It did not work."),
            (" raise StepError('Say it.')", "Say it."),
            (
                " raise OSError(errno.ENOSPC, 'full')",
                "The disk is full. Free some space and try again.",
            ),
        ]:
            with self.subTest(work):
                output, _ = self.start(work).communicate(timeout=20)
                (line,) = output.decode("utf-8").splitlines()
                line = json.loads(line)
                self.assertEqual(line.get("data", line.get("message")), last)

    def test_progress_is_told_a_few_times_a_second_and_never_falls(self) -> None:
        process = self.start(
            " began = time.monotonic()\n"
            " for n in range(100): progress(0.5 - n / 1000, 'Half way.', 'a'); time.sleep(0.005)\n"
            " progress(0.2, 'The next thing.', 'b'); return {'seconds': time.monotonic() - began}"
        )
        output, _ = process.communicate(timeout=20)
        *told, result = [json.loads(line) for line in output.splitlines()]
        # The first of each stage at once, and then four a second however long a busy computer takes.
        self.assertLessEqual(len(told), 2 + 4 * result["data"]["seconds"])
        self.assertEqual([line["progress"] for line in told], [0.5] * len(told))
        self.assertEqual([told[0]["stage"], told[-1]["stage"]], ["a", "b"])

    def test_what_comes_at_once_is_told_to_its_end(self) -> None:
        process = self.start(" for n in range(1000): progress(n / 1000, 'On.')\n return {}")
        output, _ = process.communicate(timeout=20)
        told = [json.loads(line)["progress"] for line in output.splitlines()[:-1]]
        self.assertLessEqual(len(told), 101)
        self.assertGreaterEqual(told[-1], 0.98)

    def test_it_ends_when_the_application_is_gone(self) -> None:
        process = self.start(" while True: progress(0, 'Still here.'); time.sleep(0.01)")
        process.stdout.readline()
        process.stdout.close()
        self.assertEqual(process.wait(timeout=20), 1)
        process.stderr.close()

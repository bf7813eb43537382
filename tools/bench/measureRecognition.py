"""Prints how many times as long the worker takes to write a recording down as its bare engine does in
batches, and the megabytes that the worker needs at most."""

import json
import os
import statistics
import subprocess
import sys
import time

BARE_ENGINE = """
import sys, faster_whisper
model = faster_whisper.WhisperModel(sys.argv[2], device="cpu", compute_type="int8")
pipeline = faster_whisper.BatchedInferencePipeline(model)
segments, _ = pipeline.transcribe(
    sys.argv[1], batch_size=4, word_timestamps=True, no_repeat_ngram_size=10
)
list(segments)
"""


def run(*arguments: str) -> tuple[float, float]:
    """Seconds, and megabytes."""
    begin = time.perf_counter()
    process = subprocess.Popen([sys.executable, *arguments], stdout=subprocess.DEVNULL)
    _, status, usage = os.wait4(process.pid, 0)
    process.returncode = os.waitstatus_to_exitcode(status)
    if process.returncode:
        sys.exit("The recording could not be written down.")
    return time.perf_counter() - begin, usage.ru_maxrss / 1000


# As the worker sets it for itself: on a busy computer, threads that wait would spin for minutes.
os.environ["GOMP_SPINCOUNT"] = "1000"
worker, recording, model = sys.argv[1:]
step = [f"{worker}/transcribe.py", "--engine", "whisper", "--model-dir", model]
step += ["--input", recording, "--output", f"{recording}.json"]
engine = ["-c", BARE_ENGINE, recording, model]
pairs = [(run(*step), run(*engine)) for _ in range(3)]
seconds = [statistics.median(run[0] for run in runs) for runs in zip(*pairs)]
print(json.dumps({"times": seconds[0] / seconds[1], "megabytes": max(own[1] for own, _ in pairs)}))

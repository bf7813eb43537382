import json
import wave
from pathlib import Path

import numpy as np
from recordings import record, silence, talk
from worker import MODELS, STAND_INS, WorkerTest

from kelpwick_worker.same_voices import same_voices


def line(number: int, start: float, end: float, text: str = "Some words here.") -> dict:
    return {"id": f"s{number}", "start": start, "end": end, "text": text, "speaker": ""}


class Identification(WorkerTest):
    def setUp(self) -> None:
        super().setUp()
        self.transcript = self.folder / "transcript.json"
        self.copy = self.folder / "transcript.json.diarised.json"
        self.models = self.folder / "models"
        self.models.mkdir()
        for name in ["segmentation.onnx", "embedding.onnx"]:
            (self.models / name).write_text("model")
        self.recording = record(self.folder / "phone.m4a", "aac", 8)
        self.libraries: Path | None = STAND_INS

    def listen_to(self, *turns: tuple[str, str]) -> list[tuple[float, float]]:
        """A real conversation, for the real models."""
        self.models, self.libraries = MODELS / "diarisation-models", None
        self.recording = self.folder / "conversation.wav"
        return talk(self.recording, *turns)

    def identify(self, segments: list[dict], engine: str, *counts) -> tuple[dict, list[str]]:
        self.transcript.write_text(
            json.dumps({"project_title": "half a 😀: \ud83d", "segments": segments})
        )
        found = self.result(
            "diarize.py", *self.arguments(engine), *counts, libraries=self.libraries
        )
        labelled = json.loads(self.copy.read_text("utf-8"))["segments"]
        self.assertEqual([line["id"] for line in labelled], [line["id"] for line in segments])
        return found, [line["speaker"] for line in labelled]

    def arguments(self, engine: str) -> list:
        return [
            *("--audio", self.recording, "--transcript", self.transcript, "--output", self.copy),
            *("--engine", engine, "--model-dir", self.models),
        ]

    def test_lines_take_the_voice_that_is_heard_in_them(self) -> None:
        asked, answered, *_ = self.listen_to(
            ("rms", "How did you first hear about the garden?"),
            ("slt", "A neighbour told me about it when I was still living alone near the river."),
            ("rms", "What did you do on your first day there?"),
            ("slt", "I carried water for three hours, and then we all sat down under a tree."),
        )
        border = answered[0]
        segments = [
            line(1, 0.1, asked[1]),
            line(2, border, border + 3),
            line(3, border - 2.3, border + 1.8),  # Two voices, half and half.
            line(4, 90, 91),  # Nobody.
            {**line(5, 0, 8), "words": [{"text": "A", "start": border + 1, "end": border + 2}]},
        ]
        found, speakers = self.identify(segments, "sherpa", "--num-speakers", 2)
        first, second, unclear = "SPEAKER_00", "SPEAKER_01", "Needs review"
        self.assertEqual(speakers, [first, second, unclear, unclear, second])
        self.assertEqual(
            found,
            {
                "speakers": [first, second],
                "speaker_count": 2,
                "per_speaker": {
                    first: {"segments": 1, "speaking_time_s": round(asked[1] - 0.1, 1)},
                    second: {"segments": 2, "speaking_time_s": 4},
                    unclear: {"segments": 2, "speaking_time_s": 5.1},
                },
                "needs_review_segments": 2,
                "single_speaker": False,
                "requested_speakers": 2,
            },
        )

    def test_a_turn_of_several_voices_says_where_they_change(self) -> None:
        said = [("Who", 0.1, 0.9), ("asks?", 1, 1.9), ("I", 2.1, 3), ("do.", 3, 3.9)]
        words = [{"text": text, "start": start, "end": end} for text, start, end in said]
        found, speakers = self.identify([{**line(1, 0.1, 3.9), "words": words}], "sherpa")
        self.assertEqual((speakers, found["speaker_count"]), (["Needs review"], 2))
        (turn,) = json.loads(self.copy.read_text("utf-8"))["segments"]
        self.assertEqual(
            turn["voices"],
            [{"start": 0.1, "speaker": "SPEAKER_00"}, {"start": 2.1, "speaker": "SPEAKER_01"}],
        )

    def test_a_question_without_a_full_stop_before_it_is_told_apart_from_the_answer(self) -> None:
        _, answered, asked, *_ = self.listen_to(
            ("rms", "How did you first hear about the garden?"),
            ("slt", "A neighbour told me about it when I was still living alone near the river."),
            ("rms", "What did you do on your first day there?"),
            ("slt", "I carried water for three hours, and then we all sat down under a tree."),
        )
        said = [
            ("near", answered[1] - 1.2, answered[1] - 0.8),
            ("the river", answered[1] - 0.8, answered[1]),
            ("What", answered[1], asked[0] + 0.2),  # With the silence before it.
            ("did you do", asked[0] + 0.2, asked[0] + 0.8),
        ]
        words = [{"text": text, "start": start, "end": end} for text, start, end in said]
        self.identify(
            [{**line(1, said[0][1], said[-1][2]), "words": words}], "sherpa", "--num-speakers", 2
        )
        (turn,) = json.loads(self.copy.read_text("utf-8"))["segments"]
        self.assertEqual([voice["start"] for voice in turn["voices"]], [said[0][1], said[2][1]])

    def test_the_number_of_voices_keeps_to_its_bounds(self) -> None:
        told = "I carried water for three hours, and then we all sat down under the old apple tree."
        turns = self.listen_to(("rms", told), ("slt", told), ("rms", told), ("slt", told))
        segments = [line(number, *turn) for number, turn in enumerate(turns)]
        for counts, expected in [([], 2), (["--max-speakers", 1], 1), (["--num-speakers", 1], 1)]:
            with self.subTest(counts):
                found, _ = self.identify(segments, "sherpa", *counts)
                self.assertEqual(found["speaker_count"], expected)
                self.assertEqual(found["single_speaker"], expected == 1)

    def test_people_are_known_again_in_a_long_recording(self) -> None:
        """Pieces are numbered anew, and the second one begins with the other voice."""
        loud, quiet = np.full(2 * 16_000, 32_000, "<i2"), np.full(2 * 16_000, 1_000, "<i2")
        speech = np.tile(np.concatenate([loud, quiet]), 31 * 15)
        speech[1_502 * 16_000 : 1_503 * 16_000] = 0  # Here it is cut.
        self.recording = self.folder / "long.wav"
        with wave.open(str(self.recording), "wb") as recording:
            recording.setparams((1, 2, 16_000, 0, "NONE", ""))
            recording.writeframes(speech)
        starts = [0, 2, 1_492, 1_494, 1_508, 1_510, 1_840, 1_842]
        segments = [line(n, start + 0.5, start + 1.5) for n, start in enumerate(starts)]
        for counts in [["--num-speakers", 2], []]:
            with self.subTest(counts):
                _, speakers = self.identify(segments, "sherpa", *counts)
                self.assertEqual(speakers, ["SPEAKER_00", "SPEAKER_01"] * 4)

    def test_people_are_told_apart_by_voices_that_are_never_quite_the_same(self) -> None:
        def voice(person: int, number: int) -> np.ndarray:
            """Like another voice by 0.25, and like another one of the same person by 0.7."""
            sound = np.zeros(10)
            sound[[0, person, 3 + number]] = np.sqrt([0.25, 0.45, 0.3])
            return sound

        door = np.eye(10)[9] + 0.1 * np.eye(10)[1]
        prints = [*(voice(1, n) for n in range(3)), door, *(voice(2, n) for n in range(3, 6))]
        seconds = [60, 60, 20, 1, 60, 30, 60]
        for people, expected in [
            (None, [0, 0, 0, 1, 2, 2, 2]),
            (2, [0, 0, 0, 0, 1, 1, 1]),
            (1, [0] * 7),
        ]:
            with self.subTest(people):
                self.assertEqual(same_voices(prints, seconds, people, likeness=0.5), expected)

    def test_three_hours_take_little_more_memory_than_half_an_hour(self) -> None:
        self.transcript.write_text(json.dumps({"segments": [line(1, 0, 2)]}))

        def peak(hours: float) -> int:
            self.recording = silence(self.folder / "long.wav", hours)
            return self.peak_memory("diarize.py", *self.arguments("sherpa"))

        self.assertLess(peak(3), peak(0.5) + 100_000)

    def test_the_mock_engine_gives_the_same_labels_again(self) -> None:
        segments = [
            line(1, 0, 2, "How was it?"),
            line(2, 2, 4, "Quiet at first."),
            line(3, 4, 5, "Mm-hm."),
            line(4, 5, 6, "And then?"),
            line(5, 6, 8, "Then it changed."),
        ]
        _, speakers = self.identify(segments, "mock", "--num-speakers", 3)
        self.assertEqual(
            speakers, ["SPEAKER_00", "SPEAKER_01", "Needs review", "SPEAKER_00", "SPEAKER_02"]
        )
        self.assertEqual(self.identify(segments, "mock", "--num-speakers", 3)[1], speakers)

    def test_what_is_missing_is_said_and_no_copy_is_left(self) -> None:
        self.transcript.write_text(json.dumps({"segments": [line(1, 0, 1)]}))
        missing = self.without("sherpa_onnx")
        refused = self.refusal("diarize.py", *self.arguments("sherpa"), libraries=missing)
        self.assertIn("sherpa-onnx is missing", refused)
        (self.models / "embedding.onnx").unlink()
        refused = self.refusal("diarize.py", *self.arguments("sherpa"), libraries=STAND_INS)
        self.assertIn("speaker-identification files could not be loaded", refused)
        self.assertFalse(self.copy.exists())

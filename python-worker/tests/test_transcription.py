import json

from recordings import record
from worker import STAND_INS, WorkerTest

FIELDS = """id line_number start end speaker text anonymised_text exploratory_notes linguistic_notes
conceptual_notes experiential_statement codes theme memo words""".split()


class Transcription(WorkerTest):
    def setUp(self) -> None:
        super().setUp()
        self.transcript = self.folder / "transcript.json"
        self.model = self.folder / "model"
        self.model.mkdir()
        for name in ["model.bin", "config.json", "tokenizer.json"]:
            (self.model / name).write_text("{}")

    def arguments(self, recording, engine: str, language: str = "auto", model="") -> list:
        return [
            *("--input", recording, "--output", self.transcript, "--model-dir", model),
            *("--language", language, "--engine", engine, "--project-id", "p1"),
            *("--project-title", "-Coping", "--participant-pseudonym", "--Ana"),
        ]

    def read(self) -> dict:
        return json.loads(self.transcript.read_text("utf-8"))

    def test_the_mock_interview_fills_the_recording(self) -> None:
        recording = record(self.folder / "speech.wav", "pcm_s16le", 400, 16_000, 1)
        lines = self.run_worker("transcribe.py", *self.arguments(recording, "mock"))
        stages = list(dict.fromkeys(line["stage"] for line in lines[:-1]))
        self.assertEqual(stages, ["converting", "transcribing", "writing_output"])
        self.assertRegex(lines[-3]["message"], r"^Transcribed \d:\d\d of 6:40$")

        transcript = self.read()
        self.assertEqual(
            [
                transcript["project_id"],
                transcript["project_title"],
                transcript["participant_pseudonym"],
            ],
            ["p1", "-Coping", "--Ana"],
        )
        segments = transcript["segments"]
        self.assertEqual(list(segments[0]), FIELDS)
        self.assertEqual([line["line_number"] for line in segments], [*range(1, len(segments) + 1)])
        self.assertEqual(len({line["id"] for line in segments}), len(segments))
        self.assertAlmostEqual(segments[-1]["end"], 400, delta=1)
        pauses = [later["start"] - line["end"] for line, later in zip(segments, segments[1:])]
        self.assertTrue(min(pauses) >= 0 and min(pauses) < 1.75 <= max(pauses))
        self.assertTrue(any(line["text"].endswith("?") for line in segments))

    def test_recognised_words_become_lines_that_can_be_joined(self) -> None:
        recording = record(self.folder / "speech.wav", "pcm_s16le", 3, 16_000, 1)
        arguments = self.arguments(recording, "whisper", "de", self.model)
        self.result("transcribe.py", *arguments, libraries=STAND_INS)
        first, second, _ = self.read()["segments"]
        self.assertEqual(first["text"], "Ja, wirklich.")
        self.assertEqual([word["text"] for word in first["words"]], ["Ja,", "wirklich."])
        self.assertGreaterEqual(second["start"], first["end"])

    def test_what_is_missing_is_said_and_no_transcript_is_left(self) -> None:
        recording = record(self.folder / "speech.wav", "pcm_s16le", 1, 16_000, 1)
        silence = self.folder / "silence.wav"
        samples = recording.read_bytes()
        silence.write_bytes(samples[:-32_000] + bytes(32_000))
        incomplete = self.folder / "incomplete"
        incomplete.mkdir()
        (incomplete / "model.bin").write_text("weights")
        for sentence, heard, model, libraries in [
            ("faster-whisper is missing", recording, self.model, None),
            ("config.json is missing", recording, incomplete, STAND_INS),
            ("folder of the transcription model could not be found", recording, "", STAND_INS),
            ("No words could be heard", silence, self.model, STAND_INS),
        ]:
            with self.subTest(sentence):
                arguments = self.arguments(heard, "whisper", model=model)
                refused = self.refusal("transcribe.py", *arguments, libraries=libraries)
                self.assertIn(sentence, refused)
                self.assertFalse(self.transcript.exists())

import json
import re
import wave
from difflib import SequenceMatcher
from itertools import pairwise
from types import SimpleNamespace

import numpy as np
from recordings import music, record, silence, talk
from worker import MODELS, STAND_INS, WorkerTest

from kelpwick_worker.languages import KnownLanguages
from kelpwick_worker.words import Word, lines, spoken

FIELDS = """id line_number start end speaker text anonymised_text exploratory_notes linguistic_notes
conceptual_notes experiential_statement codes theme memo words""".split()

WORDS_MODEL = MODELS / "whisper-base"


def plain(text: str) -> list[str]:
    """The words alone: models differ in their punctuation."""
    return re.findall(r"\w+", text.lower())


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
            *("--language", language, "--engine", engine, "--project-id", "--p1"),
        ]

    def read(self) -> dict:
        return json.loads(self.transcript.read_text("utf-8"))

    def test_the_mock_interview_fills_the_recording(self) -> None:
        recording = record(self.folder / "speech.wav", "pcm_s16le", 400, 16_000, 1)
        names = ["--project-title", "Tea", "--participant-pseudonym", "--Ana"]
        lines = self.run_worker("transcribe.py", *self.arguments(recording, "mock"), *names)
        stages = list(dict.fromkeys(line["stage"] for line in lines[:-1]))
        self.assertEqual(stages, ["converting", "transcribing", "writing_output"])
        self.assertRegex(lines[-3]["message"], r"^Transcribed \d:\d\d of 6:40$")

        transcript = self.read()
        about = [
            transcript[key] for key in ["project_id", "project_title", "participant_pseudonym"]
        ]
        self.assertEqual(about, ["--p1", "Tea", "--Ana"])
        segments = transcript["segments"]
        self.assertEqual(list(segments[0]), FIELDS)
        self.assertEqual([line["line_number"] for line in segments], [*range(1, len(segments) + 1)])
        self.assertEqual(len({line["id"] for line in segments}), len(segments))
        self.assertAlmostEqual(segments[-1]["end"], 400, delta=1)
        pauses = [later["start"] - line["end"] for line, later in pairwise(segments)]
        self.assertTrue(min(pauses) >= 0 and min(pauses) < 1.75 <= max(pauses))
        self.assertTrue(any(line["text"].endswith("?") for line in segments))

    def test_a_conversation_becomes_lines_of_one_voice_each(self) -> None:
        said = [
            ("rms", "How did you first hear about the garden?"),
            ("slt", "I was walking along the river and saw a woman who was planting trees."),
            ("rms", "What did she say to you?"),
            ("slt", "She gave me a piece of bread and asked me to help her."),
        ]
        recording = self.folder / "speech.wav"
        times = talk(recording, *said)
        found = self.result(
            "transcribe.py", *self.arguments(recording, "whisper", model=WORDS_MODEL)
        )
        self.assertEqual(found["language"], "en")
        segments = self.read()["segments"]
        self.assertEqual(len(segments), len(said))
        # Each kind of processor calculates a little differently.
        heard = plain(" ".join(line["text"] for line in segments))
        alike = SequenceMatcher(None, heard, plain(" ".join(text for _, text in said))).ratio()
        self.assertGreater(alike, 0.9, heard)
        for line, (begin, end) in zip(segments, times):
            self.assertAlmostEqual(line["start"], begin, delta=0.5)
            self.assertAlmostEqual(line["end"], end, delta=0.5)
            self.assertEqual(" ".join(word["text"] for word in line["words"]), line["text"])

    def test_each_sentence_is_written_down_in_the_language_it_is_spoken_in(self) -> None:
        recording = self.folder / "speech.wav"
        *_, (changed, _), _, _, (half_a_minute, _), (_, _) = talk(
            recording,
            ("slt", "I was walking along the river and saw a woman who was planting trees."),
            ("slt", "She gave me a piece of bread and asked me to help her."),
            ("slt", "We worked until the evening, and then we all sat down under a tree."),
            ("slt", "In the winter we met in her kitchen and made plans for the spring."),
            ("de", "Der Schnee lag bis zum Fenster."),
            ("de", "Sie hat die Kinder von der Schule abgeholt."),
            ("de", "Meine Eltern hatten dort ein kleines Haus."),
            ("de", "Wir sind im Frühling eingezogen, als ich neun Jahre alt war."),
            ("de", "Danach gehe ich mit dem Hund am Wasser entlang."),
        )
        self.result("transcribe.py", *self.arguments(recording, "whisper", model=WORDS_MODEL))
        words = [word for line in self.read()["segments"] for word in line["words"]]

        def heard(start: float, end: float) -> set[str]:
            return set(plain(" ".join(w["text"] for w in words if start <= w["end"] < end)))

        self.assertLessEqual({"river", "bread", "evening", "winter"}, heard(0, changed))
        # These are left out at first, since most of their half minute is in English.
        self.assertLessEqual({"fenster", "kinder", "haus"}, heard(changed, half_a_minute))
        self.assertLessEqual({"ich", "mit", "wasser"}, heard(half_a_minute, 60))

    def test_what_is_said_in_another_language_for_a_moment_is_not_left_out(self) -> None:
        recording = self.folder / "speech.wav"
        talk(
            recording,
            ("slt", "My mother did not understand why I went there every day."),
            ("slt", "She gave me a piece of bread and asked me to help her."),
            ("slt", "I began to sleep well, and I was not alone any more."),
            ("de", "Wir sind im Frühling eingezogen, als ich neun Jahre alt war."),
            ("de", "Sie hat die Kinder von der Schule abgeholt."),
            ("de", "Ich habe dort meine besten Freunde gefunden."),
            ("slt", "I saw a woman who was planting trees near the station."),
            ("rms", "Would you go back there next year?"),
        )
        self.result("transcribe.py", *self.arguments(recording, "whisper", model=WORDS_MODEL))
        heard = plain(" ".join(line["text"] for line in self.read()["segments"]))
        # The model spreads a few words over all of it.
        self.assertLessEqual({"kinder", "freunde", "planting", "next", "year"}, {*heard})
        self.assertLess(len(heard), 90)

    def test_a_few_unclear_words_are_no_new_language(self) -> None:
        chances = [
            [("en", 0.9), ("de", 0.05)],
            [("de", 0.8), ("en", 0.1)],
            [("yi", 0.4), ("la", 0.3), ("de", 0.1), ("en", 0.05)],
        ]
        model = KnownLanguages(SimpleNamespace(detect_language=lambda sounds: sounds))
        model.in_doubt(lambda: [dict(chances[2])])
        heard = [languages[0][0] for languages in model.detect_language(chances)]
        self.assertEqual(heard, ["en", "de", "de"])

    def test_far_voices_keep_the_language_that_the_recording_is_in(self) -> None:
        far = {"cy": 0.6, "en": 0.4}
        german, greek = {"de": 0.6, "en": 0.3}, {"el": 0.6, "en": 0.1}
        for places, unclear, written in [
            ([far, {"en": 0.9}], far, "en"),
            ([far, far], far, "en"),
            ([{"cy": 0.9}, far], far, "cy"),
            ([{"en": 0.9}] * 4 + [german], german, "en"),
            ([{"en": 0.9}, {"en": 0.9}, german], german, "en"),
            ([{"en": 0.9}, german], german, "de"),
            ([greek], greek, "el"),
        ]:
            with self.subTest(places=places, unclear=unclear):
                model = KnownLanguages(SimpleNamespace(detect_language=lambda sounds: sounds))
                model.in_doubt(lambda: places)
                [languages] = model.detect_language([[*unclear.items()]])
                self.assertEqual(languages[0][0], written)

    def test_a_language_chosen_by_mistake_is_noticed(self) -> None:
        recording = self.folder / "speech.wav"
        talk(recording, ("slt", "She gave me a piece of bread and asked me to help her."))
        for chosen, noticed in [("de", "en"), ("en", None)]:
            with self.subTest(chosen):
                arguments = self.arguments(recording, "whisper", chosen, WORDS_MODEL)
                found = self.result("transcribe.py", *arguments)
                self.assertEqual(found.get("spoken_instead"), noticed)

    def test_a_long_recording_is_recognised_in_pieces(self) -> None:
        speech = np.tile(np.array([9_000, -9_000], "<i2"), 20 * 60 * 8_000)
        speech[: 2 * 16_000] = speech[700 * 16_000 : 701 * 16_000] = 0
        recording = self.folder / "speech.wav"
        with wave.open(str(recording), "wb") as wav:
            wav.setparams((1, 2, 16_000, 0, "NONE", ""))
            wav.writeframes(speech)
        arguments = self.arguments(recording, "whisper", "de", self.model)
        self.result("transcribe.py", *arguments, libraries=STAND_INS)
        words = [word for line in self.read()["segments"] for word in line["words"]]
        self.assertEqual({word["text"] for word in words}, {"Ja,", "wirklich."})
        starts = [word["start"] for word in words]
        self.assertIn(700.25, starts)  # The second piece begins in the pause.
        self.assertAlmostEqual(len(words) / 2, 1197, delta=1)
        self.assertAlmostEqual(words[-1]["end"], 1200, delta=1)

    def test_where_the_model_repeated_itself_it_listens_again(self) -> None:
        recording = self.folder / "speech.wav"
        with wave.open(str(recording), "wb") as wav:
            wav.setparams((1, 2, 16_000, 0, "NONE", ""))
            wav.writeframes(np.tile(np.array([30_000, -30_000], "<i2"), 5 * 8_000))
        arguments = self.arguments(recording, "whisper", model=self.model)
        self.result("transcribe.py", *arguments, libraries=STAND_INS)
        lines = [line["text"] for line in self.read()["segments"]]
        self.assertEqual(lines, ["Yes, I did."] * 5)

    def test_three_hours_take_no_more_memory_than_half_an_hour(self) -> None:
        def peak(hours: float) -> int:
            recording = silence(self.folder / "speech.wav", hours)
            with open(recording, "r+b") as loud:
                loud.seek(44)
                loud.write(b"\x00\x40" * 16_000)
            arguments = self.arguments(recording, "whisper", model=self.model)
            return self.peak_memory("transcribe.py", *arguments)

        self.assertLess(peak(3), peak(0.5) + 50_000)

    def test_question_and_answer_are_two_lines_in_every_script(self) -> None:
        for texts in [
            *(["हाँ।", " A"], ["ہاں۔", " A"], ["نعم؟", " A"], ["Yes.”", " A"]),
            *(["是。", " A"], ["是。", "我"], ["OK.", "我"], ["ครับ", "ค่ะ"], ["OK.", "What", "'s"]),
        ]:
            with self.subTest(texts):
                words = [Word(text, second, second + 0.5) for second, text in enumerate(texts)]
                self.assertEqual(len(list(lines(words))), 2)

    def test_no_line_ends_within_a_word(self) -> None:
        for texts in [[" What", "'s"], [" 3.", "5"], [" twenty", "-five"], ["।हाँ", "जी"]]:
            with self.subTest(texts):
                words = [Word(text, second, second + 0.5) for second, text in enumerate(texts)]
                self.assertEqual(len(list(lines(words))), 1)

    def test_a_word_of_many_letters_that_takes_no_time_was_said_by_nobody(self) -> None:
        for texts, end, is_said in [
            (["敗"] * 40, 6.5, False),
            ([" 4", *["-4"] * 40], 6.5, False),
            (["敗"] * 40, 9.5, True),
            ([" What's", " the", " name", " of", " the", " river?"], 6.5, True),
        ]:
            with self.subTest(texts=texts, end=end):
                words = [Word(" Yes.", 5, 6), *(Word(text, 6.5, end) for text in texts)]
                self.assertEqual([*spoken(words)], words if is_said else words[:1])

    def test_what_somebody_says_again_and_again_is_written_down_to_its_end(self) -> None:
        recording = self.folder / "speech.wav"
        talk(recording, ("rms", "I want to go home. " * 9))
        self.result("transcribe.py", *self.arguments(recording, "whisper", model=WORDS_MODEL))
        heard = plain(" ".join(line["text"] for line in self.read()["segments"]))
        self.assertAlmostEqual(heard.count("want"), 9, delta=1)

    def test_what_is_missing_is_said_and_no_transcript_is_left(self) -> None:
        recording = record(self.folder / "speech.wav", "pcm_s16le", 1, 16_000, 1)
        quiet = self.folder / "quiet.wav"
        samples = recording.read_bytes()
        quiet.write_bytes(samples[:-32_000] + bytes(32_000))
        incomplete = self.folder / "incomplete"
        incomplete.mkdir()
        (incomplete / "model.bin").write_text("weights")
        for sentence, heard, model, libraries in [
            ("faster-whisper is missing", recording, WORDS_MODEL, self.without("faster_whisper")),
            ("config.json is missing", recording, incomplete, None),
            ("folder of the transcription model could not be found", recording, "", None),
            ("No words could be heard", quiet, WORDS_MODEL, None),
            ("No words could be heard", music(self.folder / "music.wav"), WORDS_MODEL, None),
        ]:
            with self.subTest(sentence):
                arguments = self.arguments(heard, "whisper", model=model)
                refused = self.refusal("transcribe.py", *arguments, libraries=libraries)
                self.assertIn(sentence, refused)
                self.assertFalse(self.transcript.exists())
        english = self.model.rename(self.folder / "model.en")
        arguments = self.arguments(recording, "whisper", "de", english)
        refused = self.refusal("transcribe.py", *arguments, libraries=STAND_INS)
        self.assertIn("does not know the language", refused)

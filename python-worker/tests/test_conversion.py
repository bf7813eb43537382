import wave

import numpy as np
from recordings import call, damage, film, record, silence
from worker import WorkerTest, start


class Conversion(WorkerTest):
    def convert(self, recording) -> np.ndarray:
        speech = self.folder / "speech.wav"
        self.result(
            "preprocess_audio.py", "--input", recording, "--output", speech, "--duration", 0
        )
        with wave.open(str(speech)) as wav:
            self.assertEqual(wav.getparams()[:3], (1, 2, 16_000))
            return np.frombuffer(wav.readframes(wav.getnframes()), "<i2")

    def test_every_accepted_format_becomes_speech_of_the_same_length(self) -> None:
        for name, codec, rate, channels, shown in [
            ("phone.m4a", "aac", 44_100, 2, "aac"),
            ("dictaphone.mp3", "libmp3lame", 22_050, 1, "mp3"),
            ("studio.wav", "pcm_s24le", 48_000, 2, "pcm_s24le"),
            ("old.wav", "pcm_u8", 8_000, 1, "pcm_u8"),
        ]:
            with self.subTest(name):
                recording = record(self.folder / name, codec, 2.5, rate, channels)
                measured = self.result("probe_audio.py", "--input", recording)
                self.assertAlmostEqual(measured.pop("duration_seconds"), 2.5, delta=0.1)
                self.assertEqual(
                    measured, {"codec": shown, "sample_rate": rate, "channels": channels}
                )
                speech = self.convert(recording)
                self.assertAlmostEqual(len(speech) / 16_000, 2.5, delta=0.1)
                self.assertGreater(np.abs(speech[8_000:32_000]).max(), 9_000)

    def test_a_microphone_that_is_upside_down_in_one_channel_is_heard(self) -> None:
        tone = (9_000 * np.sin(np.arange(3 * 16_000) / 10)).astype("<i2")
        recording = self.folder / "balanced.wav"
        with wave.open(str(recording), "wb") as wav:
            wav.setparams((2, 2, 16_000, 0, "NONE", ""))
            wav.writeframes(np.stack([tone, -tone], axis=1))
        self.assertGreater(np.abs(self.convert(recording)).max(), 8_000)

    def test_everybody_at_the_table_is_heard_who_has_a_microphone_of_their_own(self) -> None:
        tone = (9_000 * np.sin(np.arange(3 * 16_000) / 10)).astype("<i2")
        recording = self.folder / "table.wav"
        for microphones, speaking in [(3, 2), (6, 3), (10, 9)]:
            with self.subTest(f"{speaking + 1} of {microphones}"):
                tracks = np.zeros((len(tone), microphones), "<i2")
                tracks[:, speaking] = tone
                with wave.open(str(recording), "wb") as wav:
                    wav.setparams((microphones, 2, 16_000, 0, "NONE", ""))
                    wav.writeframes(tracks)
                self.assertGreater(np.abs(self.convert(recording)).max(), 8_000 / microphones)

    def test_everybody_is_heard_who_has_a_track_of_their_own(self) -> None:
        speech = self.convert(call(self.folder / "call.m4a", (0, 2), (3, 6)))
        self.assertAlmostEqual(len(speech) / 16_000, 6, delta=0.1)
        seconds = np.abs(speech[: 6 * 16_000].reshape(6, -1)[:, 4_000:12_000]).max(axis=1)
        self.assertEqual(list(seconds > 9_000), [True] * 2 + [False] + [True] * 3)

    def test_sound_that_begins_late_in_a_video_keeps_its_place(self) -> None:
        speech = self.convert(film(self.folder / "film.mp4", seconds=3, sound_from=1))
        self.assertEqual(np.abs(speech[:14_000]).max(), 0)
        self.assertGreater(np.abs(speech[17_000:]).max(), 9_000)
        self.assertAlmostEqual(len(speech) / 16_000, 3, delta=0.1)

    def test_a_copy_that_was_cut_short_is_as_long_as_what_is_there(self) -> None:
        for name, codec in [("studio.wav", "pcm_s16le"), ("dictaphone.mp3", "libmp3lame")]:
            with self.subTest(name):
                recording = record(self.folder / name, codec, 8)
                content = recording.read_bytes()
                recording.write_bytes(content[: len(content) // 4])
                measured = self.result("probe_audio.py", "--input", recording)
                self.assertAlmostEqual(measured["duration_seconds"], 2, delta=0.2)

    def test_a_recorder_that_stopped_before_it_wrote_the_length_loses_nothing(self) -> None:
        recording = record(self.folder / "field.wav", "pcm_s24le", 8, 48_000)
        content = recording.read_bytes()
        length_at = content.index(b"data") + 4
        notes = b"LIST" + (4_000).to_bytes(4, "little") + bytes(4_000)
        early = (48_000 * 6 * 2).to_bytes(4, "little")
        for case, written in [
            ("after two seconds", content[:length_at] + early + content[length_at + 4 :]),
            ("never", content[:length_at] + bytes(4) + content[length_at + 4 :]),
            ("and notes after the sound", content + notes),
        ]:
            with self.subTest(case):
                recording.write_bytes(written)
                self.assertAlmostEqual(len(self.convert(recording)) / 16_000, 8, delta=0.01)

    def test_what_follows_a_damaged_part_keeps_its_time(self) -> None:
        recording = record(self.folder / "phone.m4a", "aac", 12)
        content = bytearray(recording.read_bytes())
        third = len(content) // 3
        content[third : 2 * third] = bytes(third)
        recording.write_bytes(content)
        speech = self.convert(recording)
        self.assertAlmostEqual(len(speech) / 16_000, 12, delta=0.1)
        self.assertEqual(np.abs(speech[5 * 16_000 : 7 * 16_000]).max(), 0)
        self.assertGreater(np.abs(speech[9 * 16_000 :]).max(), 9_000)

    def test_a_damaged_part_that_confuses_a_decoder_silences_nothing_else(self) -> None:
        recording = record(self.folder / "phone.m4a", "aac", 6)
        damage(recording, 100, bytes.fromhex("a0000300000008000000e0"))
        speech = self.convert(recording)
        self.assertAlmostEqual(len(speech) / 16_000, 6, delta=0.1)
        self.assertGreater(np.abs(speech[3 * 16_000 :]).max(), 9_000)

    def test_joined_recordings_of_different_rates_are_read_to_the_end(self) -> None:
        first = record(self.folder / "1.mp3", "libmp3lame", 2, 44_100, 2).read_bytes()
        second = record(self.folder / "2.mp3", "libmp3lame", 2, 24_000, 1).read_bytes()
        joined = self.folder / "joined.mp3"
        joined.write_bytes(first + second)
        measured = self.result("probe_audio.py", "--input", joined)
        # The first part says its own length only.
        self.assertAlmostEqual(measured["duration_seconds"], 4, delta=0.2)
        self.assertAlmostEqual(len(self.convert(joined)) / 16_000, 4, delta=0.2)

    def test_a_file_that_cannot_be_read_leaves_the_earlier_conversion(self) -> None:
        speech = self.folder / "speech.wav"
        speech.write_bytes(b"earlier")
        silent = self.folder / "silent.mp3"
        for content, sentence in [
            (b"", "the file is empty"),
            (bytes(300_000), "no sound in this recording that could be read"),
            (b"not a recording at all " * 100, "could not be read"),
            (None, "could not be found"),
        ]:
            with self.subTest(sentence, content=content):
                silent.write_bytes(content) if content is not None else silent.unlink()
                refused = self.refusal("preprocess_audio.py", "--input", silent, "--output", speech)
                self.assertIn(sentence, refused)
                self.assertEqual(speech.read_bytes(), b"earlier")
                self.assertEqual(self.left_in_folder() - {silent.name}, {speech.name})

    def test_a_list_of_recordings_is_none_and_opens_no_other_file(self) -> None:
        other = record(self.folder / "other.wav", "pcm_s16le", 2)
        playlist = self.folder / "playlist.mp3"
        playlist.write_text(f"ffconcat version 1.0\nfile {other.name}\n")
        speech = self.folder / "speech.wav"
        refused = self.refusal("preprocess_audio.py", "--input", playlist, "--output", speech)
        self.assertIn("could not be read", refused)

    def test_a_stopped_conversion_leaves_no_file_under_the_final_name(self) -> None:
        recording = silence(self.folder / "long.wav", hours=15)
        speech = self.folder / "speech.wav"
        process = start("preprocess_audio.py", "--input", recording, "--output", speech)
        # Minutes are never folded into hours: the application reads them like this.
        self.assertIn(b" of 900:00", process.stdout.readline())
        process.terminate()
        process.communicate()
        self.assertEqual(process.returncode, -15)
        self.assertFalse(speech.exists())

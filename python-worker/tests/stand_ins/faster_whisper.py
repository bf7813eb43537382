"""Hears "Yes, I did." wherever the recording is loud, and prints as libraries do.

What begins with a quiet second it takes for German. Where it is very loud, it goes on repeating itself until
it is given single statements.
"""

import os
from types import SimpleNamespace

import numpy as np


class WhisperModel:
    def __init__(
        self, model_size_or_path, device="auto", compute_type="default", local_files_only=False
    ):
        assert os.path.isabs(model_size_or_path) and local_files_only
        assert (device, compute_type) == ("cpu", "int8")
        english_only = model_size_or_path.endswith(".en")
        self.supported_languages = ["en"] if english_only else ["de", "en"]
        self.model = SimpleNamespace(n_mels=80, is_multilingual=not english_only)
        self.feature_extractor = SimpleNamespace(mel_filters=np.zeros((80, 201)))

    def detect_language(self, audio):
        language = "en" if _is_loud(audio, 0) else "de"
        return language, 1, [(language, 1)]


class BatchedInferencePipeline:
    def __init__(self, model):
        self.model = model

    def transcribe(
        self,
        audio,
        language=None,
        multilingual=False,
        word_timestamps=False,
        batch_size=8,
        clip_timestamps=None,
        no_repeat_ngram_size=0,
    ):
        assert audio.dtype == np.float32 and word_timestamps and multilingual != bool(language)
        print("Loading", end="")
        if not language and not vad.get_speech_timestamps(audio):
            raise ValueError("max() arg is an empty sequence")
        language = language or self.model.detect_language(audio)[0]
        is_caught = not clip_timestamps and np.abs(audio).max() > 0.9
        segments = self._segments(audio, language, is_caught)
        return segments, SimpleNamespace(language=language)

    def _segments(self, audio, language, is_caught):
        for second in _loud_seconds(audio):
            words = [" Ja,", " wirklich."] if language == "de" else [" Yes,", " I", " did."]
            if is_caught:
                words = [" And"] * 9
            # Neighbouring segments overlap a little, as the real ones do.
            step = 1.04 / len(words)
            yield SimpleNamespace(
                no_speech_prob=0,
                avg_logprob=0,
                compression_ratio=3 if is_caught else 1,
                words=[
                    SimpleNamespace(word=word, start=second + n * step, end=second + (n + 1) * step)
                    for n, word in enumerate(words)
                ],
            )


def _loud_seconds(audio):
    return [second for second in range(len(audio) // 16_000) if _is_loud(audio, second)]


def _is_loud(audio, second):
    return np.abs(audio[second * 16_000 : (second + 1) * 16_000]).max() > 0.1


def _speech_parts(audio, **options):
    return [
        {"start": second * 16_000, "end": (second + 1) * 16_000} for second in _loud_seconds(audio)
    ]


vad = SimpleNamespace(get_speech_timestamps=_speech_parts)

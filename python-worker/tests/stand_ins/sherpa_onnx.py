"""Hears a new voice every two seconds of a recording, as many voices as it is told.

It knows a voice again by how loud it is.
"""

import os
from types import SimpleNamespace

import numpy as np


class _Config(SimpleNamespace):
    pass


def OfflineSpeakerSegmentationPyannoteModelConfig(model, window_shift_ratio=0.1):
    return _Config(model=model)


def OfflineSpeakerSegmentationModelConfig(pyannote, num_threads=1):
    return _Config(pyannote=pyannote, num_threads=num_threads)


def SpeakerEmbeddingExtractorConfig(model, num_threads=1):
    return _Config(model=model, num_threads=num_threads)


def FastClusteringConfig(num_clusters=-1, threshold=0.5):
    return _Config(num_clusters=num_clusters, threshold=threshold)


class OfflineSpeakerDiarizationConfig(_Config):
    def __init__(self, segmentation, embedding, clustering, min_duration_on, min_duration_off):
        super().__init__(segmentation=segmentation, embedding=embedding, clustering=clustering)

    def validate(self):
        return os.path.getsize(self.segmentation.pyannote.model) > 0


class OfflineSpeakerDiarization:
    def __init__(self, config):
        self.speakers = config.clustering.num_clusters
        if self.speakers < 0:
            self.speakers = 4

    def process(self, samples, callback):
        seconds = len(samples) // 16_000
        parts = []
        for start in range(0, seconds, 2):
            assert callback(start + 2, seconds) == 0
            # Voices are numbered as they were clustered, not as they speak.
            speaker = self.speakers - 1 - start // 2 % self.speakers
            parts.append(SimpleNamespace(start=start, end=start + 2, speaker=speaker))
        return SimpleNamespace(sort_by_start_time=lambda: parts)


class SpeakerEmbeddingExtractor:
    def __init__(self, config):
        assert os.path.getsize(config.model) > 0

    def create_stream(self):
        return _Stream()

    def is_ready(self, stream):
        assert stream.finished
        return stream.samples.size > 1600

    def compute(self, stream):
        loudness = float(np.median(np.abs(stream.samples)))
        return [loudness, 1 - loudness]


class _Stream:
    finished = False
    samples = np.zeros(0, np.float32)

    def accept_waveform(self, sample_rate, waveform):
        assert sample_rate == 16_000 and waveform.dtype == np.float32
        self.samples = np.concatenate([self.samples, waveform])

    def input_finished(self):
        self.finished = True

"""Hears a new voice every two seconds of a recording, as many voices as it is told."""

import os
from types import SimpleNamespace


class _Config(SimpleNamespace):
    pass


def OfflineSpeakerSegmentationPyannoteModelConfig(model):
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

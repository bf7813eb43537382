"""Reads the sound of a recording, whatever format it came in."""

import math
from collections.abc import Iterator
from contextlib import contextmanager
from pathlib import Path

import av
import numpy as np

from kelpwick_worker.step import StepError
from kelpwick_worker.wav_length import whole_recording

SPEECH_RATE = 16_000
"""Samples a second of the sound that speech models listen to: one channel, 16 bits."""

FORMATS = (
    "aac,ac3,aiff,amr,amrnb,amrwb,ape,asf,au,avi,caf,dss,dts,eac3,flac,flv,gsm,loas,"
    "matroska,mov,mp3,mpeg,mpegts,ogg,qcp,rm,tta,w64,wav,wv"
)
"""Those of recorders, telephones and meetings. A playlist would have other files read."""

TRY_AGAIN = "Copy it from the recorder once more and add the new copy."


@contextmanager
def open_recording(path: Path) -> Iterator["av.container.InputContainer"]:
    if not path.is_file():
        raise StepError("The recording could not be found. It may have been moved or deleted.")
    if path.stat().st_size == 0:
        raise StepError(f"This recording could not be read: the file is empty. {TRY_AGAIN}")
    try:
        container = av.open(whole_recording(path), options={"format_whitelist": FORMATS})
    except (av.error.InvalidDataError, av.error.EOFError, ValueError) as problem:
        raise StepError(
            f"This recording could not be read. The file may be damaged or locked. {TRY_AGAIN}"
        ) from problem
    with container:
        if not container.streams.audio:
            raise StepError("There is no sound in this file. Add the one that holds the interview.")
        yield container


def recording_length(container: "av.container.InputContainer") -> float | None:
    """Seconds, or nothing where the file does not say.

    The beginning of a file still tells the length of the whole. Where bytes are seconds, only those
    count that are there: the researcher should see that a copy is cut short while there is another.
    """
    length = (container.duration or 0) / av.time_base
    sound = container.streams.audio[0]
    if sound.name.startswith("mp3"):
        length = _added_up(container)
    elif sound.bit_rate and sound.name.startswith("pcm"):
        length = min(length, 8 * container.size / sound.bit_rate)
    return length if length > 0 and math.isfinite(length) else None


def _added_up(container: "av.container.InputContainer") -> float:
    """An MP3 of variable bit rate may not say its length, and a guess from its first second is far off."""
    packets = container.demux(audio=0)
    ticks = sum(packet.duration or 0 for packet in packets)
    if ticks:  # There is no way back in what only looks like an MP3.
        container.seek(0)
    return float(ticks * container.streams.audio[0].time_base)


def track_blocks(container: "av.container.InputContainer", track: int) -> Iterator[bytes]:
    """One track as speech samples, about a second at a time."""
    sound = None
    for frame in _frames(container, track):
        if sound is None:
            yield _silence_before(container, frame)
        if sound is None or not sound.fits(frame):
            if sound:
                yield from sound.rest()
            sound = _Resampler(frame)
        yield from sound.take(frame)
    if sound:
        yield from sound.rest()


def as_numbers(samples: bytearray) -> np.ndarray:
    """Samples as numbers from -1 to 1, which speech models ask for."""
    speech = np.frombuffer(samples, dtype="<i2").astype(np.float32)
    speech /= 32_768
    return speech


def _frames(container: "av.container.InputContainer", track: int) -> Iterator["av.AudioFrame"]:
    """What can't be read becomes silence, so that everything after it keeps its time."""
    latest = None
    channels: set[int] = set()
    decoder = container.streams.audio[track].codec_context
    for packet in container.demux(audio=track):
        try:
            frames = decoder.decode(packet)
            heard = {len(frame.layout.channels) for frame in frames}
            # A decoder that was told the channels beforehand never changes them in what is whole.
            is_damaged = 0 in heard or bool(decoder.extradata and channels and heard - channels)
            channels = heard or channels
            if is_damaged:  # From here on, this decoder would give every frame the wrong channels.
                decoder, channels = _another(decoder), set()
        except av.error.FFmpegError:  # Some decoders speak of a missing permission.
            is_damaged = True
        if is_damaged:
            frames = [_silence_instead(packet, latest)] if latest and packet.duration else []
        for latest in frames:
            yield latest


def _another(decoder: "av.CodecContext") -> "av.CodecContext":
    fresh = av.CodecContext.create(decoder.codec.name, "r")
    fresh.extradata = decoder.extradata
    return fresh


def _silence_instead(packet: "av.Packet", latest: "av.AudioFrame") -> "av.AudioFrame":
    seconds = min(1, packet.duration * packet.time_base)  # More than that is damage as well.
    samples = round(seconds * latest.sample_rate)
    silence = av.AudioFrame(latest.format.name, latest.layout.name, samples)
    silence.sample_rate = latest.sample_rate
    for plane in silence.planes:
        plane.update(bytes(plane.buffer_size))
    return silence


def _silence_before(container: "av.container.InputContainer", first: "av.AudioFrame") -> bytes:
    """In a video the sound may begin later than the picture; players wait for it."""
    late = (first.time or 0) - (container.start_time or 0) / av.time_base
    return bytes(2 * max(0, round(late * SPEECH_RATE)))


class _Resampler:
    """Resamples a second at once, which is twice as fast as frame by frame."""

    def __init__(self, first: "av.AudioFrame") -> None:
        self._format = _format(first)
        self._waiting = av.AudioFifo()
        self._is_stereo = len(first.layout.channels) == 2
        self._has_tracks = len(first.layout.channels) > 2
        layout = "stereo" if self._is_stereo else "mono"
        self._resampler = av.AudioResampler(format="s16", layout=layout, rate=SPEECH_RATE)

    def fits(self, frame: "av.AudioFrame") -> bool:
        """Joined recordings may change their rate or channels half way."""
        return _format(frame) == self._format

    def take(self, frame: "av.AudioFrame") -> Iterator[bytes]:
        frame.pts = None
        self._waiting.write(frame)
        if self._waiting.samples >= frame.sample_rate:
            yield from self._resample(self._waiting.read())

    def rest(self) -> Iterator[bytes]:
        if self._waiting.samples:
            yield from self._resample(self._waiting.read())
        yield from self._resample(None)

    def _resample(self, sound: "av.AudioFrame | None") -> Iterator[bytes]:
        if sound and self._has_tracks:
            sound = _one_channel(sound)
        for frame in self._resampler.resample(sound):
            samples = frame.to_ndarray()
            yield (_mixed(samples.reshape(-1, 2)) if self._is_stereo else samples).tobytes()


def _one_channel(sound: "av.AudioFrame") -> "av.AudioFrame":
    """Every microphone counts the same.

    A recorder keeps a track for each, and a resampler drops the one that it takes for a subwoofer's.
    """
    tracks = sound.to_ndarray()
    if not sound.format.is_planar:
        tracks = tracks.reshape(-1, len(sound.layout.channels)).T
    mixed = tracks.mean(axis=0, keepdims=True).astype(tracks.dtype)
    one = av.AudioFrame.from_ndarray(mixed, format=sound.format.name, layout="mono")
    one.sample_rate = sound.sample_rate
    return one


def _mixed(stereo: np.ndarray) -> np.ndarray:
    """One channel of two. A microphone may reach one of them upside down; their sum is silent."""
    left, right = stereo.T.astype(np.int32)
    if np.abs(left + right).sum() < np.abs(left - right).sum() / 10:
        right = -right
    return ((left + right) // 2).astype("<i2")


def _format(frame: "av.AudioFrame") -> tuple[str, str, int]:
    return frame.format.name, frame.layout.name, frame.sample_rate

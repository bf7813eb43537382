"""Finds out which voices, heard in different pieces of a recording, are one person's."""

import numpy as np


def same_voices(
    prints: list[np.ndarray], seconds: list[float], people: int | None, likeness: float
) -> list[int]:
    """The number of the person behind each voice, by what it sounds like and how long it was heard.

    `likeness` is how far apart one person's voices may be when nobody said how many people speak.
    """
    centres = np.array([sound / np.linalg.norm(sound) for sound in prints])
    weights = np.array(seconds)
    person = np.arange(len(prints))
    while len(centres) > (people or 1):
        apart = _distances(centres)
        if people:
            # A cough or a door must not take the place of somebody who speaks for an hour.
            apart *= weights[:, None] * weights / (weights[:, None] + weights)
        one, other = sorted(divmod(int(apart.argmin()), len(centres)))
        if not people and apart[one, other] > likeness:
            break
        both = weights[one] + weights[other]
        centres[one] = (weights[one] * centres[one] + weights[other] * centres[other]) / both
        weights[one] = both
        centres, weights = np.delete(centres, other, axis=0), np.delete(weights, other)
        person[person == other] = one
        person[person > other] -= 1
    return person.tolist()


def _distances(centres: np.ndarray) -> np.ndarray:
    """0 for voices that sound the same, 1 for voices that have nothing in common."""
    lengths = (centres**2).sum(axis=1)
    apart = (lengths[:, None] + lengths) / 2 - centres @ centres.T
    np.fill_diagonal(apart, np.inf)
    return apart

"""Finds out which voices, heard in different pieces of a recording, are one person's."""

import numpy as np


def same_voices(
    prints: list[np.ndarray], seconds: list[float], people: int | None, likeness: float
) -> list[int]:
    """The number of the person behind each voice, by what it sounds like.

    `seconds` of the voice were heard for that. `likeness` is how far apart one person's voices may be
    on average when nobody said how many people speak.
    """
    centres = np.array([sound / np.linalg.norm(sound) for sound in prints])
    weights = np.array(seconds)
    person = np.arange(len(prints))
    while len(centres) > (people or 1):
        alike = centres @ centres.T
        if people:
            # What was heard for a moment, like a cough or a door, must not take somebody's place.
            own = np.diag(alike)
            apart = (own[:, None] + own) / 2 - alike
            apart *= weights[:, None] * weights / (weights[:, None] + weights)
        else:
            apart = 1 - alike
        np.fill_diagonal(apart, np.inf)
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

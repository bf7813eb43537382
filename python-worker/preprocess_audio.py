from kelpwick_worker.conversion import convert
from kelpwick_worker.step import run_step

if __name__ == "__main__":
    run_step(convert, "The recording could not be converted. The original is unchanged.")

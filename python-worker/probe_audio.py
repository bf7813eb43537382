from kelpwick_worker.probe import probe
from kelpwick_worker.step import run_step

if __name__ == "__main__":
    run_step(probe, "This recording could not be measured.")

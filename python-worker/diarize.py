from kelpwick_worker.identification import identify
from kelpwick_worker.step import run_step

if __name__ == "__main__":
    run_step(identify, "The speakers could not be identified. The transcript is unchanged.")

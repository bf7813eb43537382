from kelpwick_worker.step import run_step
from kelpwick_worker.transcription import transcribe

if __name__ == "__main__":
    run_step(transcribe, "The recording could not be transcribed. It stays in the study.")

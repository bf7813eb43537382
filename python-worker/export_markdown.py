from kelpwick_worker.notes_folder import export_notes
from kelpwick_worker.step import run_step

if __name__ == "__main__":
    run_step(export_notes, "The notes could not be written. Nothing in the study has changed.")

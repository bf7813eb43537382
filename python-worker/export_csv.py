from kelpwick_worker.step import run_step
from kelpwick_worker.table import export_table

if __name__ == "__main__":
    run_step(export_table, "The table could not be written. Nothing in the study has changed.")

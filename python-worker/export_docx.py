from kelpwick_worker.documents.document import export_document
from kelpwick_worker.step import run_step

if __name__ == "__main__":
    run_step(
        export_document, "The document could not be written. Nothing in the study has changed."
    )

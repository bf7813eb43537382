import csv
import io
import json
import zipfile
from pathlib import Path

import docx
from docx.oxml.ns import qn
from recordings import picture
from worker import WorkerTest

SPOKEN = {
    "line_number": 1,
    "start": 65.4,
    "speaker": "Rosa",
    "text": "😀 Rosa was glad\x0b that day.\x07",
    "anonymised_speaker": "Nora",
    "anonymised_text": "😀 Nora was glad that day.",
    "codes": ["../x", "CON", "con"],
    "memo": " =1+1",
    "highlights": [{"start": 12, "end": 16, "fill": "#F7E6B5"}, {"start": 14, "end": 99}],
    "statements": [{"text": "Gladness is dated", "dot": "#d9a520", "pet": "One day"}],
    "words": [{"id": "1-1", "text": "Rosa", "start": 65.4, "end": 66}],
}
ASKED = {
    "line_number": 2,
    "start": 3600,
    "speaker": "Interviewer",
    "text": "Why?",
    "anonymised_speaker": "Interviewer",
    "anonymised_text": "Why?",
}


class Exports(WorkerTest):
    def setUp(self) -> None:
        super().setUp()
        self.transcript = self.write(
            "transcript.json",
            {
                "project_title": "A study",
                "participant_pseudonym": "Nora",
                "segments": [SPOKEN, ASKED],
            },
        )
        self.about = self.write(
            "document.json",
            {
                "title": "Interview 01",
                "kind": "Clean transcript",
                "study": "Good days",
                "names": "Original names",
                "picture_for": "Nora",
                "pictures": {"Nora": str(picture(self.folder / "picture-1.png"))},
                "details": [["Participant", "Nora"], ["Recording", ""], ["Exported", "Today"]],
            },
        )

    def write(self, name: str, value) -> Path:
        path = self.folder / name
        path.write_text(json.dumps(value), "utf-8")
        return path

    def document(self, *arguments) -> "docx.document.Document":
        self.output = self.folder / "document.docx"
        given = ["--output", self.output, "--document-json", self.about, *arguments]
        self.result("export_docx.py", *given)
        return docx.Document(str(self.output))

    def transcript_as(self, variant: str, *switches: str) -> "docx.document.Document":
        return self.document("--transcript", self.transcript, "--variant", variant, *switches)

    def study_as(self, variant: str, payload, *switches: str) -> list[str]:
        data = self.write("data.json", payload)
        document = self.document(
            "--variant", variant, "--quotes-json", data, "--transcript", data, *switches
        )
        return lines_of(document)

    def test_pseudonymised_exports_hold_nothing_as_spoken(self) -> None:
        unfinished = SPOKEN | {"line_number": 3, "anonymised_speaker": "", "anonymised_text": ""}
        study = {"project_title": "A study", "segments": [SPOKEN, ASKED, unfinished]}
        self.write("transcript.json", study)
        self.transcript_as("anonymised", "--highlights")
        self.assert_no_real_name(self.output)
        for plain in [[], ["--plain"]]:
            self.transcript_as("ipa", "--anonymised", *plain)
            self.assert_no_real_name(self.output)
        for variant in ["ipa_extended", "reflexive_ta", "framework"]:
            self.assertIn("Nora was glad", self.table(variant, "--anonymised")[1])
        notes = self.notes("--anonymised")
        self.assertIn("Nora was glad", notes["Transcript with pseudonyms.md"])
        self.assertNotIn("Rosa", json.dumps(notes))

    def assert_no_real_name(self, path: Path) -> None:
        with zipfile.ZipFile(path) as package:
            parts = {
                name: package.read(name).decode("utf-8", "replace") for name in package.namelist()
            }
        self.assertIn("Nora", parts["word/document.xml"])
        self.assertFalse([name for name, content in parts.items() if "Rosa" in content])

    def test_a_transcript_shows_what_was_asked_for(self) -> None:
        for switches, headings in [
            ([], ["Line", "Time", "Speaker", "Words"]),
            (["--no-line-numbers", "--no-speakers"], ["Time", "Words"]),
            (["--no-line-numbers", "--no-timestamps", "--no-speakers"], ["Words"]),
        ]:
            with self.subTest(switches):
                _, turns = self.transcript_as("clean", *switches).tables
                self.assertEqual([cell.text for cell in turns.rows[0].cells], headings)
        plain = lines_of(self.transcript_as("clean", "--plain", "--no-timestamps"))
        self.assertEqual(
            plain,
            [
                "Interview 01",
                "Clean transcript · Original names · Today",
                "1\tRosa: 😀 Rosa was glad\n that day.",
                "2\tInterviewer: Why?",
            ],
        )

    def test_highlights_count_as_the_application_does(self) -> None:
        _, turns = self.transcript_as("clean", "--highlights").tables
        runs = turns.rows[1].cells[3].paragraphs[0].runs
        shaded = [run.text for run in runs if run._r.find(f".//{qn('w:shd')}") is not None]
        self.assertEqual(shaded, ["glad"])

    def test_arabic_words_are_read_from_the_right_in_the_chosen_size(self) -> None:
        answer = {**ASKED, "text": "لأنني كنت وحدي."}
        self.transcript = self.write("arabic.json", {"segments": [ASKED, answer]})
        _, turns = self.transcript_as("clean", "--font-size", "14").tables
        asked, answered = (row.cells[3].paragraphs[0]._p for row in turns.rows[1:])
        self.assertIsNone(asked.find(f".//{qn('w:bidi')}"))
        self.assertIsNotNone(answered.find(f".//{qn('w:bidi')}"))
        size = docx.Document(self.output).styles["Normal"].element.find(f".//{qn('w:szCs')}")
        self.assertEqual(size.get(qn("w:val")), "28")
        turns = self.transcript_as("clean", "--plain").paragraphs[-2:]
        directions = [turn._p.find(f".//{qn('w:bidi')}") is not None for turn in turns]
        self.assertEqual(directions, [False, True], "whatever the names of the speakers")

    def test_the_document_is_our_own(self) -> None:
        document = self.transcript_as("clean", "--font-name", "Garamond", "--font-size", "8.5")
        page = document.sections[0]
        self.assertEqual((round(page.page_width.mm), round(page.page_height.mm)), (210, 297))
        self.assertEqual(document.styles["Normal"].font.name, "Garamond")
        self.assertEqual(document.styles["Normal"].font.size.pt, 8.5)
        self.assertEqual(document.core_properties.title, "Interview 01")
        self.assertEqual(
            page.header.paragraphs[0].text, "Good days · Clean transcript\tOriginal names"
        )
        with zipfile.ZipFile(self.output) as package:
            for name in package.namelist():
                self.assertNotIn(b"python-docx", package.read(name), name)
        wide = self.transcript_as("ipa").sections[0]
        self.assertEqual((round(wide.page_width.mm), round(wide.page_height.mm)), (297, 210))

    def test_saved_quotations_have_the_columns_they_need(self) -> None:
        row = {"participant": "Nora", "transcript": "Interview 01", "line_number": 4}
        row |= {
            "timestamp": "01:05",
            "speaker": "Nora",
            "quote": "Glad.",
            "codes": "",
            "strength": 3,
        }
        self.study_as("quotes", [row])
        table = docx.Document(str(self.output)).tables[1]
        self.assertEqual(
            [[cell.text for cell in line.cells] for line in table.rows],
            [
                ["Source", "Quotation", "Strength"],
                [" Nora\nInterview 01 · L4 · 01:05", "“Glad.”", "3"],
            ],
        )
        plain = self.study_as("quotes", [row], "--plain")
        self.assertEqual(plain[2:], ["“Glad.” (Nora, Interview 01, line 4, 01:05)", "Strength: 3"])
        nobody = self.study_as("quotes", [row | {"participant": ""}], "--plain")
        self.assertEqual(nobody[2], "“Glad.” (Interview 01, line 4, 01:05)")
        self.study_as("quotes", [])

    def test_findings_read_from_theme_to_evidence(self) -> None:
        subthemes = [{"name": "Late", "divergent": True, "pets": ["One day"]}]
        quotation = {"quote": "Glad.", "participant": "Nora", "transcript": "Interview 01"}
        quotation |= {
            "line": 4,
            "timestamp": "",
            "statement": "It has a date",
            "commentary": "So\nso.",
        }
        paragraph = {"quote": "", "participant": "", "line": 0, "commentary": "Between them."}
        findings = {
            "subtitle": "Findings of the study",
            "overview": [{"name": "Days", "participants": ["Nora"], "pets": ["One day"]}],
            "sections": [
                {
                    "kicker": "Group theme",
                    "heading": "Days",
                    "meta": "Of two people",
                    "subthemes": subthemes,
                    "notes": [["Memo", "Look again\n\nAnd again"], ["Empty", ""]],
                    "evidence": [paragraph],
                    "closing_notes": [["Literature", "None yet"], ["Empty", ""]],
                    "themes": [{"name": "One day", "participant": "Nora", "evidence": [quotation]}],
                }
            ],
        }
        shared = ["Group themes at a glance", "Days", "Contributing participants: Nora", "One day"]
        shared += ["Group theme", "Days", "Of two people", "Subthemes", "Late (divergent): One day"]
        shared += ["Memo: Look again", "And again", "Between them.", "Literature", "None yet"]
        shared += ["One day: Nora", "It has a date"]
        styled = self.study_as("analysis", findings)
        self.assertEqual(styled[4:-4], shared)
        self.assertEqual(styled[-4:], ["“Glad.”", " Nora · Interview 01 · L4", "So", "so."])
        plain = self.study_as("analysis", findings, "--plain")
        self.assertEqual(plain[2], "Findings of the study")
        self.assertEqual(plain[3:], [*shared, "“Glad.” (Nora, Interview 01, line 4)", "So", "so."])

    def test_a_unit_stays_with_its_quotation_where_a_page_ends(self) -> None:
        unit = {"heading": "Line 4", "notes": [["Categories", "Days"], ["Scope", "Included"]]}
        unit |= {"evidence": [{"quote": "Glad."}], "stays_together": True}
        self.study_as("analysis", {"sections": [unit]})
        *_, categories, scope, quotation, _ = docx.Document(str(self.output)).paragraphs
        self.assertEqual(quotation.text, "“Glad.”")
        self.assertTrue(categories.paragraph_format.keep_with_next)
        self.assertTrue(scope.paragraph_format.keep_with_next)

    def test_a_quotation_longer_than_a_page_begins_under_its_heading(self) -> None:
        evidence = [{"quote": "Glad."}, {"quote": "So it went on. " * 300}]
        self.study_as("analysis", {"sections": [{"heading": "Days", "evidence": evidence}]})
        *_, short, _, long, _ = docx.Document(str(self.output)).paragraphs
        kept = [short.paragraph_format.keep_with_next, long.paragraph_format.keep_with_next]
        self.assertEqual(kept, [None, False])

    def test_group_themes_name_their_sources(self) -> None:
        quotation = {
            "quote": "Glad.",
            "participant": "",
            "transcript": "",
            "line": 0,
            "pet": "One day",
        }
        theme = {
            "name": "Days",
            "participants": ["Nora"],
            "pets": [
                {"name": "One day", "participant": "Nora", "summary": "Once.", "extract_count": 1}
            ],
            "subthemes": [],
            "convergence": "",
            "divergence": "Some",
            "memo": "",
            "quotes": [quotation],
        }
        plain = self.study_as("get_summary", [theme], "--plain")
        self.assertEqual(
            plain[2:],
            [
                *["Days", "Contributing participants: Nora", "Personal themes"],
                *["One day: Nora (1 extract): Once.", "Divergence: Some", "Supporting quotations"],
                "“Glad.” (personal theme “One day”)",
            ],
        )
        self.assertEqual(self.study_as("get_summary", [theme])[-1], "personal theme: One day")

    def table(self, variant: str, *switches: str) -> list[str]:
        output = self.folder / "table.csv"
        given = ["--transcript", self.transcript, "--output", output, "--variant", variant]
        self.result("export_csv.py", *given, *switches)
        content = output.read_bytes().decode("utf-8-sig")
        self.assertNotIn("Rosa", content if switches else "")
        return [" | ".join(row) for row in csv.reader(io.StringIO(content, newline=""))]

    def test_a_table_keeps_texts_from_becoming_formulas(self) -> None:
        heading, first, second = self.table("reflexive_ta")
        self.assertEqual(heading, "Line | Time | Speaker | Words | Codes | Theme | Memo")
        self.assertEqual(
            first, "1 | 0:01:05 | Rosa | 😀 Rosa was glad\n that day. | ../x; CON; con |  | ' =1+1"
        )
        self.assertEqual(second, "2 | 1:00:00 | Interviewer | Why? |  |  | ")
        memos = ["=1", "+1", "-1", "@home", "1-1"]
        self.write("transcript.json", {"segments": [ASKED | {"memo": memo} for memo in memos]})
        shown = [row.split(" | ")[-1] for row in self.table("reflexive_ta")[1:]]
        self.assertEqual(shown, ["'=1", "'+1", "'-1", "'@home", "1-1"])

    def notes(self, *switches: str) -> dict[str, str]:
        folder = self.folder / "notes"
        before = self.left_in_folder()
        self.result(
            "export_markdown.py", "--transcript", self.transcript, "--output-dir", folder, *switches
        )
        self.assertEqual(self.left_in_folder() - before, {"notes"})
        files = [path for path in folder.rglob("*") if path.is_file()]
        return {path.relative_to(folder).as_posix(): path.read_text("utf-8") for path in files}

    def test_notes_quote_the_words_that_a_code_or_a_theme_is_about(self) -> None:
        passages = [
            {"words": "Rosa was glad", "codes": ["Joy"], "themes": []},
            {"words": "that day", "codes": ["Joy"], "themes": ["One day"]},
        ]
        spoken = SPOKEN | {"codes": ["Joy", "Kept"], "themes": ["One day"], "passages": passages}
        self.write("transcript.json", {"project_title": "A study", "segments": [spoken]})
        notes = self.notes("--no-timestamps", "--no-speakers")
        source = "\n>\n> [[Transcript#^line-1|line 1]]\n"
        self.assertEqual(
            notes["codes/Joy.md"],
            f"# Joy\n\n> “Rosa was glad”{source}\n> “that day”{source}",
        )
        self.assertEqual(notes["themes/One day.md"], f"# One day\n\n> “that day”{source}")
        self.assertIn("😀 Rosa was glad", notes["codes/Kept.md"])
        self.assertIn("## Themes\n\n- [[themes/One day|One day]]", notes["Overview.md"])

    def test_notes_stay_in_their_folder_and_link_to_the_line(self) -> None:
        notes = self.notes()
        self.assertEqual(
            set(notes),
            {"Overview.md", "Transcript.md", "Memos.md"}
            | {"codes/x.md", "codes/CON code.md", "codes/con code 2.md"},
        )
        self.assertIn("[[Transcript#^line-1|line 1]]", notes["codes/x.md"])
        self.assertIn("**Interviewer** \\[1:00:00\\] (L2): Why? ^line-2", notes["Transcript.md"])
        self.assertIn("[[codes/con code 2|con code 2]]", notes["Overview.md"])


def lines_of(document: "docx.document.Document") -> list[str]:
    return [paragraph.text for paragraph in document.paragraphs if paragraph.text]

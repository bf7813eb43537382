/** The moment of writing, as every stored time is written. */
export const NOW = "strftime('%Y-%m-%dT%H:%M:%fZ', 'now')"

/** Tables that exist are left as they are: `migrate` adds what an older database lacks. */
export const schemaSql = `
CREATE TABLE IF NOT EXISTS projects (
  id TEXT PRIMARY KEY,
  title TEXT NOT NULL,
  researcher_name TEXT NOT NULL DEFAULT '',
  study_title TEXT NOT NULL DEFAULT '',
  method_type TEXT NOT NULL DEFAULT 'other',
  participant_pseudonym TEXT NOT NULL DEFAULT '',
  description TEXT NOT NULL DEFAULT '',
  created_at TEXT NOT NULL DEFAULT (${NOW}),
  updated_at TEXT NOT NULL DEFAULT (${NOW})
);

CREATE TABLE IF NOT EXISTS audio_files (
  id TEXT PRIMARY KEY,
  project_id TEXT NOT NULL REFERENCES projects(id) ON DELETE CASCADE,
  original_filename TEXT NOT NULL,
  stored_path TEXT NOT NULL,
  size_bytes INTEGER NOT NULL DEFAULT 0,
  duration_seconds REAL,
  format TEXT NOT NULL DEFAULT '',
  sample_rate INTEGER,
  processed_path TEXT,
  imported_at TEXT NOT NULL DEFAULT (${NOW})
);

CREATE TABLE IF NOT EXISTS transcripts (
  id TEXT PRIMARY KEY,
  project_id TEXT NOT NULL REFERENCES projects(id) ON DELETE CASCADE,
  audio_file_id TEXT REFERENCES audio_files(id) ON DELETE SET NULL,
  json_path TEXT NOT NULL,
  title TEXT,
  language TEXT,
  model_size TEXT,
  diarized INTEGER NOT NULL DEFAULT 0,
  pseudonymised INTEGER NOT NULL DEFAULT 0,
  status TEXT NOT NULL DEFAULT 'draft',
  created_at TEXT NOT NULL DEFAULT (${NOW}),
  updated_at TEXT NOT NULL DEFAULT (${NOW})
);

-- Filled anew from the turns of the interview at every save: a person's own fields are columns of transcripts.
CREATE TABLE IF NOT EXISTS speakers (
  id TEXT PRIMARY KEY,
  transcript_id TEXT NOT NULL REFERENCES transcripts(id) ON DELETE CASCADE,
  label TEXT NOT NULL,
  display_name TEXT,
  UNIQUE (transcript_id, label)
);

CREATE TABLE IF NOT EXISTS pseudonym_map (
  id TEXT PRIMARY KEY,
  project_id TEXT NOT NULL REFERENCES projects(id) ON DELETE CASCADE,
  real_value TEXT NOT NULL,
  pseudonym TEXT NOT NULL,
  category TEXT NOT NULL DEFAULT 'person',
  notes TEXT NOT NULL DEFAULT '',
  created_at TEXT NOT NULL DEFAULT (${NOW}),
  UNIQUE (project_id, real_value)
);

CREATE TABLE IF NOT EXISTS jobs (
  id TEXT PRIMARY KEY,
  project_id TEXT NOT NULL REFERENCES projects(id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  status TEXT NOT NULL DEFAULT 'queued',
  label TEXT,
  params_json TEXT,
  progress REAL NOT NULL DEFAULT 0,
  message TEXT,
  error TEXT,
  started_at TEXT,
  finished_at TEXT,
  created_at TEXT NOT NULL DEFAULT (${NOW})
);

-- The list of projects asks of every interview whether a job that goes on holds it, and jobs are kept for good.
CREATE INDEX IF NOT EXISTS jobs_by_status ON jobs (status);

CREATE TABLE IF NOT EXISTS exports (
  id TEXT PRIMARY KEY,
  project_id TEXT NOT NULL REFERENCES projects(id) ON DELETE CASCADE,
  transcript_id TEXT REFERENCES transcripts(id) ON DELETE SET NULL,
  format TEXT NOT NULL,
  output_path TEXT NOT NULL,
  anonymised INTEGER NOT NULL DEFAULT 1,
  created_at TEXT NOT NULL DEFAULT (${NOW})
);

CREATE TABLE IF NOT EXISTS app_settings (
  key TEXT PRIMARY KEY,
  value TEXT
);
`

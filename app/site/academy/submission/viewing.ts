import type { SupabaseClient } from '@supabase/supabase-js';

export interface DocViewerConfig {
  /** Where the file lies in the bucket of submissions. */
  path: string;
  fileName?: string;
  submissionId: string;
  /** Ties annotations to the file: as a rule the same as `path`. */
  filePath: string;
  /** For the student, who reads what is written and marks it as resolved. */
  readOnly?: boolean;
  supabase: SupabaseClient;
  onAnnotationSaved?(annotation: Annotation, reply: FeedbackReply | null): void;
}

/** What a teacher has written on a passage. */
export interface Annotation {
  id: string;
  file_path: string;
  file_name: string;
  /** The page of a PDF, or the paragraph of a Word file. */
  page_number: number | null;
  anchor_text: string;
  /** Where the passage stands in the page's text; null for both where it wasn't found there. */
  char_start: number | null;
  char_end: number | null;
  comment: string;
  created_by: string | null;
  created_at: string;
  resolved: boolean;
}

export interface FeedbackReply {
  id: string;
  author_id: string | null;
  body: string;
  annotation_id: string | null;
  reply_context: string | null;
  created_at: string;
}

/** A passage that has been selected, and where its editor stands. */
export interface Passage {
  words: string;
  page: number;
  start: number | null;
  end: number | null;
  left: number;
  top: number;
  isSaving: boolean;
  message: string;
}

/** All that the viewer holds from one opening to its closing. */
export interface Viewing {
  config: DocViewerConfig;
  isPdf: boolean;
  /** Aborted at closing: late answers are dropped. */
  signal: AbortSignal;
  element: HTMLDialogElement;
  annotations: Annotation[];
  active: string | undefined;
  resolving: Set<string>;
  passage: Passage | undefined;
  /** The page lacks the renderer, so nothing can be shown. */
  isBare: boolean;
  isLoaded: boolean;
  draw(): void;
}

export function areaOf({ element }: Viewing): HTMLElement {
  return element.querySelector('#dvDocArea') as HTMLElement;
}

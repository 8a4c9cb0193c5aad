import type { Resource } from '../../lib/links/resource';
import type { PlanProgress } from '../../reading-plans/core/types';
import type { Study } from '../core/studies';

export type EventKind =
  | 'chat'
  | 'notebook_note'
  | 'note'
  | 'tray_add'
  | 'reading_plan'
  | 'sermon_edit'
  | 'saved_topic'
  | 'reader_open'
  | 'wordstudy'
  | 'strongs'
  | 'passage_guide'
  | 'atlas_open'
  | 'message'
  | 'apologetics';

/** Something that the user has done or kept, in the same shape whatever the tool. */
export interface TimelineEvent {
  /** The source's prefix, a colon, and the record's id there. */
  id: string;
  kind: EventKind;
  /** The tool's name, as people read it. */
  source: string;
  /** 0 where the record has no time. */
  ts: number;
  title: string;
  subtitle: string;
  /** "John 3:16" */
  ref: string | null;
  /** "JHN.3.16" */
  canonical: string | null;
  /** Where it opens. */
  url: string | null;
  meta: Record<string, unknown>;
  /** The word or the passage that it is about, as its tool hands it on. */
  resource?: Resource;
}

export interface TimelineOptions {
  /** None is all. */
  kinds?: string[];
  since?: number;
  limit?: number;
  includeUndated?: boolean;
}

export interface DashboardRollup {
  streakDays: number;
  /** The chapter that was read last, else the newest event with a reference. */
  lastPassage: TimelineEvent | null;
  /** The reading plan that was started last. `_days` is 0 where its length isn't known. */
  planStatus: (PlanProgress & { id: string; _name: string; _days: number }) | null;
  activeStudyId: string | null;
  /** The study that was changed last, whichever is chosen as the active one. */
  activeStudy: Study | null;
  counts: Record<
    'verses' | 'chats' | 'notes' | 'tray' | 'lookups' | 'studies' | 'messages' | 'apologetics',
    number
  >;
  /** Those on verses, which `counts.notes` counts alone, and those in the notebook. */
  allNotes: number;
  /** The ten newest, undated ones last. */
  recentActivity: TimelineEvent[];
}

/** The user's work in all tools. It keeps nothing itself. */
export interface JourneyData {
  /** Fulfils once it follows the stores. */
  ready: Promise<void>;
  dashboard(): DashboardRollup;
  /** Newest first. */
  timeline(options?: TimelineOptions): TimelineEvent[];
  /** Calls back when a store has changed; returns what unregisters it. */
  onChange(listener: () => void): () => void;
}

declare global {
  interface Window {
    JourneyData?: JourneyData;
    /** The English names of the books, by their codes. */
    __BOOK_NAMES__?: Record<string, string>;
    /** The apologetics trainer, on a page of the website that has it. */
    CAT?: { library?: { onChange?(listener: () => void): unknown } };
  }
}

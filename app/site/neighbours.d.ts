/**
 * What shared modules call of tools that a page may or may not have. A tool with a module of its own in the
 * shared folder declares itself there.
 */
interface Window {
  QuickJump?: { open?(): void };
  ZanExplorerOverlay?: { open?(): void };
  ZanTopicExplorer?: { open?(): void; close?(): void };
  ZanPlans?: { openPicker?(): void; closePicker?(): void };
  QvReadingProgress?: {
    trackChapter(bid: string, chapter: number): void;
    getStreak(): { current: number };
  };
  QvNotesPanel?: { open?(): void };
  QvMorphSearch?: { open?(): void };
  ZanVOTD?: { todayVerse(): { ref: string; text: string } | null };
  ZanLibrary?: {
    open?(): void;
    close?(): void;
    toggle?(): void;
    toggleBookmark?(ref: string): boolean;
  };
  BibleNotebook?: {
    toggle?(): void;
    pushRef?(ref: string, source: string): void;
    pushWord?(word: WordPayload): void;
  };
  BuilderTray?: {
    pushVerse?(ref: string, source: string): void;
    pushWord?(word: WordPayload, source: string): void;
    pushText?(label: string, text: string, source: string): void;
  };
  JourneyStudies?: {
    getActive?(): { id: string; title?: string; name?: string } | null;
    addItem?(studyId: string, item: Record<string, unknown>): unknown;
  };
  StudyPicker?: { open?(): void };
  MessageBank?: { compose?(message: Record<string, unknown>): unknown };
  QvVerseShare?: { share?(ref: string, text: string): void };
  QvFriends?: {
    openShareModal?(resource: unknown): void;
    shareResource?(share: { resource: unknown; link: string }): void;
  };
}

/** A word of the original languages with its lexicon fields, empty where unknown. */
interface WordPayload {
  strong: string;
  lemma: string;
  translit: string;
  gloss: string;
  def: string;
  lang: string;
}

import type { Category } from '../core/categories';
import type { SearchFilters, TopicSearch, TopicSearchResult } from '../core/search';
import type { TopicIndexEntry } from '../core/topic-files';

/** The topics, and the search that goes through them: it is loaded with them. */
export interface SearchedTopics {
  index: TopicIndexEntry[];
  search(text: string, filters?: SearchFilters): TopicSearchResult;
}

export type ModalTab = 'search' | 'browse' | 'saved';

/** The search of the topical concordance, and its dialog. What needs data rejects when that can't be had. */
export interface ZanTopicExplorer {
  /** Opens the dialog. A query or tab that is left out stays as it was. */
  open(query?: string, tab?: ModalTab): void;
  close(): void;
  search: TopicSearch;
  categoryOf(name?: string | null): Category;
  topicOfTheDay(): Promise<TopicIndexEntry | null>;
  /** The eight closest cross-references of a verse, as people write them: "Romans 5:8", "1 John 4:9-10". */
  getXrefsForVerse(ref: string): Promise<{ ref: string }[]>;
}

declare global {
  interface Window {
    ZanTopicExplorer?: ZanTopicExplorer;
  }
}

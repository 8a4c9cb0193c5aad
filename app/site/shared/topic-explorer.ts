/*
 * Offers the topic explorer on `window`: the modal, the search and the day's topic. The modal and
 * `search` both go through `load`, which brings the index, the headings and the search script
 * together.
 */
import { loadScript } from '../lib/page/load-script';
import { topicOfDay } from '../topics/core/browse';
import { categoryOf } from '../topics/core/categories';
import { loadHeadings, loadIndex } from '../topics/core/files';
import type { TopicIndexEntry } from '../topics/core/topic-files';
import { getXrefsForVerse } from '../topics/explorer/cross-references';
import { createModal } from '../topics/explorer/modal';
import type { SearchedTopics, ZanTopicExplorer } from '../topics/explorer/types';

/**
 * Set by `load`. Until then, `categoryOf` has nothing but the name to go by.
 */
let topics: SearchedTopics | undefined;

function index(): Promise<TopicIndexEntry[]> {
  // Logs the failure and passes it on, so callers still see the rejection.
  return loadIndex().catch((error: unknown) => {
    console.error('[ZanTopicExplorer] loadIndex failed:', error);
    throw error;
  });
}

async function load(): Promise<SearchedTopics> {
  // Without the headings a search finds less, but it finds.
  const [rows, headings] = await Promise.all([
    index(),
    loadHeadings().catch(() => undefined),
    loadScript('/shared/topic-search.js'),
  ]);
  const searchTopics = window.QvTopicSearch;
  if (!searchTopics) throw new Error('The topic search could not be loaded.');
  topics = { index: rows, search: (text, filters) => searchTopics(rows, text, filters, headings) };
  return topics;
}

function createTopicExplorer(): ZanTopicExplorer {
  const { open, close } = createModal(load);
  return {
    open,
    close,
    async search(text, filters) {
      // Waits for `load` first, so a search works even if the modal was never opened.
      const { search } = await load();
      return search(text, filters);
    },
    categoryOf: (name) => categoryOf(topics?.index.find(({ n }) => n === name) ?? { n: name ?? '' }),
    topicOfTheDay: async () => topicOfDay(await index()),
    getXrefsForVerse,
  };
}

// An explorer that is already there stays, along with its modal.
window.ZanTopicExplorer ??= createTopicExplorer();

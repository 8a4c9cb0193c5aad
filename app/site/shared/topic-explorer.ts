import type { TopicIndexEntry } from '../lib/bible/topic-files';
import { parseAnyRef } from '../lib/reader/references';
import { topicOfDay } from '../lib/topics/browse';
import { categoryOf } from '../lib/topics/categories';
import { refDisplay, xrefsOf } from '../lib/topics/citations';
import { loadIndex, loadXrefs } from '../lib/topics/files';
import { searchTopics } from '../lib/topics/search';
import { createModal } from './topic-explorer/modal';
import type { ZanTopicExplorer } from './topic-explorer/types';

const MAX_XREFS = 8;

function index(): Promise<TopicIndexEntry[]> {
  return loadIndex().catch((error: unknown) => {
    console.error('[ZanTopicExplorer] loadIndex failed:', error);
    throw error;
  });
}

async function getXrefsForVerse(ref: string): Promise<{ ref: string }[]> {
  const place = parseAnyRef(ref);
  if (!place) return [];
  const closest = xrefsOf(await loadXrefs(), { ...place, v: place.v ?? 1 }).slice(0, MAX_XREFS);
  return closest.map((citation) => ({ ref: refDisplay(citation) }));
}

function createTopicExplorer(): ZanTopicExplorer {
  const { open, close } = createModal(index);
  return {
    open,
    close,
    search: async (text, filters) => searchTopics(await index(), text, filters),
    categoryOf,
    topicOfTheDay: async () => topicOfDay(await index()),
    getXrefsForVerse,
  };
}

window.ZanTopicExplorer ??= createTopicExplorer();

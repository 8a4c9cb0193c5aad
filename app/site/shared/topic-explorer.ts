import { parseAnyRef } from '../read/core/references';
import { topicOfDay } from '../topics/core/browse';
import { categoryOf } from '../topics/core/categories';
import { refDisplay, xrefsOf } from '../topics/core/citations';
import { loadIndex, loadXrefs } from '../topics/core/files';
import { searchTopics } from '../topics/core/search';
import type { TopicIndexEntry } from '../topics/core/topic-files';
import { createModal } from '../topics/explorer/modal';
import type { ZanTopicExplorer } from '../topics/explorer/types';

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

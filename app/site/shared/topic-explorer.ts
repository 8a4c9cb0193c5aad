import { topicOfDay } from '../topics/core/browse';
import { categoryOf } from '../topics/core/categories';
import { loadIndex } from '../topics/core/files';
import { searchTopics } from '../topics/core/search';
import type { TopicIndexEntry } from '../topics/core/topic-files';
import { getXrefsForVerse } from '../topics/explorer/cross-references';
import { createModal } from '../topics/explorer/modal';
import type { ZanTopicExplorer } from '../topics/explorer/types';

function index(): Promise<TopicIndexEntry[]> {
  return loadIndex().catch((error: unknown) => {
    console.error('[ZanTopicExplorer] loadIndex failed:', error);
    throw error;
  });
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

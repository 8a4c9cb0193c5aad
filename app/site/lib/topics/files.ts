import { fetchDataFile, onceEach } from '../bible/data-file';
import type { CrossReferences, TopicEntry, TopicIndexEntry } from '../bible/topic-files';

const FILES = { TOPIC_INDEX: 'topics_index.js', TOPICS: 'topics.js', XREFS: 'xrefs.js' };

type Constant = keyof typeof FILES;

declare global {
  interface Window {
    /** A page may bring the index along. */
    TOPIC_INDEX?: TopicIndexEntry[];
    /** One loader for the page: the files are large, and each script carries its own copy of this code. */
    __qvLoadTopicFile?: (constant: Constant) => Promise<unknown>;
  }
}

export async function loadIndex(): Promise<TopicIndexEntry[]> {
  return window.TOPIC_INDEX ?? load('TOPIC_INDEX');
}

export function loadTopics(): Promise<TopicEntry[]> {
  return load('TOPICS');
}

export function loadXrefs(): Promise<CrossReferences> {
  return load('XREFS');
}

function load<Value>(constant: Constant): Promise<Value> {
  window.__qvLoadTopicFile ??= onceEach((name) => fetchDataFile(`/sermon/${FILES[name]}`, name));
  return window.__qvLoadTopicFile(constant) as Promise<Value>;
}

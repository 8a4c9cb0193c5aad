import { createLoader, fetchFile, parseDataFile } from '../../lib/bible/data-file';
import type { CrossReferences, TopicEntry, TopicIndexEntry, TopicLead, TopicRef } from './topic-files';

const FILES = {
  TOPIC_INDEX: 'topics_index.js',
  TOPIC_HEADINGS: 'topics_headings.js',
  TOPIC_LEADS: 'topics_leads.js',
  TOPIC_SAYINGS: 'topics_sayings.js',
  TOPICS: 'topics.js',
  XREFS: 'xrefs.js',
};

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
  return self.TOPIC_INDEX ?? load('TOPIC_INDEX');
}

/** What a search reads of the topics' headings, one text for each topic of the index. */
export function loadHeadings(): Promise<string[]> {
  return load('TOPIC_HEADINGS');
}

export function loadLeads(): Promise<TopicLead[]> {
  return load('TOPIC_LEADS');
}

/** Of each topic of the index, the first passages that Jesus says, and the first of every book. */
export function loadSayings(): Promise<TopicRef[][]> {
  return load('TOPIC_SAYINGS');
}

export function loadTopics(): Promise<TopicEntry[]> {
  return load('TOPICS');
}

export function loadXrefs(): Promise<CrossReferences> {
  return load('XREFS');
}

function load<Value>(constant: Constant): Promise<Value> {
  self.__qvLoadTopicFile ??= createLoader(fetchJsConst);
  return self.__qvLoadTopicFile(constant) as Promise<Value>;
}

async function fetchJsConst(constant: Constant): Promise<unknown> {
  const url = `/sermon/${FILES[constant]}`;
  const text = await (await fetchFile(url)).text();
  try {
    return parseDataFile(text, constant);
  } catch (error) {
    throw new Error(`Parse error in ${url}: ${(error as Error).message}`);
  }
}

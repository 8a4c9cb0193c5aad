import { asText, cut } from '../../lib/basics/values';
import { oneLine } from '../../lib/basics/wording';
import { changeTime, latest } from '../../lib/store/latest';
import { listIn, recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';

/** What the user has asked the guide, and where. Each new question takes its summary along. */
export interface GuideMemory {
  /** The questions, oldest first. */
  topics: string[];
  /** The names of the pages on which they were asked, oldest first. */
  pagesVisited: string[];
  /** The interests that the user has named. */
  preferences: string[];
  name: string | null;
  /** When it last changed; 0 for an empty one. */
  lastSeen: number;
  summary: string;
}

const TOPIC_TRIM = 80;
const TOPIC_MAX = 20;
const PAGE_MAX = 10;
const PREF_MAX = 10;
const SUMMARY_MAX = 500;

const emptyData: GuideMemory = {
  topics: [],
  pagesVisited: [],
  preferences: [],
  name: null,
  lastSeen: 0,
  summary: '',
};

export const memoryStore: StoreParts<GuideMemory> = {
  key: 'qv_guide_memory_v1',
  tool: 'qv_guide_memory',
  empty: emptyData,
  parse: asMemory,
  // Its lists say nothing of when each entry came, so of two memories the later one holds as a whole.
  merge: (one, other) => latest(one, other, ({ lastSeen }) => lastSeen),
  time: 'lastSeen',
};

/** A stored or received memory. What is of another kind than it should be counts as missing. */
function asMemory(found: unknown): GuideMemory {
  const { topics, pagesVisited, preferences, name, lastSeen, summary } = recordIn(found);
  return {
    topics: textsIn(topics, TOPIC_MAX),
    pagesVisited: textsIn(pagesVisited, PAGE_MAX),
    preferences: textsIn(preferences, PREF_MAX),
    name: typeof name === 'string' ? name : null,
    lastSeen: typeof lastSeen === 'number' ? lastSeen : 0,
    summary: typeof summary === 'string' ? cut(summary, SUMMARY_MAX) : '',
  };
}

function textsIn(list: unknown, most: number): string[] {
  return listIn(list)
    .filter((entry) => typeof entry === 'string')
    .slice(-most);
}

export function withInteraction(memory: GuideMemory, topic: unknown, page: unknown): GuideMemory {
  const question = cut(oneLine(asText(topic)), TOPIC_TRIM);
  const place = asText(page).trim();
  const isNewPlace = place !== '' && place !== memory.pagesVisited.at(-1);
  return changed(memory, {
    topics: question ? [...memory.topics, question].slice(-TOPIC_MAX) : memory.topics,
    pagesVisited: isNewPlace ? [...memory.pagesVisited, place].slice(-PAGE_MAX) : memory.pagesVisited,
  });
}

/** The same memory where the preference is known, or none. */
export function withPreference(memory: GuideMemory, preference: unknown): GuideMemory {
  const text = asText(preference).trim();
  if (!text || memory.preferences.includes(text)) return memory;
  return changed(memory, { preferences: [...memory.preferences, text].slice(-PREF_MAX) });
}

export function withName(memory: GuideMemory, name: unknown): GuideMemory {
  const text = asText(name);
  return changed(memory, { name: text ? text.trim() : null });
}

function changed(memory: GuideMemory, change: Partial<GuideMemory>): GuideMemory {
  const next = { ...memory, ...change, lastSeen: changeTime(memory.lastSeen) };
  return { ...next, summary: summaryOf(next) };
}

function summaryOf({ name, pagesVisited, topics, preferences }: GuideMemory): string {
  const sentence = (label: string, ...things: string[]) =>
    things.length > 0 ? [`${label}: ${things.join(', ')}.`] : [];
  const text = [
    ...(name ? sentence('User', name) : []),
    ...sentence('Previously visited', ...pagesVisited),
    ...sentence('Recently asked about', ...topics),
    ...sentence('Interests', ...preferences),
  ].join(' ');
  return text.length > SUMMARY_MAX ? `${cut(text, SUMMARY_MAX - 1).trimEnd()}…` : text;
}

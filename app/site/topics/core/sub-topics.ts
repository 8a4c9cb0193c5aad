import { after } from '../../lib/basics/timing';
import { counted } from '../../lib/basics/wording';
import { type BookPassage, writePassages } from '../../lib/bible/references';
import type { VerseLoader } from '../../lib/bible/verse-loader';
import { nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { failedState, loadingState } from '../../lib/ui/states';
import { refsOfTopic } from './browse';
import { parseTopicRef } from './citations';
import type { TopicEntry } from './topic-files';

export interface SubTopic {
  /** It may have none; its heading then counts it. */
  title: string;
  heading: string;
  /** How many references it has, readable or not. */
  count: number;
  /** Those that can be read, each with its form in the file. */
  citations: (BookPassage & { topicRef: string })[];
  seeAlso: string | undefined;
}

interface SubTopicList {
  /** Takes the blocks. The filling ends when it leaves the page. */
  list: HTMLElement;
  /** Says meanwhile that more is coming, or why it doesn't. */
  foot: HTMLElement;
  verses: VerseLoader;
  createBlock(subTopic: SubTopic): HTMLElement;
  failure: string;
}

/** A large topic has thousands of verses from all books: so many fill the window first, and the rest come in steps. */
const FIRST_VERSES = 12;
const VERSES_A_STEP = 120;

export async function loadCited(verses: VerseLoader, citations: BookPassage[]): Promise<void> {
  const ids = new Set(citations.map(({ book }) => book.id));
  await Promise.all([...ids].map(verses.load));
}

/** Adds a block for each sub-topic to an empty list, as their verses arrive. */
export function fillSubTopics(topic: TopicEntry, parts: SubTopicList): void {
  const { list, foot, verses, createBlock, failure } = parts;
  const subTopics = subTopicsOf(topic);

  async function fill(): Promise<void> {
    render(loadingState('Loading verses…'), foot);
    try {
      while (list.childElementCount < subTopics.length) {
        const step = nextStep(subTopics, list.childElementCount);
        await loadCited(
          verses,
          step.flatMap(({ citations }) => citations),
        );
        if (!list.isConnected) return;
        list.append(...step.map(createBlock));
        if (list.childElementCount < subTopics.length) await after(0);
      }
      render(nothing, foot);
    } catch {
      render(failedState(failure, { retry: fill }), foot);
    }
  }

  fill();
}

function subTopicsOf({ e }: TopicEntry): SubTopic[] {
  return e.map(({ t, r = [], x }, index) => ({
    title: t ?? '',
    heading: t || phrase(`Sub-topic ${index + 1}`),
    count: r.length,
    citations: r.flatMap((topicRef) => {
      const citation = parseTopicRef(topicRef);
      return citation ? { ...citation, topicRef } : [];
    }),
    seeAlso: x,
  }));
}

/** What heads a large topic: the few verses that people mean by it. */
const KEY_VERSES = 'Key verses';

/**
 * A topic's passages as a text, a line for each sub-topic. Of a large one, which may have hundreds, the key verses, and how
 * many there are.
 */
export function passagesOfTopic(topic: TopicEntry): string {
  const subTopics = subTopicsOf(topic);
  const total = counted(refsOfTopic(topic).length, 'reference');
  const keyVerses = subTopics
    .filter(({ title }) => title === KEY_VERSES)
    .map((part) => ({ ...part, title: `${phrase(KEY_VERSES)} (${phrase`${part.count} of ${total}`})` }));
  return (keyVerses.length > 0 ? keyVerses : subTopics)
    .filter(({ citations }) => citations.length > 0)
    .map(({ title, citations }) => [title, phrase(writePassages(citations))].filter(Boolean).join(': '))
    .join('\n');
}

/** The sub-topics that follow those that are shown. */
function nextStep(subTopics: SubTopic[], shown: number): SubTopic[] {
  let room = shown === 0 ? FIRST_VERSES : VERSES_A_STEP;
  const rest = subTopics.slice(shown);
  const last = rest.findIndex(({ count }) => {
    room -= count;
    return room <= 0;
  });
  return last < 0 ? rest : rest.slice(0, last + 1);
}

import { tellingWords } from '../../app/site/lib/bible/filler';
import { stem } from '../../app/site/lib/bible/stem';
import type { TopicEntry } from '../../app/site/topics/core/topic-files';
import { KEY_VERSES } from './key-verses';

/** What a search reads of a topic's headings: a line for each, with the stems of its telling words between blanks. */
export function searchedHeadings({ e }: TopicEntry): string {
  const lines = e.flatMap(({ t, x }) =>
    x || t === KEY_VERSES ? [] : ` ${tellingWords(t).map(stem).join(' ')} `,
  );
  return [...new Set(lines)].join('\n');
}

import { asText, isShallow } from '../../lib/basics/values';
import { type Layout, layoutOf } from './contents';
import type { Doc } from './types';

type Part = Exclude<keyof Doc, 'id' | 'title' | 'sections'>;

const HEAD: Part[] = [
  ...(['type', 'theme', 'mainText', 'speaker', 'date', 'series'] as const),
  ...(['tags', 'status', 'audience', 'writingStyle'] as const),
];
const OF_LAYOUT: Record<Layout, Part[]> = {
  sections: [],
  quickpoints: ['preachingTitle', 'quickPoints'],
  devotional: ['devotional'],
  teaching: ['teachingOutline'],
};

/** Nothing that people write there is nested deeper. */
const MAX_DEPTH = 8;

/**
 * All that a document shows, without its title and its sections. What else it knows is for its owner alone, such as what a friend
 * said with it. Of a shared one, this is another page's word, and an earlier Quorvel's has none of it.
 */
export function shownParts(doc: object): Partial<Pick<Doc, Part>> {
  const style = asText(Reflect.get(doc, 'writingStyle'));
  const parts = [...HEAD, ...OF_LAYOUT[layoutOf({ writingStyle: style })]].map((part) => [
    part,
    Reflect.get(doc, part),
  ]);
  return Object.fromEntries(parts.filter(([, value]) => isShallow(value, MAX_DEPTH)));
}

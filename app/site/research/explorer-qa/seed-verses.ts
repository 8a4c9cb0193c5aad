import type { TopicEntry, TopicRef } from '../../topics/core/topic-files';

export interface SeedVerse {
  ref: TopicRef;
  text: string;
}

type Resolver = (ref: TopicRef) => string | undefined;

const MAX_QUESTION = 500;
const MAX_SEEDS = 20;

/** The first references of the matched topics, each once, with the text that the caller has for it. */
export function harvestVerses(
  matches?: { name: string }[] | null,
  topics?: TopicEntry[] | null,
  resolver?: Resolver | null,
  limit?: number,
): SeedVerse[] {
  const subTopics = (matches ?? []).flatMap(({ name }) => topics?.find(({ n }) => n === name)?.e ?? []);
  const refs = new Set(subTopics.flatMap(({ r }) => r ?? []).filter(Boolean));
  return [...refs].slice(0, limit || 15).map((ref) => ({ ref, text: resolve(ref, resolver) }));
}

function resolve(ref: TopicRef, resolver?: Resolver | null): string {
  try {
    return resolver?.(ref) || '';
  } catch {
    return '';
  }
}

/** The one message that asks a question with verses to start from. */
export function seededQuestion(question: string, verses?: SeedVerse[] | null): string {
  const lines = (verses ?? []).slice(0, MAX_SEEDS).map(({ ref, text }) => `${ref} — "${text}"`);
  const seeds = ['Seed KJV verses (use these plus your tools to gather more if useful):', ...lines].join(
    '\n',
  );
  return [
    `Question: ${question.slice(0, MAX_QUESTION)}`,
    ...(lines.length > 0 ? [seeds] : []),
    'Answer using the doctrinal and style rules.',
  ].join('\n\n');
}

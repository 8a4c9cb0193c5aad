import { ask } from '../../lib/ask/ask';
import { NO_ANSWER } from '../../lib/ask/request';
import { hash32 } from '../../lib/basics/hash';
import { forMany } from '../core/for-others';
import { stripMarginalia } from '../core/references/cards';
import type { NotebookNote } from '../core/types';

/** The actions whose results are kept on the note. */
export const KEPT_ACTIONS = [
  { action: 'summarise', button: 'Summarise', label: 'Summary', field: 'aiSummary' },
  { action: 'themes', button: 'Key Themes', label: 'Key Themes', field: 'aiKeyThemes' },
  { action: 'prayer', button: 'Prayer Points', label: 'Prayer Points', field: 'aiPrayerPoints' },
] as const;

export type AIAction = (typeof KEPT_ACTIONS)[number]['action'] | 'ask';

const TIMEOUT_MS = 60_000;
const VERSE_LENGTH = 200;

export async function callNotebookAI(action: AIAction, note: NotebookNote, question = ''): Promise<string> {
  if (!window.CloudAccount) throw new Error('Not signed in');
  const content = promptFor(action, forMany(note), question);
  const { text } = await ask({ messages: [{ role: 'user', content }] }, { timeoutMs: TIMEOUT_MS });
  // It would take the place of a good one.
  if (!text.trim()) throw new Error(NO_ANSWER);
  return text;
}

export function promptFor(action: AIAction, { title, body, refs }: NotebookNote, question = ''): string {
  const name = title || 'Untitled';
  const lines = refs.map(({ ref, text }) => `${ref}: ${stripMarginalia(text).slice(0, VERSE_LENGTH)}`);
  const scriptures = (heading: string) => (lines.length > 0 ? [[heading, ...lines].join('\n')] : []);
  const note = (length: number) => [`Note title: ${name}`, `Note body:\n${body.slice(0, length)}`];
  const paragraphs: Record<AIAction, string[]> = {
    summarise: [
      'You are a biblical studies assistant. Summarise the following Bible study note in 2-3 concise sentences, focusing on the theological insights and main points of study.',
      ...note(1500),
      ...scriptures('Attached scriptures:'),
    ],
    themes: [
      'Extract 3-5 key theological themes from this Bible study note. Be specific and theologically precise. Format your response as a bullet list (• Theme: brief explanation).',
      ...note(2000),
    ],
    prayer: [
      'Based on this Bible study note, write 3 specific, heartfelt prayer points that naturally flow from the study content. Each prayer point should be 1-2 sentences and feel personal and actionable.',
      ...note(2000),
      ...scriptures('Scriptures studied:'),
    ],
    ask: [
      question,
      `Context — Bible study note titled "${name}":\n${body.slice(0, 2000)}`,
      ...scriptures('Scriptures in this note:'),
    ],
  };
  return paragraphs[action].join('\n\n');
}

/** A text's hash, which notes hold as a signed number. */
export function hashBody(body: string): string {
  return (Number.parseInt(hash32(body), 36) | 0).toString(36);
}

/** The results that were made of the text as it is now. */
export function cachedResults(note: NotebookNote): { label: string; text: string }[] {
  if (note.aiBodyHash !== hashBody(note.body)) return [];
  return KEPT_ACTIONS.map(({ label, field }) => ({ label, text: note[field] ?? '' })).filter(
    ({ text }) => text,
  );
}

/** What an answer about `askedBody` changes of the note as it is by then; nothing where it isn't to be kept. */
export function withAnswer(
  note: NotebookNote,
  action: AIAction,
  answer: string,
  askedBody: string,
): Partial<NotebookNote> | undefined {
  const isOvertaken = askedBody !== note.body && cachedResults(note).length > 0;
  // The note may have been locked meanwhile, and the answer tells what it says.
  if (note.encrypted || isOvertaken) return undefined;
  const aiBodyHash = hashBody(askedBody);
  // One hash stands for all results, so those of another text can't stay under it.
  const outdated = aiBodyHash !== note.aiBodyHash && {
    aiSummary: null,
    aiKeyThemes: null,
    aiPrayerPoints: null,
  };
  const field = KEPT_ACTIONS.find((kept) => kept.action === action)?.field;
  return { ...outdated, aiBodyHash, ...(field && { [field]: answer }) };
}

/*
 * Turns an item of the Builder Tray into what a rail shows of it and what "Copy" takes.
 * `trayItemTexts` works at once from what the item holds; `copyTrayItem` first loads a verse's
 * missing text, then has `trayItemTexts` word the copy.
 */
import { markupOfProse } from '../../builder/core/rich-text/from-prose';
import { firstText } from '../../lib/basics/values';
import { withEllipsis } from '../../lib/basics/wording';
import { fetchVerses, textOfPassages } from '../../lib/bible/verse-loader';
import { byLines } from '../../lib/bible/written-verses';
import { copyLinked, copyPassage } from '../../lib/export/clipboard';
import { withName, wordName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import { withoutMarkdown } from '../../research/core/text';
import { addressOf } from '../../tray/core/items';

/** What a rail reads of an item of the Builder Tray. */
export interface ShownTrayItem {
  id: string;
  kind: string;
  ref?: string;
  label?: string;
  text?: string;
  source?: string;
  meta?: Record<string, unknown>;
  payload?: {
    strong?: string;
    lemma?: string;
    translit?: string;
    gloss?: string;
    def?: string;
    lang?: string;
  };
}

export interface TrayItemTexts {
  head: string;
  /** Empty for a verse whose text isn't known. */
  body: string;
  /** What "Copy" puts on the clipboard. */
  copied: string;
}

/**
 * Limits the body of items that are neither verse nor word. Their copied text isn't cut.
 */
const SNIPPET_LENGTH = 140;

export function trayItemTexts(item: ShownTrayItem, { namesLanguage = false } = {}): TrayItemTexts {
  const text = firstText(item.text);
  if (item.kind === 'verse') {
    return {
      head: firstText(item.ref),
      body: text,
      copied: joined(' — ', phrase(firstText(item.ref)), text),
    };
  }
  if (item.kind === 'word') {
    const { payload = {} } = item;
    const { strong, lemma, gloss, lang } = payload;
    // Any `lang` but "G" counts as Hebrew; without one, no language is named. "love" with "G"
    // gives "love · Greek".
    const language = namesLanguage && lang ? (lang === 'G' ? 'Greek' : 'Hebrew') : '';
    return {
      head: firstText(strong, lemma, "Strong's entry"),
      body: joined(' · ', gloss, language) || 'Word study entry',
      copied: joined('\n', wordName(payload), payload.def),
    };
  }
  return {
    head: firstText(item.label, 'Snippet'),
    body: withEllipsis(withoutMarkdown(text), SNIPPET_LENGTH),
    copied: withName(firstText(item.label), text, (name) => `${name}: ${text}`),
  };
}

/** Copies an item: a verse as a passage, with the text that most tools send it without. */
export async function copyTrayItem(item: ShownTrayItem): Promise<void> {
  if (item.kind !== 'verse') {
    const { copied } = trayItemTexts(item);
    // A word goes by its number, anything else by its label.
    const name = item.payload?.strong ?? item.label ?? '';
    await copyLinked(copied, markupOfProse(copied, name, addressOf(item) ?? ''));
    return;
  }
  const { ref = '' } = item;
  const load = (book: string) => fetchVerses('/strongs/', book);
  // An empty text is loaded like a missing one. If loading fails, the text is empty and the
  // reference is copied alone.
  const text = byLines(ref, item.text || (await textOfPassages(ref, load).catch(() => '')));
  await copyPassage({ ref, text }, trayItemTexts({ ...item, text }).copied);
}

/**
 * Leaves out empty parts with their separator, so "John 11:35" without a text has no dash after
 * it.
 */
function joined(separator: string, ...parts: (string | undefined)[]): string {
  return parts.filter(Boolean).join(separator);
}

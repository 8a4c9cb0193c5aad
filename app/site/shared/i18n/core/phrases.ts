import { escapeHtml, unescapeHtml } from '../../../lib/basics/markup';
import { onceEach } from '../../../lib/basics/once-each';

/** What Quorvel's code says in English, in another language. */
export interface Phrases {
  /** A text by itself. One that isn't known stays as it is. */
  text(text: string): string;
  /** What is put into a text. Only counts and passages are written in the page's language: "Juan 3:16". */
  put(value: unknown): string;
  /** A text with its places filled in, as `put` says. */
  filled(strings: TemplateStringsArray, values: unknown[]): string;
  /** A template's own words. What is put into it may be the user's, or the Bible's, and stays. */
  template(strings: TemplateStringsArray): TemplateStringsArray;
  /** What is put into a template: only counts, passages, tips, and what the common buttons and labels say is looked up. */
  values(strings: TemplateStringsArray, values: unknown[]): unknown[];
  /** The page's own markup, before any script has put something into it. */
  page(): void;
}

/** Stands in a phrase for what is put in there: "Chapter {} of {}". */
const PLACE = '{}';
const DOT = ' · ';
/** Titles, tips and empty fields speak, too. */
const SPEAKING = ['title', 'aria-label', 'placeholder', 'alt', 'label', 'data-print-title'];
const SPEAKING_IN_MARKUP = new RegExp(`(\\s(?:${SPEAKING.join('|')})=")([^"]+)`, 'g');
const SPEAKS_NEXT = new RegExp(`\\s(?:${SPEAKING.join('|')})=$`);
/** In the middle of a tip: "Open {}". */
const IN_TIP = new RegExp(`\\s(?:${SPEAKING.join('|')})="[^"]*$`);
const TAGS = /(<(?:"[^"]*"|[^">])*>)/;
/** The element that a place stands in says what the application says: it has one of the common looks for that. */
const IN_LABEL =
  /<(?:(?:th|summary|legend|label|h4)\b|\w+[^<>]*\bhub-(?:btn|eyebrow|badge|menu|brand|field-error))[^<>]*>[^<>]*$/;
/** "3 verses": neither the user nor the Bible writes such a text by itself. */
const COUNT = /^\d[\d.,]* \p{L}/u;
/**
 * "1 John 1:9, 10", and what may follow: "; Psalms 23". Each book is known by its first verse. Among others, one of a single
 * chapter may stand without a number: "Jude; Romans 8".
 */
const PASSAGE = /^((?:[1-3] )?[A-Z][a-z]+(?:\.| of [A-Z][a-z]+)?)( \d(?:[\d:,; –-]*\d)?)?(?:([,;] )(.+))?$/;
/** Numbers, and what stands in quotation marks, may be anything: "“{}” is already there". */
const VARYING = /(?<=“)[^”]+(?=”)|\d+(?:[.,:–-]\d+)*/g;

const isWritten = (value: unknown): value is { written: string } =>
  value instanceof Object && 'written' in value;

export function createPhrases(known: Record<string, string>): Phrases {
  const find = (words: string) => (Object.hasOwn(known, words) ? known[words] : undefined);

  /** A phrase is known as a whole, or without the signs, spaces and places around its words. */
  function translated(text: string): string | undefined {
    const whole = find(text.trim().replace(/\s+/g, ' '));
    if (whole !== undefined) return text.replace(/\S(.*\S)?/s, () => whole);
    const parts = /^((?:\{\}|[^\p{L}{}])*)(.*?)((?:\{\}|\s)*)$/su.exec(text);
    const [, before = '', words = '', after = ''] = parts ?? [];
    const found = words && find(words.replace(/\s+/g, ' '));
    return found ? before + found + after : undefined;
  }

  /** One passage, or several: "John 3:16; Romans 8:28". A name alone may be that of the user's friend. */
  const passages = (text: string) => (/\d/.test(text) ? passagesIn(text) : undefined);

  function passagesIn(text: string): string | undefined {
    const [, book, numbers = '', sign, others] = PASSAGE.exec(text) ?? [];
    const first = book && find(`${book} 1:1`)?.replace(' 1:1', () => numbers);
    if (!first || !others) return first;
    const rest = passagesIn(others);
    return rest && first + sign + rest;
  }

  function translatedMarkup(text: string): string {
    const said = unescapeHtml(text);
    const found = translated(said) ?? passages(said);
    return found === undefined ? text : escapeHtml(found);
  }

  /** "3 notes saved" is known as "{} notes saved", and "4 words · 1 verse" by its parts. */
  function text(said: string): string {
    const numbers = said.match(VARYING) ?? [];
    let next = 0;
    return (
      translated(said) ??
      passages(said) ??
      translated(said.replace(VARYING, PLACE))?.replaceAll(PLACE, () => numbers[next++] ?? '') ??
      (said.includes(DOT) ? said.split(DOT).map(text).join(DOT) : said)
    );
  }

  function put(given: unknown): string {
    const written = String(given);
    if (isWritten(given)) return written;
    return COUNT.test(written) ? text(written) : (passages(written) ?? written);
  }

  function filled(strings: TemplateStringsArray, given: unknown[]): string {
    let next = 0;
    const whole = translated(strings.join(PLACE))?.replaceAll(PLACE, () => put(given[next++]));
    return whole ?? text(String.raw({ raw: strings }, ...given));
  }

  const template = onceEach((strings: TemplateStringsArray): TemplateStringsArray => {
    const parts = strings
      .join(PLACE)
      .split(TAGS)
      .map((part, index) =>
        index % 2
          ? part.replace(SPEAKING_IN_MARKUP, (_, name: string, said: string) => name + translatedMarkup(said))
          : translatedMarkup(part),
      )
      .join('')
      .split(PLACE);
    // A template that has braces of its own stays in English.
    return parts.length === strings.length ? Object.assign(parts, { raw: parts }) : strings;
  });

  /** For each place of a template, whether the application speaks there, and whether it is a text at all. */
  const placesOf = onceEach((strings: TemplateStringsArray) => {
    let before = '';
    return strings.map((part) => {
      before += part;
      const isText = !/<[^<>]*$/.test(before) || IN_TIP.test(before);
      const speaks = SPEAKS_NEXT.test(before) || IN_LABEL.test(before);
      before += PLACE;
      return { speaks, isText };
    });
  });

  const values = (strings: TemplateStringsArray, given: unknown[]) =>
    given.map((value, place) => {
      if (isWritten(value)) return value.written;
      if (typeof value !== 'string') return value;
      const { speaks, isText } = placesOf(strings)[place] ?? {};
      if (speaks) return text(value);
      return isText ? put(value) : value;
    });

  function page(): void {
    document.title = text(document.title);
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const node = texts.currentNode as Text;
      const found = node.parentElement?.closest('script, style') ? node.data : text(node.data);
      if (found !== node.data) node.data = found;
    }
    for (const name of SPEAKING) {
      for (const element of document.body.querySelectorAll(`[${name}]`)) {
        element.setAttribute(name, text(element.getAttribute(name) ?? ''));
      }
    }
  }

  return { text, put, filled, template, values, page };
}

import { firstText } from '../basics/values';
import { parseStrongsId } from '../bible/lexicon';
import { readPassages, writePassages } from '../bible/references';
import { linkOf, type Resource } from './resource';

/** A word of the original languages with its lexicon fields, empty where unknown. */
export interface WordPayload {
  strong: string;
  lemma: string;
  translit: string;
  gloss: string;
  def: string;
  /** "G" for Greek; anything else is Hebrew. */
  lang: string;
}

/** A resource as its destinations read it: each takes what it needs. What isn't known is empty. */
export interface Thing {
  resource: Resource;
  /** "verse" for a passage of any length. */
  type: string;
  /** What people call it: "John 3:16-18", "The Exodus", "G26 · ἀγάπη (agápē) — love". */
  name: string;
  /** All its passages, in the form that every tool reads back: "Exodus 12:41; 14:21". */
  passages: string;
  /** What it says: the verses, what the word means, what happened. */
  text: string;
  word?: WordPayload;
  /** The tool that it comes from. */
  source: string;
  /** The address that opens it. */
  link: string;
}

export function thingOf(resource: Resource | null | undefined): Thing {
  const { type, id, ref, title, text, label, meta, link } = resource ?? {};
  const isPassage = type === 'verse' || type === 'passage';
  const passages = passagesIn(firstText(ref, isPassage && id));
  const word = type === 'word' ? wordOf(resource ?? {}) : undefined;
  const name = firstText(title, text, label, ref, id);
  return {
    resource: resource ?? {},
    type: isPassage ? 'verse' : firstText(type),
    name: (isPassage && passages) || (word && wordName(word)) || name,
    passages,
    text: word ? word.def : firstText((isPassage || title) && text),
    word,
    source: firstText(meta?.source, 'Quorvel'),
    link: firstText(link) || linkOf(isPassage && passages ? { type, ref: passages } : resource),
  };
}

/**
 * The passages that a tool names. Each abbreviates in its own way, and some go on with the last book, or add a remark:
 * "Gen. 11:28; 15:7 (tradition)".
 */
export function passagesIn(written: string): string {
  const plain = written.replace(/\([^)]*\)/g, '');
  const all = readPassages(plain);
  return writePassages(all.length > 0 ? all : plain.split(';').flatMap(readPassages));
}

/** A word as every tool calls it: "G26 · ἀγάπη (agápē) — love". */
export function wordName({ strong, lemma, translit, gloss }: Partial<WordPayload>): string {
  const spelling = lemma && translit ? `${lemma} (${translit})` : lemma || translit;
  return [[strong, spelling].filter(Boolean).join(' · '), gloss].filter(Boolean).join(' — ');
}

/**
 * A text with its name, as `join` has the two. One that begins with that, or with the word that it ends with ("Word Study: Grace"),
 * isn't named twice.
 */
export function withName(name: string, text: string, join = joinLines): string {
  if (!name || !text || text.startsWith(name)) return text || name;
  const [heading, ...lines] = text.split('\n');
  return heading && name.endsWith(`: ${heading}`) ? [name, ...lines].join('\n') : join(name, text);
}

const joinLines = (name: string, text: string) => `${name}\n${text}`;

/** What a word means: in short, and below that its definition. */
export const meaningOf = ({ gloss, def }: Partial<WordPayload> = {}): string =>
  [gloss, def].filter(Boolean).join('\n');

function wordOf({ id, ref, text, meta }: Resource): WordPayload {
  const number = parseStrongsId(firstText(id, ref));
  return {
    strong: number?.id ?? '',
    lemma: firstText(meta?.lemma),
    translit: firstText(meta?.translit),
    gloss: firstText(meta?.gloss, text, number ? '' : id),
    def: firstText(meta?.def),
    // The dictionary says "greek"; those who keep a word take all but "G" for Hebrew.
    lang: firstText(meta?.lang, number?.language).charAt(0).toUpperCase(),
  };
}

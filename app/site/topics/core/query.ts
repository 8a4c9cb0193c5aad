/** A word with its stem, or a quoted phrase; in lower case. */
export interface QueryTerm {
  tok: string;
  stem?: string;
  phrase?: true;
}

export interface ParsedQuery {
  /** What every topic has to match. */
  must: QueryTerm[];
  /** One of these is enough. */
  should: QueryTerm[];
  not: QueryTerm[];
  /** What a topic's name has to contain. */
  phrases: string[];
  /** "NL" is natural language, without joining words. */
  mode: 'NL' | 'AND' | 'OR';
}

const STOP = new Set(
  `a an the of to for in on with by that this is are was were be been being from as at all any some about into over
  when what which who how why my our your their his her its have has had do does did so if you me we us they them can
  could will would should may might verses verse passage passages bible scripture scriptures tell show find give make
  get let him she he it way shall while without tells list contains concerning regarding relating related relate said
  say says through out up down more less means mean meaning definition define saying not no`.split(/\s+/),
);

/** Endings, each with the length that a word must exceed to lose it. */
const ENDINGS: [ending: RegExp, above: number][] = [
  [/ness$/, 6],
  [/(?:ing|ers|est|ies|ied)$/, 5],
  [/(?:ed|es|er|ly|al)$/, 4],
  [/(?<!s)s$/, 3],
];

/** A word without its endings: "forgiv" of "forgiving" and of "forgives". */
export function stem(word: string): string {
  return ENDINGS.reduce(
    (rest, [ending, above]) => (rest.length > above ? rest.replace(ending, '') : rest),
    word,
  );
}

/** Stands in for a quoted phrase while the rest is taken apart. Nobody can type it. */
const PHRASE = '\uE000';

/** Reads a question or keywords, with AND, OR, "quoted phrases" and -exclusions, of phrases too. */
export function parseQuery(text: string): ParsedQuery {
  const quoted: string[] = [];
  const rest = text.replace(/((?<!\S)-)?"([^"]+)"/g, (_, minus = '', phrase: string) => {
    quoted.push(phrase.toLowerCase().trim());
    return ` ${minus}${PHRASE} `;
  });
  const mode = /\bor\b/i.test(rest) ? 'OR' : /\band\b/i.test(rest) ? 'AND' : 'NL';
  const query: ParsedQuery = { must: [], should: [], not: [], phrases: [], mode };

  for (const token of rest.replace(/\b(?:and|or)\b/gi, ' ').split(/\s+/)) {
    const term = token.endsWith(PHRASE) ? phraseTerm(quoted.shift()) : wordTerm(token);
    if (!term) continue;
    if (token.startsWith('-')) {
      query.not.push(term);
    } else {
      (term.phrase || mode === 'AND' ? query.must : query.should).push(term);
      if (term.phrase) query.phrases.push(term.tok);
    }
  }
  return mode === 'NL' && query.should.length === 1 ? { ...query, must: query.should, should: [] } : query;
}

function phraseTerm(phrase?: string): QueryTerm | undefined {
  return phrase ? { tok: phrase, phrase: true } : undefined;
}

function wordTerm(token: string): QueryTerm | undefined {
  const tok = token.toLowerCase().replace(/[^a-z0-9']/g, '');
  return tok.length < 2 || STOP.has(tok) ? undefined : { tok, stem: stem(tok) };
}

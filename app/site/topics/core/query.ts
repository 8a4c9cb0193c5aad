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

/** Whether a text says exactly what is wanted, by AND, OR, "-word" or a "phrase". No guess at its subject may replace it. */
export function hasOperators(text: string): boolean {
  return /(?:^|\s)-["\w]|\b(?:OR|AND)\b|["“”]/.test(text);
}

/** A stretch of a study's text. */
export interface Run {
  text: string;
  isBold: boolean;
}

export type StudyBlock = { heading: string } | { runs: Run[] };

export interface ChainLink {
  ref: string;
  role: string;
  grammar: string;
  commentary: string;
}

export interface ChainOutput {
  thesis: string;
  links: ChainLink[];
  synthesis: string;
}

/** Reads the little Markdown that a study has: bold text, which is a heading where it ends its line, and paragraphs. */
export function parseStudy(markdown: string): StudyBlock[] {
  return markdown
    .split(/\*\*([^*\n]+)\*\*\s*\n/)
    .flatMap((part, index): StudyBlock[] => (index % 2 ? [{ heading: part }] : paragraphsOf(part)));
}

function paragraphsOf(text: string): { runs: Run[] }[] {
  const paragraphs: Run[][] = [[]];
  for (const [index, stretch] of text.split(/\*\*([^*]+)\*\*/).entries()) {
    for (const [place, piece] of stretch.split(/\n{2,}/).entries()) {
      if (place > 0) paragraphs.push([]);
      if (piece) paragraphs.at(-1)?.push({ text: piece, isBold: index % 2 === 1 });
    }
  }
  return paragraphs.filter((runs) => runs.some((run) => run.text.trim())).map((runs) => ({ runs }));
}

/** Reads the labelled form in which the service writes a witness chain. */
export function parseChainOutput(raw: string): ChainOutput {
  const links = raw
    .split(/---LINK---/i)
    .slice(1)
    .filter((part) => !/^\s*SYNTHESIS:/i.test(part) && /REF:/i.test(part))
    .map((part) => ({
      ref: field(part, /REF:\s*(.*)/i),
      role: field(part, /ROLE:[ \t]*(.*)/i),
      grammar: field(part, /GRAMMAR:(.*?)(?:COMMENTARY:|SYNTHESIS:|$)/is),
      commentary: field(part, /COMMENTARY:(.*?)(?:SYNTHESIS:|$)/is),
    }));
  return {
    thesis: field(raw, /THESIS:(?<!SYNTHESIS:)(.*?)(?:---LINK---|SYNTHESIS:|$)/is),
    links,
    synthesis: field(raw, /SYNTHESIS:(.*)/is),
  };
}

function field(text: string, pattern: RegExp): string {
  return pattern.exec(text)?.[1]?.trim() ?? '';
}

const SAMPLES = 8;

/** At most eight, spread evenly over the list. */
export function sampleOf<Item>(list: Item[]): Item[] {
  const step = Math.max(1, Math.floor(list.length / SAMPLES));
  return list.filter((_, index) => index % step === 0).slice(0, SAMPLES);
}

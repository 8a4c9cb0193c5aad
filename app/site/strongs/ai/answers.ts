/**
 * Turns the labelled text of a witness chain into a thesis, links and a synthesis, and thins a
 * long list to a small sample. The parsing is lenient: a label that is missing gives an empty
 * string and not an error, so views must cope with empty fields.
 */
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

/** Reads the labelled form in which the service writes a witness chain. */
export function parseChainOutput(raw: string): ChainOutput {
  // The piece before the first marker holds the thesis, so it is dropped. A piece that starts with
  // the synthesis, or has no reference, is no link.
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
  // "SYNTHESIS:" ends in "THESIS:", so the lookbehind keeps a text without a thesis from giving
  // its synthesis twice.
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

/** At most eight items, spread evenly over the list. */
export function sampleOf<Item>(list: Item[]): Item[] {
  // 100 items give a step of 12, so places 0, 12 and so on to 96 pass the filter, and the slice
  // drops the ninth.
  const step = Math.max(1, Math.floor(list.length / SAMPLES));
  return list.filter((_, index) => index % step === 0).slice(0, SAMPLES);
}

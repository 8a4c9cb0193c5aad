/** The service's codes of books that aren't simply ours in small letters. */
const CODES: Record<string, string> = {
  JOL: 'joe',
  MRK: 'mar',
  JHN: 'joh',
  PHP: 'phi',
  '1JN': '1jo',
  '2JN': '2jo',
  '3JN': '3jo',
};

/** By verse and translation: "joh+3:16|web". */
const texts = new Map<string, string>();

/** A verse as the service names it: "joh+3:16". */
export function serviceRef(bid: string, c: number, v: number): string {
  return `${CODES[bid] ?? bid.toLowerCase()}+${c}:${v}`;
}

/** Empty while the service hasn't given it. */
export function textOf(ref: string, version: string): string {
  return texts.get(`${ref}|${version}`) ?? '';
}

/** Asks for the texts that aren't here yet. Those that don't come are asked for again the next time. */
export async function loadTexts(ref: string, versions: string[]): Promise<void> {
  const missing = versions.filter((version) => !textOf(ref, version)).map(encodeURIComponent);
  if (missing.length === 0) return;
  try {
    const reply = await fetch(
      `/api/compare-verse?ref=${encodeURIComponent(ref)}&versions=${missing.join(',')}`,
    );
    if (!reply.ok) return;
    const { results } = (await reply.json()) as { results: { version: string; text?: string }[] };
    for (const { version, text } of results) texts.set(`${ref}|${version}`, String(text ?? ''));
  } catch {
    // Nobody answers, or not as agreed: the box says of each text that it isn't there.
  }
}

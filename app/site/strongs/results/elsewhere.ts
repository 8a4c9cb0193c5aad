import type { LexiconEntry } from '../../lib/bible/concordance';

/**
 * The lexicon counts some forms and spellings as words of their own, while the text has them under the number of the
 * word that they belong to. Mostly an entry's derivation names it; here stand the others.
 */
const ELSEWHERE: Record<string, string> = Object.fromEntries(
  `G197 G199, G542 G872, G1192 G122, G1509 G1487 G3361 G5100, G1970 G638, G2229 G3375, G2926 G2927, G3193 G2781,
  G3603 G3739 G2076, G3801 G3588 G5607 G2258 G2064, G4101 G3487, H10 H11, H156 H1758, H528 H527, H897 H957,
  H1040 H1004 H5731, H1418 H1417, H1461 H3009, H1751 H1855, H1795 H6481, H1857 H1128, H1962 H1942,
  H2409 H2402, H2579 H2574 H7227, H2618 H1136, H2755 H1686, H3186 H309, H3197 H1870, H3227 H3233, H3237 H4184,
  H3328 H6714, H3429 H3427 H7675, H3451 H5377, H3542 H5705, H3661 H3657, H4280 H4163, H4630 H4634, H4882 H4933,
  H5304 H5300, H5886 H5869 H8577, H6512 H2661, H6564 H4839, H6961 H6957, H7212 H7207, H7318 H7311, H7584 H7722,
  H7738 H8454, H7955 H7960, H8180 H3967, H8351 H8352, H8445 H8616, H8565 H8577`
    .split(/,\s+/)
    .map((row) => [row.slice(0, row.indexOf(' ')), row.slice(row.indexOf(' ') + 1)]),
);

/** Parts of words, and names that stand only in what was added below a letter. */
const NOWHERE = new Set('G1418 G2858 G3390 G3505 G3818 G4007 G4452 G4458 G5104'.split(' '));

/** The numbers under which the text has a word whose own number it never bears. */
export function numbersElsewhere(id: string, { derivation = '' }: LexiconEntry): string[] {
  if (NOWHERE.has(id)) return [];
  // "i.e. G3756 (οὐ) and G3361 (μή)", "from H1004 (בַּיִת) and H1537 (גִּלְגָּל); house of Gilgal"
  const named = ELSEWHERE[id] ?? derivation.split(';').find((part) => /[GH]\d/.test(part)) ?? '';
  return named.match(/\b[GH]\d+\b/g) ?? [];
}

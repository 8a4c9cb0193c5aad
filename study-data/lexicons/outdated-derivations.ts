/*
 * Replaces outdated etymologies in lexicon entries, and the wording in definitions that rests on
 * them. Both functions take an id with its language letter, such as "G25", and return a new string
 * without changing anything shared. They consult the same set of uncertain words, so a word that
 * loses its derivation can also lose the bracket that explained its meaning by it. Ids that no
 * table lists get their text back untouched.
 */
import { DEFINITIONS } from './outdated-definitions';

/**
 * Words whose derivation in the dictionaries of 1890 and 1894 was given up long ago: "bread" isn't what is raised, and a
 * man isn't he who looks up. Where they come from is unknown, or in dispute.
 */
const UNCERTAIN = new Set(
  `G25 G105 G200 G264 G285 G288 G417 G444 G513 G530 G685 G686 G700 G706 G714 G715 G716 G720 G726 G730 G735 G737 G740
  G741 G759 G778 G779 G792 G822 G833 G836 G905 G922 G931 G935 G940 G941 G970 G1016 G1069 G1135 G1147 G1170 G1173
  G1218 G1401 G1451 G1453 G1500 G1515 G1645 G1658 G1668 G1670 G2056 G2059 G2060 G2089 G2117 G2209 G2250 G2261 G2263
  G2281 G2344 G2430 G2463 G2470 G2487 G2572 G2575 G2590 G2766 G2785 G2864 G2876 G2889 G2897 G2947 G2955 G2966 G2967
  G2968 G2970 G2974 G3042 G3071 G3073 G3074 G3148 G3155 G3195 G3308 G3435 G3441 G3444 G3454 G3470 G3474 G3520 G3563
  G3576 G3584 G3586 G3601 G3602 G3681 G3717 G3722 G3772 G3789 G3790 G3793 G3816 G3825 G3983 G4077 G4089 G4094 G4171
  G4172 G4417 G4516 G4536 G4561 G4625 G4647 G4651 G4680 G4687 G4692 G4719 G4724 G4728 G4731 G4738 G4750 G4965 G4973
  G4983 G5038 G5045 G5078 G5115 G5181 G5194 G5196 G5199 G5200 G5204 G5208 G5215 G5258 G5442 G5464 G5475 G5548 G5557
  G5604 G5606
  H198 H456 H470 H593 H758 H842 H1004 H1090 H1121 H1201 H1270 H1320 H1677 H1682 H1818 H2153 H2526 H2872 H3117 H3196
  H3448 H3667 H3915 H4579 H4813 H4935 H5384 H5467 H5892 H5958 H6017 H6018 H6344 H6726 H7078 H7218 H7259
  H8443 H8611`.split(/\s+/),
);

/** Those of which another derivation is known. */
const KNOWN: Record<string, string> = {
  G67: 'of Latin origin',
  G624: 'from the pagan deity Ἀπόλλων',
  G1203: 'from the old words for house and πόσις (a husband, master)',
  G2052: 'from ἔριθος (a hired labourer)',
  G2078: 'a superlative probably from G1537',
  G2358: 'from θρίαμβος (a hymn to Bacchus, later a triumph)',
  G2394: 'from G2390',
  G3033: 'of foreign origin',
  G4084: 'a later form of πιέζω (to press)',
  G4215: 'probably from the base of G4098',
  G4666: 'of Semitic origin (compare H4753)',
  G4947: 'probably shortened from the name of Assyria (compare H804)',
  G5456: 'probably akin to G5346',
  H17: 'probably an exclamation, like H188',
  H148: '(Aramaic) of Persian derivation',
  H179: 'of foreign derivation; perhaps camel driver',
  H348: 'from H335 and H2073 (in the sense of an exalted one); where is the prince?',
  H372: 'contracted for H44',
  H390: 'of foreign origin',
  H474: 'from H410 and H3467; my God (is) salvation',
  H477: 'contracted for H474; my God (is) salvation',
  H567: 'of foreign origin; westerner',
  H751: 'of foreign origin',
  H804: 'of foreign origin',
  H1164: 'probably from H5856',
  H1323: 'feminine of H1121',
  H1647: 'for H1648, understood as a stranger there (Exodus 2:22)',
  H1712: 'of uncertain derivation; perhaps grain (compare H1715)',
  H2652: 'probably of Egyptian derivation',
  H2669: 'from H2666',
  H2748: 'probably of Egyptian derivation',
  H2771: 'of foreign origin; crossroads',
  H3491: 'from H8446',
  H3740: 'from H3739 (in the sense of giving a feast)',
  H3746: 'of foreign derivation',
  H4178: 'passive participle of H4803',
  H4324: 'apparently contracted for H4317; who (is) like God?',
  H4419: 'of foreign derivation',
  H4699: 'probably the same as H4688',
  H6317: 'probably of Egyptian derivation, and H410; whom God has given',
  H6372: 'of Egyptian derivation; the dark-skinned',
  H6389: 'from H6385; division',
  H6429: 'of foreign origin',
  H6583: 'probably of Egyptian derivation',
  H6844: 'probably from H6823',
  H7365: '(Aramaic) a primitive root',
  H8413: 'of foreign derivation',
};

/** The derivation, behind the word's other forms: "or ἄρσην; of uncertain derivation". */
export function derivationOfToday(id: string, derivation: string): string {
  // The set wins if an id is in both tables. For an id in neither, the lookup gives undefined,
  // which the return below takes as "leave the derivation alone".
  const known = UNCERTAIN.has(id) ? 'of uncertain derivation' : KNOWN[id];
  // Collects the leading parts that begin with "or", "and" or "also" and end in "; ". From "or X;
  // and Y; from Z; a gloss" it takes "or X; and Y; ". With no such part the match is empty, and so
  // is forms.
  const [forms = ''] = /^(?:(?:or|and|also) [^;]*; )*/.exec(derivation) ?? [];
  // Everything behind the forms is dropped, a closing gloss included. That is why a text in KNOWN
  // repeats the name's meaning where it should stay, as "from H6385; division" does for H6389.
  return known ? forms + known : derivation;
}

/** The definition, if it still holds, without what explains it by such a derivation: "bread (as raised) or a loaf". */
export function definitionOfToday(id: string, def: string): string {
  // A rewritten definition replaces the old one whole, whether or not the word's derivation is
  // uncertain.
  const known = DEFINITIONS[id];
  if (known) return known;
  // Removes at most one bracket, and only if it follows the opening phrase directly: "properly, a
  // hand (as open), i.e. power" becomes "properly, a hand, i.e. power". A comma, semicolon or
  // other bracket before it stops the match, except the comma of "properly, ". Ids in KNOWN keep
  // their brackets, since only the uncertain set is tested.
  return UNCERTAIN.has(id) ? def.replace(/^((?:properly, )?[^(),;]+) \((?:as|from) [^()]*\)/, '$1') : def;
}

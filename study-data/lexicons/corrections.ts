import { wellSpelt } from './spelling';

/** Slips in an entry's text: what stands there, and what should. */
const SLIPS: Record<string, [wrong: string, right: string]> = {
  G259: [', be taken. </strongs_def>', '</strongs_def><kjv_def>--be taken.</kjv_def>'],
  G1511: [
    'was.</kjv_def> come, is, X lust after, X please well, there is, to be, was.',
    'come, is, X lust after, X please well, there is, to be, was.</kjv_def>',
  ],
  G2866: ['of 2865', 'of G2865'],
  G3179: ['UP9875: LEXEME NOT FOUND FOR STRONGS 3179 lemma_no 1', 'μεθιστάνω'],
  G3372: [' length. </strongs_def>', '</strongs_def><kjv_def>--length.</kjv_def>'],
  G3642: ['G6590', 'G5590'],
  G3741: ['</kjv_def> 342', '</kjv_def>'],
  G4324: ['i.</kjv_def>e. threaten further.', 'threaten further.</kjv_def>'],
  G5333: ['as 5332', 'as G5332'],
  G5463: ['hall', 'hail'],
  H539: ['hence, ', ''],
  H1367: ['landmark. ', 'landmark, '],
  H3394: [' Yrechow. See H3405 (יְרִיחוֹ).', ''],
  H3866: ['Ludim. ', 'Ludim, '],
  H4023: ['Zechariah H12 (אַבְדָן)', 'Zechariah 12:11'],
  H4192: ['Psalm H48 (אֲבִירָם)', 'Psalm 48:14'],
  H4406: ['thing. ', 'thing, '],
  H5882: ['עַיִן and', 'from H5869 and'],
  H5791: ['crooked.', 'crooked'],
  H6005: ['from H5973 (עִם) and with', 'from H5973 and H410 with'],
  H7504: [' raphah, Raphah', ''],
};

/** Hebrew words with a wrong vowel, and their transliteration. How they are spoken tells the right one. */
export const SPELLINGS: Record<string, [lemma: string, translit: string]> = {
  H397: ['אָכִישׁ', 'ʼÂkîysh'],
  H687: ['אֵצֶר', 'ʼÊtser'],
  H895: ['בָּבֶל', 'Bâbel'],
  H1083: ['בִּלְגָּה', 'Bilgâh'],
  H1705: ['דָּבְרַת', 'Dâbrath'],
  H1987: ['הֵלֶם', 'Hêlem'],
  H2617: ['חֶסֶד', 'cheçed'],
  H2742: ['חָרוּץ', 'chârûwts'],
  H3106: ['יוּבָל', 'Yûwbâl'],
  H3276: ['יָעַל', 'yâʻal'],
  H3331: ['יָצַע', 'yâtsaʻ'],
  H3451: ['יְשִׁימָה', 'yᵉshîymâh'],
  H3707: ['כָּעַס', 'kâʻaç'],
  H4034: ['מְגוֹרָה', 'mᵉgôwrâh'],
  H4306: ['מָטָר', 'mâṭâr'],
  H4338: ['מֵישָׁע', 'Mêyshâʻ'],
  H4890: ['מִשְׂחָק', 'mischâq'],
  H5689: ['עָגַב', 'ʻâgab'],
  H5736: ['עָדַף', 'ʻâdaph'],
  H5737: ['עָדַר', 'ʻâdar'],
  H7681: ['שָׁגֵא', 'Shâgêʼ'],
  H8100: ['שִׁמְעָת', 'Shimʻâth'],
  H8216: ['שֵׁפֶל', 'shêphel'],
  H8441: ['תּוֹעֵבָה', 'tôwʻêbâh'],
};

/** Cited numbers that name another word than the one meant. */
const WRONG_NUMBERS: Record<string, [cited: string, meant: string]> = {
  G25: ['G5689', 'H5689'],
  G40: ['G2282', 'H2282'],
  G137: ['G5869', 'H5869'],
  G250: ['G174', 'H174'],
  G592: ['G223', 'G1223'],
  G971: ['G979', 'G970'],
  G1510: ['G1527', 'G1526'],
  G2552: ['G2256', 'G2556'],
  G3156: ['G3164', 'G3161'],
  G3304: ['G3203', 'G3303'],
  G3305: ['G3203', 'G3303'],
  G3532: ['G2994', 'G2992'],
  G4460: ['G7343', 'H7343'],
  G5043: ['G5098', 'G5088'],
  H585: ['H585', 'H584'],
  H889: ['H877', 'H887'],
  H1256: ['H8050', 'H3050'],
  H1992: ['H1981', 'H1931'],
  H2421: ['H2421', 'H2424'],
  H2673: ['H2086', 'H2686'],
  H2687: ['H2687', 'H2686'],
  H3628: ['H3627', 'H3607'],
  H3916: ['H3815', 'H3915'],
  H4559: ['H4437', 'H4557'],
  H5963: ['H1960', 'H1690'],
  H6634: ['H6623', 'H6633'],
};

/** Roots whose number is missing where the dictionary says "identical with through the idea of …". */
const MISSING_NUMBERS: Record<string, string> = {
  H5782: 'H5783',
  H6202: 'H6201',
  H6586: 'H6585',
  H6694: 'H6693',
  H6750: 'H6749',
  H6751: 'H6749',
  H6973: 'H6972',
  H6974: 'H6972',
  H6999: 'H7000',
  H7583: 'H7582',
  H7789: 'H7788',
  H8034: 'H7760',
  H8567: 'H8566',
};

/** What a proofreader of the Hebrew dictionary wrote behind a word: "lemma צִיוּן missing dagesh, corrected to צִיּוּן". */
const PROOFREADERS_NOTE =
  /(?:lemma|xlit) [^;()]*?corrected to (?:[\u0590-\u05ff]+(?: [\u0590-\u05ff]+)?|[^\s;().]+?(?=xlit|[\s;().]|$))/g;

/** An entry's text as its author meant it. A number that takes another's place loses the word behind it. */
export function corrected(id: string, text: string): string {
  const [wrong, right] = SLIPS[id] ?? ['', ''];
  const [cited, meant = ''] = WRONG_NUMBERS[id] ?? [];
  const missing = MISSING_NUMBERS[id];
  let mended = text.replace(wrong, right).replace(PROOFREADERS_NOTE, '');
  if (cited) mended = mended.replace(new RegExp(`${cited.replace(/^./, '$&0*')}\\b(?: \\([^)]*\\))?`), meant);
  if (missing) mended = mended.replace(/(identical with|rather from) (?=through)/, `$1 ${missing} `);
  // A verse's number in the Hebrew Bible: "Psalm 4:6 (7)".
  return wellSpelt(mended.replace(/(\d+:\d+) \(H(\d+) \([^)]*\)\)/g, '$1 ($2)'));
}

/** The first words of the definitions that the dictionary has put into the derivation, in whole or in part. */
export const DEFINITION_BEGINS: Record<string, string> = {
  G302: 'denoting a supposition',
  G687: 'denoting an interrogation',
  G814: 'irregularly',
  G976: 'properly, the inner bark',
  G1065: 'a primary particle',
  G1122: 'a writer',
  G1473: 'I (only',
  G1537: 'from, out',
  G1682: 'my God',
  G2048: 'lonesome',
  G2063: 'red, i.e.',
  G2073: 'the eve (',
  G2289: 'to kill',
  G2316: 'a deity',
  G2366: 'a storm',
  G2537: 'new (',
  G2570: 'properly, beautiful',
  G2983: 'to take (',
  G3718: 'to make a straight cut',
  G3741: 'properly, right',
  G5184: 'Tyrus',
};

/** Slips in a Greek entry's markup or a Hebrew entry's renderings: what stands there, and what should. */
const SLIPS: Record<string, [wrong: string, right: string]> = {
  G25: ['G5689', 'H5689'],
  G137: ['G5869', 'H5869'],
  G259: [', be taken. </strongs_def>', '</strongs_def><kjv_def>--be taken.</kjv_def>'],
  G1511: [
    'was.</kjv_def> come, is, X lust after, X please well, there is, to be, was.',
    'come, is, X lust after, X please well, there is, to be, was.</kjv_def>',
  ],
  G2866: ['of 2865', 'of G2865'],
  G3304: ['G3203', 'G3303'],
  G3305: ['G3203', 'G3303'],
  G3372: [' length. </strongs_def>', '</strongs_def><kjv_def>--length.</kjv_def>'],
  G3642: ['G6590', 'G5590'],
  G3741: ['</kjv_def> 342', '</kjv_def>'],
  G4324: ['i.</kjv_def>e. threaten further.', 'threaten further.</kjv_def>'],
  G4460: ['G7343', 'H7343'],
  G5333: ['as 5332', 'as G5332'],
  G5463: ['hall', 'hail'],
  H1367: ['landmark. ', 'landmark, '],
  H3394: [' Yrechow. See H3405 (יְרִיחוֹ).', ''],
  H3866: ['Ludim. ', 'Ludim, '],
  H4406: ['thing. ', 'thing, '],
  H5791: ['crooked.', 'crooked'],
  H7504: [' raphah, Raphah', ''],
};

export function withoutSlips(id: string, text: string): string {
  const slip = SLIPS[id];
  return slip ? text.replace(...slip) : text;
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

/**
 * The small words whose numbers the text bears in few of their places, since the English mostly has no word for them
 * alone: "כֹּל" stands in more than five thousand, and is marked in twenty-four.
 */
const PARTLY_MARKED = new Set(
  `H176 H194 H227 H335 H346 H349 H369 H389 H408 H413 H428 H518 H575 H587 H589 H595 H607 H637 H834 H853 H854 H859 H905
  H996 H1077 H1097 H1115 H1157 H1571 H1768 H1931 H1932 H1961 H1992 H2005 H2008 H2009 H2063 H2088 H2962 H3282 H3541
  H3588 H3602 H3605 H3644 H3651 H3808 H4069 H4100 H4310 H4480 H4616 H4970 H4994 H5048 H5668 H5704 H5750 H5921 H5973
  H5978 H6258 H6311 H6435 H7535 H8033 H8478 G302 G1065 G3303 G3385 G3588`.split(/\s+/),
);

/** "Ten", as it stands in "fifteen". */
const TEEN = 'H6240';

/** What a count of a word's occurrences leaves unsaid: the text bears one number for each English word. */
export function remarkOnCount(id: string | null): string {
  if (!id) return '';
  if (id === TEEN) return 'This word is mostly a part of others, such as “fifteen”, and not counted there.';
  return PARTLY_MARKED.has(id)
    ? 'The text marks this small word only here and there: the original has it far more often.'
    : 'Where one English word renders two of the original, the text marks only one of them.';
}

/** The tool over which the overlay lies. */
export interface PageContext {
  tool: 'sermon' | 'atlas' | 'strongs' | 'wordstudy' | 'explorer' | 'bible' | 'other';
  subtitle: string;
  /** Where the Builder Tray says that a verse came from. */
  source: string;
}

/**
 * The first matching pattern wins. The slashes on both sides belong to the match: "/read/" is
 * found, "/readings/" is not. The source stands before the subtitle here, unlike in PageContext.
 */
const CONTEXTS: [path: RegExp, tool: PageContext['tool'], source: string, subtitle: string][] = [
  [/\/(?:sermon|builder)\//, 'sermon', 'Builder', 'On Builder — send verses right into the Builder Tray'],
  [/\/atlas\//, 'atlas', 'Atlas', 'On Rozedoroz Aduzi — pull cross-references and topics'],
  [/\/strongs\//, 'strongs', "Strong's", "On Strong's — jump to any topic or verse"],
  [/\/wordstudy\//, 'wordstudy', 'Word Study', 'On Word Study — grab verses and drop them into the Builder'],
  [/\/explorer\//, 'explorer', 'Explorer', 'On Explorer — same tools available as an overlay'],
  [/\/read\//, 'bible', 'Study Bible', 'On Study Bible — open verses in the reader without leaving the page'],
];

export function pageContext(): PageContext {
  // Without a match the empty array leaves all three undefined, so the defaults apply:
  // "/progress/" gives the tool "other" with the source "Explorer".
  const [, tool = 'other', source = 'Explorer', subtitle = 'Pull in verses without leaving this tool'] =
    CONTEXTS.find(([path]) => path.test(location.pathname)) ?? [];
  return { tool, source, subtitle };
}

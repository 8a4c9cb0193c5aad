/** What the guide calls a page, by the beginning of its path. The first that fits counts. */
const PAGE_MAP = [
  ['/read/', 'Reader'],
  ['/explorer/', 'Explorer'],
  ['/strongs/', "Strong's Concordance"],
  ['/notebook/', 'Study Notebook'],
  ['/atlas/', 'Atlas'],
  ['/builder/', 'Builder'],
  ['/journey/', 'My Journey'],
  ['/my-library/', 'My Library'],
  ['/apologetics/', 'Apologetics Trainer'],
  ['/home/', 'Home'],
  ['/about/', 'About'],
  ['/split/', 'Split-View'],
  ['/timeline/', 'Timeline'],
  ['/wordstudy/', 'Word Study'],
  ['/deep-research/', 'Deep Research'],
  ['/friends/', 'Friends'],
  ['/sermon/', 'Sermon Archive'],
] as const;

type PageName = (typeof PAGE_MAP)[number][1];

/** What the guide has to say about a page when its drawer opens. */
const PAGE_WELCOME: Partial<Record<PageName, string>> = {
  Reader:
    "You're in the Reader — tap any Strong's number next to a word to jump straight to that word's Hebrew or Greek entry.",
  Explorer:
    'You\'re in the Explorer — you can ask plain questions like "what does the Bible say about baptism" and get verse-grounded answers.',
  "Strong's Concordance":
    "You're in Strong's Concordance — try the Doctrine Trace Overlay, or the Morphological Search to find a word across the whole KJV by its grammar.",
  'Study Notebook':
    "You're in the Notebook — your notes sync to the cloud so they're on every device you sign in to. You can tag, organize, and export your observations.",
  Atlas:
    "You're in the Biblical Atlas — click any place marker to see all the verse references for that location. Great for tracing Paul's journeys or the geography of the Gospels.",
  Builder:
    "You're in the Sermon & Study Builder — you can pull verses directly from the Reader, organize them into sections, and export your finished outline to PDF or DOCX.",
  'My Journey':
    "You're in Study Journey — your reading plans, notes, and verse history all sync here across devices.",
  'My Library':
    "You're in My Library — highlights and bookmarks you save in the Reader show up here automatically, organized and synced.",
  'Apologetics Trainer': "You're in the Apologetics Trainer.",
  'Split-View':
    "You're in Split-View — two study panes share one assistant button on the right. Click or tab into a pane to focus it; linked verses keep both panes in step when sync is on. Anything I open for you (Reader references, Strong's entries, Explorer searches) opens in the focused pane instead of leaving split view.",
};
const ELSEWHERE = 'I can help you navigate the site, find tools, and get the most out of your Bible study.';

export function pageNameOf(path: string): PageName | 'Quorvel' {
  return PAGE_MAP.find(([prefix]) => path.startsWith(prefix))?.[1] ?? 'Quorvel';
}

export function welcomeTo(page: ReturnType<typeof pageNameOf>): string {
  const about = (page !== 'Quorvel' && PAGE_WELCOME[page]) || ELSEWHERE;
  return `Hi! I'm Tovalin, your Quorvel guide. ${about} What can I help you with?`;
}

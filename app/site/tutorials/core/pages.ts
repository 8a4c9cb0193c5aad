interface ToolPage {
  /** The name by which tutorials call the page. */
  page: string;
  /** The tutorial of the tool that the page belongs to. */
  track?: string;
}

/** By the first part of the address. */
const PAGES: Record<string, ToolPage> = {
  strongs: { page: 'strongs', track: 'strongs' },
  wordstudy: { page: 'wordstudy', track: 'wordstudy' },
  atlas: { page: 'atlas', track: 'atlas' },
  builder: { page: 'builder', track: 'builder' },
  read: { page: 'reader', track: 'reader' },
  explorer: { page: 'explorer', track: 'explorer' },
  notebook: { page: 'notebook', track: 'notebook' },
  'my-library': { page: 'library', track: 'my-library' },
  timeline: { page: 'timeline', track: 'timeline' },
  split: { page: 'split', track: 'split' },
  'deep-research': { page: 'explorer', track: 'explorer' },
  journey: { page: 'journey', track: 'journey' },
  progress: { page: 'progress', track: 'progress' },
  apologetics: { page: 'apologetics', track: 'apologetics' },
  sermon: { page: 'sermon', track: 'sermon' },
  'how-to-use': { page: 'how-to-use' },
};

export function toolPage(path: string): ToolPage {
  const folder = path.split('/')[1] ?? '';
  const found = (Object.hasOwn(PAGES, folder) && PAGES[folder]) || { page: 'home' };
  // A page about the tool offers its tutorial, which runs in the tool itself.
  return path.endsWith('/landing.html') ? { ...found, page: 'landing' } : found;
}

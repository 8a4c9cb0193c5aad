import { toolAt, toolOf } from '../../shared/tools/core/tools';

interface ToolPage {
  /** The name by which tutorials call the page. */
  page: string;
  /** The tutorial of the tool that the page belongs to. */
  track?: string;
}

export function toolPage(path: string): ToolPage {
  const tutorial = toolOf(toolAt(path) ?? '')?.tutorial;
  const found = tutorial ?? { page: path.startsWith('/how-to-use/') ? 'how-to-use' : 'home' };
  // A page about the tool offers its tutorial, which runs in the tool itself.
  return path.endsWith('/landing.html') ? { ...found, page: 'landing' } : found;
}

import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** What a build says of itself, in the file `about.json` beside the host script. */
export interface About {
  name: string;
  version: string;
  /** A release that can update itself, not a build from a source checkout. */
  packaged: boolean;
  /** Changes whenever any file of the site does. */
  build: string;
}

export function readAbout(folder: string): About {
  return JSON.parse(readFileSync(join(folder, 'about.json'), 'utf8')) as About;
}

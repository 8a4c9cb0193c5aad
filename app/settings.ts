import { homedir } from 'node:os';
import { join } from 'node:path';

const env = process.env;

/**
 * Origin of the product website, which holds the study data that doesn't ship with the application. Fixed when that
 * is built.
 */
export const WEBSITE_URL = process.env.QUORVEL_WEBSITE ?? 'https://quorvel.example';

/** Whether a website has been named. Nobody can have an address that ends like the one above. */
export const isNamed = (website: string): boolean => !new URL(website).hostname.endsWith('.example');

/**
 * Port of the local server, the same at every start: the pages' stored data belongs to the origin, port
 * included. Below 32768, where operating systems hand out no ports of their own accord.
 */
export const PORT = Number(env.QUORVEL_PORT ?? 31102);

/** The per-user folder of the application: cached study data and what the pages store. */
export const USER_DATA = env.QUORVEL_DATA ?? join(appDataFolder(), 'Quorvel');

/** The browser that draws the window; found by itself when empty. */
export const BROWSER = env.QUORVEL_BROWSER ?? '';

/** The command that opens outside addresses and e-mail links; the system's own when empty. */
export const OPEN_COMMAND = env.QUORVEL_OPEN ?? '';

/** Where the releases lie, each platform's beside the file that names its latest. Fixed when the application is built. */
export const UPDATES_URL = process.env.QUORVEL_UPDATES ?? `${WEBSITE_URL}/desktop`;

/** The file of the private key that signs releases; without one, the first release makes it. */
export const SIGNING_KEY = env.QUORVEL_SIGNING_KEY ?? '';

/** Port of the hosted service that this machine runs for itself, fixed because the pages are built with it. */
export const BACKEND_PORT = Number(env.QUORVEL_BACKEND_PORT ?? 31103);

/** The hosted service that keeps accounts and their data: this machine's own unless another one is named. */
export const SUPABASE_URL = env.QUORVEL_SUPABASE_URL ?? `http://127.0.0.1:${BACKEND_PORT}`;

/**
 * What pages have to know of the service that this machine runs for itself, as JSON. A start from the sources sets it, since
 * another start on other ports may have built the pages.
 */
export const OWN_SERVICE = env.QUORVEL_OWN_SERVICE ?? '';

/** The public client key of a service named above; this machine's own makes its key itself. */
export const SUPABASE_ANON_KEY = env.QUORVEL_SUPABASE_ANON_KEY ?? '';

/** The hosted service's client library: it ships with the site unless an address says where else to load it. */
export const SUPABASE_LIBRARY = env.QUORVEL_SUPABASE_LIBRARY ?? '/shared/hosted-client.js';

/** The hash that a library from elsewhere must have, "sha384-…": whatever stood there would run with every right. */
export const SUPABASE_LIBRARY_HASH = env.QUORVEL_SUPABASE_LIBRARY_HASH ?? '';

/** The one address whose user is an administrator whatever the service says, in lower case. */
export const MASTER_ADMIN_EMAIL = (env.QUORVEL_ADMIN_EMAIL ?? '').toLowerCase();

/** The public services whose tiles lie over the maps' own ground. {s} stands for a rotating subdomain. */
export const TILES_TERRAIN = env.QUORVEL_TILES_TERRAIN ?? 'https://server.arcgisonline.com';
export const TILES_PARCHMENT = env.QUORVEL_TILES_PARCHMENT ?? 'https://{s}.basemaps.cartocdn.com';
export const TILES_SATELLITE = env.QUORVEL_TILES_SATELLITE ?? 'https://server.arcgisonline.com';
export const TILES_STREETS = env.QUORVEL_TILES_STREETS ?? 'https://tile.openstreetmap.org';

/** The public collection in which the pictures of a historical answer are looked up. */
export const MEDIA_COMMONS_URL = env.QUORVEL_MEDIA_COMMONS ?? 'https://commons.wikimedia.org';

/** Tells the heights along a line that was measured on the atlas. */
export const ELEVATION_SERVICE = env.QUORVEL_ELEVATION ?? 'https://api.open-meteo.com';

export const CACHE_DIR_NAME = 'site-cache';
export const MAX_CACHE_BYTES = 15 * 1024 * 1024;
/** An answer that doesn't say how long it is may be longer than that, but counts as endless beyond this. */
export const MAX_DOWNLOAD_BYTES = 64 * 1024 * 1024;
/** How long the website may say nothing, in milliseconds. Meanwhile it holds one of the window's six connections. */
export const MAX_WEBSITE_SILENCE = 10_000;
export const EXCLUDED_NOTE = 'Gatherwell and Kelderwick are not included in this edition.';

function appDataFolder(): string {
  if (process.platform === 'darwin') return join(homedir(), 'Library', 'Application Support');
  if (process.platform === 'win32') return env.APPDATA ?? join(homedir(), 'AppData', 'Roaming');
  return env.XDG_CONFIG_HOME ?? join(homedir(), '.config');
}

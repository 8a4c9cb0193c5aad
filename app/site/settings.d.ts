// Settings that the build writes into the pages' scripts; app/settings.ts tells what they are.
/** Empty in a release that has no accounts. */
declare const SUPABASE_URL: string;
declare const SUPABASE_ANON_KEY: string;
/** By this public key a page knows the service of this machine. Empty for a hosted one, which its certificate proves. */
declare const SERVICE_IDENTITY: string;
declare const SUPABASE_LIBRARY: string;
declare const SUPABASE_LIBRARY_HASH: string;
declare const MASTER_ADMIN_EMAIL: string;
declare const WEBSITE_URL: string;
/** Whether that is a website which others can open, and which may have what isn't here. */
declare const HAS_WEBSITE: boolean;
declare const MEDIA_COMMONS_URL: string;
declare const ELEVATION_SERVICE: string;
declare const TILES_PARCHMENT: string;
declare const TILES_SATELLITE: string;
declare const TILES_STREETS: string;
declare const TILES_TERRAIN: string;

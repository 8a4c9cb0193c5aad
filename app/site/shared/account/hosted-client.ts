import type { HostedClientLibrary } from '../hosted-client';

/** Loads the hosted service's client library, once for the page. */
export function loadHostedClient(): Promise<HostedClientLibrary> {
  return new Promise((resolve, reject) => {
    const finish = () => {
      if (window.supabase) resolve(window.supabase);
      else reject(new Error('Failed to load Supabase SDK'));
    };
    if (window.supabase) return finish();
    const script = document.querySelector<HTMLScriptElement>('script[data-zan-supabase-sdk]') ?? addScript();
    script.addEventListener('load', finish);
    script.addEventListener('error', finish);
  });
}

function addScript(): HTMLScriptElement {
  const script = document.createElement('script');
  script.src = SUPABASE_LIBRARY;
  if (SUPABASE_LIBRARY_HASH)
    Object.assign(script, { integrity: SUPABASE_LIBRARY_HASH, crossOrigin: 'anonymous' });
  script.dataset.zanSupabaseSdk = '1';
  document.head.append(script);
  return script;
}

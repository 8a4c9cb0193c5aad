import { addStyle, html, isFramed, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { fetchProven } from '../service/proof';
import css from './maintenance.css';

const BANNER_ID = 'qvMaintenanceBanner';
const BANNER_HEIGHT = 44;

/** Tells everybody while the service is in maintenance. Asked once for each page; for a pane, the page around it asks. */
export async function checkMaintenanceMode(): Promise<void> {
  if (isFramed() || location.pathname.includes('/admin')) return;
  try {
    // Without the service's client, which most people's pages don't load.
    const address = `${SUPABASE_URL}/rest/v1/qv_site_settings?select=value&key=eq.maintenance_mode`;
    const answer = await fetchProven(address, { headers: { apikey: SUPABASE_ANON_KEY } });
    const [setting] = await answer.json();
    if (setting?.value === 'true') showMaintenanceBanner();
  } catch {
    // Without an answer there is nothing to tell.
  }
}

function showMaintenanceBanner(): void {
  if (document.getElementById(BANNER_ID)) return;
  addStyle('qv-maintenance-style', css);
  const banner = document.createElement('div');
  banner.id = BANNER_ID;
  banner.role = 'status';
  const text = '🔧 Quorvel is currently undergoing maintenance. Some features may be unavailable.';
  render(html`<span>${phrase(text)}</span>`, banner);
  document.body.prepend(banner);
  const padding = Number.parseFloat(document.body.style.paddingTop) || 0;
  document.body.style.paddingTop = `${padding + BANNER_HEIGHT}px`;
}

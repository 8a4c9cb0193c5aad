import { safeLink } from '../../../lib/links/safe-link';
import { addStyle, render } from '../../../lib/page/page';
import { redraw } from '../../../lib/ui/overlays/layers';
import css from '../../../lib/ui/overlays/notifications.css';
import { createPopover } from '../../../lib/ui/overlays/popover';
import type { Account } from '../auth';
import { fetchOnLeaving } from '../service/proof';
import { restHeaders } from '../service/service';
import { type BellActions, type BellState, bellView, dropdownView, type Notice } from './bell-view';
import { asNamedHere } from './gifts';

declare global {
  interface Window {
    /** Set by a page that wants no bell. */
    __ZanSuppressNotif?: boolean;
  }
}

const COUNT_EVERY_MS = 60_000;
const MAX_LISTED = 20;

export interface Bell {
  element: HTMLElement;
  dropdown: HTMLElement;
  /** Shows and counts while a user is published; does neither before the element is on the page. */
  followUser(): void;
}

/** The bell beside the account's button: how many of the user's notifications are unread, and the newest of them. */
export function createBell(account: Account, askToSignIn: () => void): Bell {
  const element = Object.assign(document.createElement('div'), {
    id: 'qvNotif',
    className: 'qv-notif',
    hidden: true,
  });
  const dropdown = createPopover({
    id: 'qvNotifDd',
    className: 'qv-notif-dd hub-notif-menu',
    label: 'Notifications',
    align: 'end',
    margin: 12,
  });
  const state: BellState = { unread: 0, list: 'loading', isClearing: false };
  let userId: string | undefined;
  let notifTimer: ReturnType<typeof setInterval> | undefined;
  /** Counts the openings and sign-outs: an answer that one of them has overtaken shows nothing. */
  let turn = 0;

  const notifications = () => account.client?.from('jx_notifications');
  const showList = (list: Notice[]) => show({ list, unread: list.length });

  function show(changes: Partial<BellState>): void {
    Object.assign(state, changes);
    render(bellView(state, actions), element);
    redraw(dropdownView(state, actions), dropdown.element);
    dropdown.place();
  }

  async function refreshCount(): Promise<void> {
    const asked = turn;
    const answer = await notifications()?.select('id', { count: 'exact', head: true }).is('read_at', null);
    if (asked === turn && answer && !answer.error) show({ unread: answer.count ?? 0 });
  }

  async function open(button: Element): Promise<void> {
    const asked = ++turn;
    show({ list: 'loading' });
    dropdown.open(button);
    const answer = await notifications()
      ?.select('*')
      .is('read_at', null)
      .order('created_at', { ascending: false })
      .limit(MAX_LISTED);
    if (asked !== turn) return;
    const list: Notice[] | null | undefined = answer?.data;
    if (!list) return show({ list: 'failed' });
    showList(list);
    const named = await asNamedHere(list).catch(() => list);
    // Meanwhile one of them may have been read.
    if (state.list === list) showList(named);
  }

  window.addEventListener('qv:notices-read', () => userId && void refreshCount());

  const actions: BellActions = {
    press(event) {
      event.stopPropagation();
      if (!account.session) askToSignIn();
      else if (dropdown.isOpen()) dropdown.close();
      else void open(event.currentTarget as Element);
    },
    follow(notice, event) {
      // Pages read their fragment, and would take an empty one for a wish.
      if (!safeLink(notice.link)) event.preventDefault();
      markRead(account, notice.id);
      dropdown.close();
      // Not before the link has been followed, or it would be the next notice's by then.
      setTimeout(() => Array.isArray(state.list) && showList(state.list.filter((other) => other !== notice)));
    },
    async clearAll() {
      show({ isClearing: true });
      await account.client?.rpc('jx_mark_all_notifications_read');
      show({ isClearing: false, list: [], unread: 0 });
    },
  };

  return {
    element,
    dropdown: dropdown.element,
    followUser() {
      if (!element.isConnected) return;
      addStyle('hub-notif-style', css);
      const last = userId;
      userId = window.__ZanSuppressNotif ? undefined : account.session?.user.id;
      if (userId && userId === last) return;
      turn += 1;
      element.hidden = !userId;
      clearInterval(notifTimer);
      dropdown.close();
      show({ unread: 0, list: 'loading' });
      if (!userId) return;
      void refreshCount();
      notifTimer = setInterval(refreshCount, COUNT_EVERY_MS);
    },
  };
}

/** Asks without the client: the notice's link is about to end the page, and the request has to outlive it. */
function markRead({ session }: Account, id: string): void {
  fetchOnLeaving(`${SUPABASE_URL}/rest/v1/jx_notifications?id=eq.${encodeURIComponent(id)}`, {
    method: 'PATCH',
    headers: restHeaders(session?.access_token),
    body: JSON.stringify({ read_at: new Date().toISOString() }),
  }).catch(() => {});
}

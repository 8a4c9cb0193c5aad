import { AsyncDirective, directive } from 'lit-html/async-directive.js';
import { until } from 'lit-html/directives/until.js';
import { after, waitAtMost } from '../basics/timing';
import { html, nothing } from '../page/page';
import { phrase } from '../page/translate';
import { allArrived, isAnyAwaited, presentStores } from '../store/arrival';
import type { SyncedStore } from '../store/synced-store';
import { emptyState, loadingState } from './states';

/** Most work is here sooner, and nobody needs to read of it. */
const PATIENCE_MS = 400;
/** What lies on the device itself is read sooner, also where that is busy with a page that opens. */
const READING_MS = 2000;

/**
 * What speaks of all the user's work: it is shown when that is there, and until then something else in its place. Drawn
 * again it keeps what it shows, or a sheet that is copied in this moment would lack it.
 */
export const onceWhole = directive(
  class extends AsyncDirective {
    shown: unknown;
    /** Whose work had arrived when it was first shown. What the page opens later, for other tools, holds up no news of theirs. */
    stores?: ReturnType<typeof presentStores>;
    /** The latest: what was drawn before may have waited longer, and know of less. */
    view?: () => unknown;

    render(view: () => unknown, meanwhile: unknown = '…') {
      this.view = view;
      // Somebody has signed in since: what was all until then is only a guest's.
      if (isAnyAwaited(this.stores)) this.shown = this.stores = undefined;
      const stores = this.stores ?? presentStores();
      void allArrived(stores).then(() => {
        this.stores = stores;
        this.shown = this.view?.();
        if (this.isConnected) this.setValue(this.shown);
      });
      return this.shown ?? meanwhile;
    }
  },
);

const FETCHING = 'Fetching your work …';
const OUT_OF_REACH = 'Your account can’t be reached. Your work comes as soon as it can.';

/**
 * What stands where a list of the user's own work is empty. While some of that is still on its way, or out of reach, it says
 * so: only then is it certain that there is nothing.
 */
export function noneYet(...given: Parameters<typeof emptyState>) {
  const [text, options = {}] = given;
  const { className, compact } = options;
  return until(
    allArrived().then((isAll) =>
      isAll ? emptyState(text, options) : emptyState(OUT_OF_REACH, { ...options, title: undefined }),
    ),
    after(PATIENCE_MS).then(() => loadingState(FETCHING, { className, compact })),
    nothing,
  );
}

/**
 * What stands where the store of this key has nothing of a thing, such as "Add note". While older records are on their way, there may
 * be one after all, and `meanwhile` stands there. Without that it is news of them, also where they are out of reach. Drawn
 * again it keeps what it shows.
 */
export const noneHereYet = directive(
  class extends AsyncDirective {
    news = '';
    none: unknown;
    meanwhile: unknown;
    isWaiting = false;
    unfollow?: () => void;

    render(key: string, none: unknown = nothing, meanwhile?: unknown) {
      Object.assign(this, { none, meanwhile });
      this.unfollow?.();
      // Whoever is found to be signed in only now may have something in their account.
      const lookAgain = () => {
        if (!this.isConnected) return;
        this.look(key);
        this.setValue(this.view());
      };
      this.unfollow = window.CloudAccount?.onAuthChange(lookAgain);
      void window.CloudAccount?.ready.then(lookAgain);
      this.look(key);
      return this.view();
    }

    override disconnected(): void {
      this.unfollow?.();
    }

    look(key: string): void {
      const store = window.__qvStores?.get(key);
      if (store?.isComing()) void this.waitFor(store);
      else if (!this.isWaiting) this.news = '';
    }

    async waitFor(store: Pick<SyncedStore<unknown>, 'whole' | 'isAwaited'>): Promise<void> {
      if (this.isWaiting) return;
      this.isWaiting = true;
      const wasAwaited = store.isAwaited();
      const arrived = store.whole();
      const isLate = async (ms: number) => (await waitAtMost(ms, arrived)) === undefined;
      if ((await isLate(PATIENCE_MS)) && (store.isAwaited() || (await isLate(READING_MS))))
        this.tell(FETCHING);
      const isAll = await arrived;
      this.isWaiting = false;
      // All that lay on the device is there, and meanwhile somebody was found to be signed in.
      if (isAll && !wasAwaited && store.isAwaited()) return this.waitFor(store);
      this.tell(isAll ? '' : OUT_OF_REACH);
    }

    tell(news: string): void {
      this.news = news;
      if (this.isConnected) this.setValue(this.view());
    }

    view() {
      const { news, meanwhile } = this;
      if (news && meanwhile === undefined) return html`<small class="hub-hint">${phrase(news)}</small>`;
      return this.isWaiting && news !== OUT_OF_REACH ? meanwhile : this.none;
    }
  },
);

import { AsyncDirective, directive } from 'lit-html/async-directive.js';
import { until } from 'lit-html/directives/until.js';
import { after, waitAtMost } from '../basics/timing';
import { html, nothing } from '../page/page';
import { phrase } from '../page/translate';
import { allArrived } from '../store/arrival';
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
    /** The latest: what was drawn before may have waited longer, and know of less. */
    view?: () => unknown;

    render(view: () => unknown, meanwhile: unknown = '…') {
      this.view = view;
      void allArrived().then(() => {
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
 * What stands beside "Add note" where the store of this key has none. While older ones are on their way, or out of reach, it says
 * so: there may be one after all. Drawn again it keeps what it shows.
 */
export const noneHereYet = directive(
  class extends AsyncDirective {
    text = '';
    otherwise: unknown;
    isWaiting = false;

    render(key: string, otherwise: unknown = nothing) {
      this.otherwise = otherwise;
      const store = window.__qvStores?.get(key);
      if (store?.isComing()) void this.waitFor(store);
      else if (!this.isWaiting) this.text = '';
      return this.view();
    }

    async waitFor(store: Pick<SyncedStore<unknown>, 'whole' | 'isAwaited'>): Promise<void> {
      if (this.isWaiting) return;
      this.isWaiting = true;
      const arrived = store.whole();
      const isLate = async (ms: number) => (await waitAtMost(ms, arrived)) === undefined;
      if ((await isLate(PATIENCE_MS)) && (store.isAwaited() || (await isLate(READING_MS))))
        this.say(FETCHING);
      const isAll = await arrived;
      this.isWaiting = false;
      this.say(isAll ? '' : OUT_OF_REACH);
    }

    say(text: string): void {
      this.text = text;
      if (this.isConnected) this.setValue(this.view());
    }

    view() {
      return this.text ? html`<small class="hub-hint">${phrase(this.text)}</small>` : this.otherwise;
    }
  },
);

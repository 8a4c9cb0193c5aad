import { AsyncDirective, directive } from 'lit-html/async-directive.js';
import { until } from 'lit-html/directives/until.js';
import { after } from '../basics/timing';
import { nothing } from '../page/page';
import { allArrived } from '../store/arrival';
import { emptyState, loadingState } from './states';

/** Most work is here sooner, and nobody needs to read of it. */
const PATIENCE_MS = 400;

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
    after(PATIENCE_MS).then(() => loadingState('Fetching your work …', { className, compact })),
    nothing,
  );
}

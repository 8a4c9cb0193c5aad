import { withoutParameters } from '../lib/links/parameters';
import { loadScript } from '../lib/page/load-script';
import { isFramed } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { showNotice } from '../lib/ui/overlays/notice';
import type { ProgressSummary, StartOptions, ZANTour } from '../shared/tour';
import { toolPage } from './core/pages';
import type { TutorialTrack, ZANTourTracks } from './core/tracks';
import { addLauncher } from './launcher/launcher';
import type { Picker } from './picker/picker';
import { changeProgress, forgetProgress, readProgress } from './progress';
import type { StepView } from './step/step';

const FIRST_TRACK = 'getting-started';
/** As long as the texts haven't come, which are loaded with the first tutorial. */
const TRACKS = HAS_WEBSITE ? 16 : 15;
/** A tutorial that was left comes back by itself for so long. */
const COMES_BACK_MS = 600_000;
const FINISHED_NOTICE_MS = 5200;

/** What is loaded when a tutorial is first asked for. */
interface Parts {
  data: ZANTourTracks;
  steps: StepView;
  picker: Picker;
}

export function createTour(): ZANTour {
  let parts: Parts | undefined;
  /** The tutorial on the screen. */
  let running: { id: string; track: TutorialTrack; index: number } | undefined;

  /** Nothing, when this page has no tutorials or they can't be loaded. The next call tries again. */
  async function load(): Promise<Parts | undefined> {
    if (isEmbedded()) return undefined;
    await Promise.all([
      window.ZANTourTracks ?? loadScript('/shared/tour-data.js'),
      window.ZANTourView ?? loadScript('/shared/tour-view.js'),
    ]);
    const { ZANTourTracks: data, ZANTourView: view } = window;
    if (!data || !view) return undefined;
    parts ??= {
      data,
      steps: view.createStepView({
        move: (by) => running && goTo(running.index + by),
        skip: () => stop(true),
        leaveBy,
      }),
      picker: view.createPicker({ start: (id) => void start(id), reset: resetProgress }),
    };
    return parts;
  }

  async function start(id = FIRST_TRACK, { step = 0, resume: goesOn = false }: StartOptions = {}) {
    const loaded = await load();
    if (!loaded) return;
    // From now on the device remembers the step, and Back leads to the page alone.
    forgetRequest();
    const track = trackOf(loaded, id);
    if (!track) return openPicker();
    loaded.picker.close();
    const { active } = readProgress();
    const wanted = goesOn && active?.track === id ? active.step : step;
    const index = wanted >= 0 && wanted < track.steps.length ? Math.trunc(wanted) : 0;
    show(id, track, index);
  }

  /** Shows a step, on its own page where that is another one. */
  function show(id: string, track: TutorialTrack, index: number): void {
    const { page = track.page, url = track.url ?? '/' } = track.steps[index] ?? {};
    remember(id, index);
    if (isElsewhere(page)) {
      location.assign(url);
    } else {
      running = { id, track, index };
      parts?.steps.show(track, index);
    }
  }

  function goTo(index: number): void {
    if (!running || index < 0) return;
    if (index < running.track.steps.length) show(running.id, running.track, index);
    else complete();
  }

  function complete(): void {
    const title = running?.track.title;
    finish();
    stop();
    showNotice(phrase`Tour complete: ${title}`, FINISHED_NOTICE_MS, {
      label: 'See all guides',
      href: '/how-to-use/',
    });
  }

  function finish(): void {
    if (!running) return;
    const { id, track } = running;
    changeProgress(({ completed, active }) => ({
      completed: { ...completed, [id]: { at: Date.now(), steps: track.steps.length } },
      active: active?.track === id ? null : active,
      lastTrack: id,
    }));
    window.dispatchEvent(new CustomEvent('zantour:complete', { detail: { track: id } }));
  }

  /** Whoever goes on to the next tutorial by the last step's link has finished this one. */
  function leaveBy(link: HTMLAnchorElement): void {
    const isLast = running?.index === (running?.track.steps.length ?? 0) - 1;
    if (isLast && link.search.includes('tour=')) finish();
  }

  async function resume(): Promise<void> {
    const loaded = await load();
    const { active } = readProgress();
    if (!loaded || !active || running) return;
    const track = trackOf(loaded, active.track);
    if (!track || Date.now() - active.at > COMES_BACK_MS) {
      changeProgress(() => ({ active: null }));
      // The window belongs to its user: elsewhere, a tutorial waits until they open its page again.
    } else if (!isElsewhere(track.steps[active.step]?.page ?? track.page)) {
      running = { id: active.track, track, index: active.step };
      goTo(active.step);
    }
  }

  function stop(userSkipped = false): void {
    const id = running?.id;
    // Another page may be in the midst of another one.
    if (userSkipped) changeProgress(({ active }) => ({ active: id && active?.track !== id ? active : null }));
    running = undefined;
    parts?.steps.close();
  }

  async function openPicker(): Promise<void> {
    const loaded = await load();
    forgetRequest();
    loaded?.picker.open(loaded.data, readProgress().completed);
  }

  function resetProgress(): void {
    forgetProgress();
    window.dispatchEvent(new Event('zantour:reset'));
  }

  function progress(): ProgressSummary {
    const { completed, active } = readProgress();
    const total = window.ZANTourTracks ? Object.keys(window.ZANTourTracks.tracks).length : TRACKS;
    return { completed, done: Object.keys(completed).length, total, active };
  }

  return {
    __engine: 2,
    start: (id, options) => void start(id, options),
    resume: () => void resume(),
    stop,
    openPicker: () => void openPicker(),
    isActive: () => running !== undefined,
    hasCompleted(id) {
      const { completed } = readProgress();
      return id ? Object.hasOwn(completed, id) : Object.keys(completed).length > 0;
    },
    progress,
    resetProgress,
  };
}

/** What a page does when it opens: it offers its tutorial, and starts or goes on with one. */
export function greet(tour: ZANTour): void {
  if (isEmbedded()) return;
  addLauncher(tour.openPicker);
  const query = new URLSearchParams(location.search);
  const wanted = query.get('tour');
  if (wanted === '1' || wanted === 'true') tour.openPicker();
  else if (wanted) tour.start(wanted, { step: Number.parseInt(query.get('step') ?? '', 10) || 0 });
  else if (readProgress().active) tour.resume();
}

/** In a pane of the split view the tools are small enough, and the window has a tutorial of its own. */
function isEmbedded(): boolean {
  return isFramed() || new URLSearchParams(location.search).get('embed') === 'split';
}

/** What the address asked for has been heard: opened anew, or by Back, the page doesn't start over. */
function forgetRequest(): void {
  const { pathname, search, hash } = location;
  const rest = withoutParameters(search, 'tour', 'step');
  if (rest !== search) history.replaceState(history.state, '', pathname + rest + hash);
}

function isElsewhere(page: string | undefined): boolean {
  return Boolean(page) && page !== toolPage(location.pathname).page;
}

function trackOf({ data }: Parts, id: string): TutorialTrack | undefined {
  return Object.hasOwn(data.tracks, id) ? data.tracks[id] : undefined;
}

function remember(track: string, step: number): void {
  changeProgress(() => ({ active: { track, step, at: Date.now() }, lastTrack: track }));
}

/*
 * Runs one quiz at a time in a panel over the map. A session travels through it as a value: start
 * builds it, ask puts a question, answer and move swap in a changed session, and next goes on or
 * books the result after the last question. Each of them ends in show, which stores the session
 * and draws it, so the panel can't fall behind the state. The session, the record, the waiting map
 * click and the print timer are shared by the inner functions, and end clears up when the panel
 * closes.
 */
import { redraw } from '../../../lib/ui/overlays/layers';
import { toast } from '../../../lib/ui/overlays/notice';
import { clearOfPanels, createMapPanel } from '../../core/map-panel';
import type { AtlasCore } from '../../core/page';
import type { PlaceIndexEntry } from '../../core/records';
import { pickPoints } from '../../core/study/picking';
import { isMarker, layerOfPlace, loadedSet, popupContentOf, setLabel } from '../../core/study/study-tool';
import { type QuizActions, quizPanelView, recordPanelView } from './panel-view';
import { type AtlasStudyQuestion, buildQuestions, type Material } from './questions';
import { type AtlasStudyResult, recordScore, resultOf, savedScore, scoreOf } from './results';
import { type Answer, newSession, nextQuestion, type Session, withAnswer, withStopMoved } from './session';

const MAX_RESULTS = 100;
/** After so long, printing counts as over where the browser never says so. */
const PRINTED_MS = 1500;

export function createQuiz() {
  const panel = createMapPanel(
    { id: 'atlasStudyPanel', className: 'atlas-panel-sheet', label: 'Atlas Study Mode', onClose: end },
    'bottom right',
  );
  /** Newest first, for as long as the page lives. */
  const results: AtlasStudyResult[] = [];
  // Undefined before the first start and after the panel has closed. A finished quiz stays here
  // while its summary shows, with index equal to the number of questions.
  let session: Session | undefined;
  let record = scoreOf('');
  // Ends the wait for a click on the map. It is kept after the call, so it may be called again for
  // a wait that is already over.
  let stopPicking: (() => void) | undefined;
  let printTimer: ReturnType<typeof setTimeout> | undefined;

  const actions: QuizActions = { answer, move, next, retry: start, print, close: panel.close };
  const find = (selector: string) => panel.element.querySelector<HTMLElement>(selector);

  // Each change first ends the waiting click, so that a late one can't answer another question.
  // With a verdict there is nothing left to hide, and the map gets its names and numbers back.
  function show(changed: Session): void {
    session = changed;
    stopPicking?.();
    hideAnswer(changed.verdict ? undefined : changed.questions[changed.index]?.kind);
    redraw(quizPanelView(session, record, actions), panel.element);
  }

  // Also the way to try again, so the new quiz is for the map set loaded now, not for the one just
  // finished. Without questions it returns before it touches the session, the record or the panel.
  function start(): void {
    const tool = loadedSet();
    const questions = window.AtlasCore ? buildQuestions(materialOf(window.AtlasCore, tool)) : [];
    if (questions.length === 0) {
      toast(window.AtlasCore ? 'Not enough places on this map for a study' : 'Atlas not ready');
      return;
    }
    record = scoreOf(tool);
    panel.open();
    document.body.classList.add('atlas-study-open');
    ask(newSession(tool, setLabel(tool), questions));
  }

  // Takes the summary too: past the last question there is no kind to compare, and the function
  // returns before it moves the map.
  function ask(asking: Session): void {
    show(asking);
    find('.atlas-panel-body')?.scrollTo(0, 0);
    panel.element.focus();
    const map = window._atlasMap;
    // The popup that the last answer has opened might give this one away.
    map?.closePopup();
    if (!map || asking.questions[asking.index]?.kind !== 'locate') return;
    // The places of the whole quiz are framed, not the one asked for, as the view would otherwise
    // point to the answer. For the same reason a single spot leaves the map where it is.
    const spots = asking.questions.flatMap((question) => ('place' in question ? [question.place.c] : []));
    if (spots.length >= 2) map.fitBounds(spots, { ...clearOfPanels(40), maxZoom: 9, animate: false });
    stopPicking = pickPoints(map, (spot) => answer({ spot }));
  }

  // The question is read before show replaces the session. A second answer changes nothing,
  // because withAnswer gives the same session back.
  function answer(given: Answer): void {
    if (!session) return;
    const question = session.questions[session.index];
    show(withAnswer(session, given));
    // A quiz may go on while another map set is loaded. Its answers still count then, but no place
    // is highlighted.
    if (question && 'place' in question && session.tool === loadedSet()) highlight(question.place);
    find('.as-feedback')?.scrollIntoView({ block: 'nearest' });
    find('.as-footer button')?.focus();
  }

  /** The focus goes with the stop, so that the same key moves it on. */
  function move(from: number, to: number): void {
    if (!session) return;
    show(withStopMoved(session, from, to));
    // A stop moved from 2 to 3 looks for the button "3 4", which goes on in the same direction.
    // Where that is disabled or absent, as at the end of the list, the focus falls to "3 2", the
    // way back.
    (find(`[data-move="${to} ${2 * to - from}"]:enabled`) ?? find(`[data-move="${to} ${from}"]`))?.focus();
  }

  function next(): void {
    if (!session?.verdict) return;
    const following = nextQuestion(session);
    // Of five questions the last has index 4, and 5 means the end. The record is renewed before
    // ask draws the summary with it. The session then has no verdict, so a second call returns at
    // the top and the result is booked once.
    if (following.index === following.questions.length) {
      record = recordScore(following);
      results.unshift(resultOf(following));
      // Cuts the oldest from the end, in the same array that createQuiz has handed out.
      results.splice(MAX_RESULTS);
    }
    ask(following);
  }

  async function print(): Promise<void> {
    // A timer left from an earlier print would take the class away in the middle of this one. The
    // new timer starts only when print has returned, and endPrinting may run twice without harm.
    clearTimeout(printTimer);
    document.body.classList.add('atlas-printing');
    window.addEventListener('afterprint', endPrinting, { once: true });
    await window.print();
    printTimer = setTimeout(endPrinting, PRINTED_MS);
  }

  function endPrinting(): void {
    clearTimeout(printTimer);
    document.body.classList.remove('atlas-printing');
  }

  /** A session that is left before its end counts for nothing. */
  function end(): void {
    session = undefined;
    stopPicking?.();
    endPrinting();
    document.body.classList.remove('atlas-study-open');
    hideAnswer();
  }

  function open(): void {
    if (session) panel.open();
    else start();
  }

  async function showRecord(): Promise<void> {
    // Taken before the wait, as the user may load another map or begin a quiz meanwhile. The
    // session is read after it for that reason.
    const tool = loadedSet();
    const saved = await savedScore(tool);
    const isUnderWay = session && session.index < session.questions.length;
    if (isUnderWay || session?.tool === tool) return panel.open();
    // The result is a friend's, but everybody has the quiz. Whoever has gone on to another map wants none.
    if (!saved) return tool === loadedSet() ? start() : undefined;
    // The summary of another map's quiz gives way.
    end();
    panel.open();
    // No session stands behind this view, so answer, move and next do nothing here, and open
    // starts a new quiz.
    redraw(recordPanelView(saved.label || setLabel(tool), saved, actions), panel.element);
    panel.element.focus();
  }

  return { open, showRecord, close: panel.close, results };
}

/** The map would tell where a place lies by its name, and a journey's order by its numbers. */
function hideAnswer(asked?: AtlasStudyQuestion['kind']): void {
  // Both classes are set on each call, so the one for the previous question goes as the new one
  // comes. Called without a kind it removes both.
  document.body.classList.toggle('atlas-study-locating', asked === 'locate');
  document.body.classList.toggle('atlas-study-ordering', asked === 'order');
}

function materialOf(core: AtlasCore, tool: string): Material {
  const index = core.getPlaceIndex();
  return {
    tool,
    index,
    routes: core.getRoutes(tool) ?? [],
    // Only matches with a score of exactly 3 are kept. Without AtlasGeo there are none.
    placesOf: (ref) =>
      window.AtlasGeo?.placesForPassage(ref, index).filter(({ _score }) => _score === 3) ?? [],
    popupNote: (place) =>
      popupContentOf(layerOfPlace(place))?.querySelector('.popup-note, .city-blurb')?.firstChild
        ?.textContent ?? '',
  };
}

/**
 * The marker is lifted above its neighbours, which could cover it. A layer of another sort just
 * opens its popup, and a place without a layer is passed over.
 */
function highlight(place: PlaceIndexEntry): void {
  const layer = layerOfPlace(place)?.openPopup();
  if (isMarker(layer)) layer.setZIndexOffset(1200);
}

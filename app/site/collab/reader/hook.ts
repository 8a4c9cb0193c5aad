/*
 * Lays the session over the chapter the reader has on screen: who reads which verse, highlights,
 * numbers of annotations, threads and the buttons in the rail. Changes from the reader and from
 * the session end in `schedule`, which gathers them into one `draw` for the next frame. The
 * current `Chapter` holds the data; `load` fills it and `hear` adds what arrives later. In the
 * other direction `tellPlace` reports the user's own position after the reader's calls. The
 * returned function ends the subscriptions and takes the additions away.
 */
import { chapterName } from '../../lib/bible/books';
import { addStyle, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toastAction } from '../../lib/ui/overlays/notice';
import { beginningKey, positionKey } from '../../read/core/address';
import type { QvCollab } from '../../shared/collab';
import type { VerseSync } from '../core/events';
import { afterCallsOf } from '../core/hook';
import { type Chapter, createChapter } from './chapter';
import { marksView, verseReadBy } from './marks-view';
import { createRailButtons } from './rail-buttons';
import styles from './reader.css';
import { createThreads } from './threads';

/** Shows in the chapter on screen who reads what, and what the session says of its verses. Answers with what ends that. */
export function joinReader(collab: QvCollab): () => void {
  addStyle('qv-collab-reader-style', styles);
  let chapter: Chapter | undefined;
  let isLoaded = false;
  let frame = 0;

  // In John 3 verse 16 becomes "JHN.3.16". Before there is a chapter it is the bare number, which
  // is no verse's key.
  const keyOf = (verse: number) => `${chapter?.prefix ?? ''}${verse}`;
  const threads = createThreads(collab, {
    keyOf,
    elementOf: (verse) => document.getElementById(`v-${verse}`),
    annotationsOn: (verse) => chapter?.annotationsOn(verse) ?? [],
    onAdded: (annotation) => hear(annotation),
  });
  const railButtons = createRailButtons(threads.write);

  /** Draws with the next frame, however often it is asked to. */
  function schedule(): void {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(draw);
  }

  function draw(): void {
    // Has to come first, because the marks and threads read `chapter`. In another order the
    // annotations of John 3 would be drawn once on the verses of John 4.
    followChapter();
    drawMarks();
    threads.draw();
    railButtons.draw();
  }

  function followChapter(): void {
    const { bid, c } = window.state ?? {};
    if (!bid || !c) return;
    if (chapter?.prefix !== `${bid}.${c}.`) {
      // Threads look up keys and annotations through `chapter`, so they are closed while it is
      // still the one they belong to.
      threads.closeAll();
      chapter = createChapter(bid, c, collab.personOf);
      isLoaded = false;
    }
    if (!isLoaded) void load(chapter);
  }

  async function load(wanted: Chapter): Promise<void> {
    const [client, session] = [window.CloudAccount?.getSupabaseClient(), collab.session()];
    // `isLoaded` stays false here, so a later drawing tries again once there is a client and a
    // session.
    if (!client || !session) return;
    // Set before the answer is there, or each drawing in the meantime would send the same request.
    isLoaded = true;
    try {
      await wanted.load(client, session.id);
      // The user may have gone from John 3 to John 4 while the answer was on its way. It then
      // fills only the chapter that was left, and neither redraws nor touches the flag, which by
      // now speaks of John 4.
      if (wanted === chapter) schedule();
    } catch {
      // The next drawing asks again.
      if (wanted === chapter) isLoaded = false;
    }
  }

  function drawMarks(): void {
    // Users aren't shown to themselves as readers; their own entry is left out by its id.
    const own = collab.participant()?.user_id;
    const others = collab.presenceList().filter(({ userId }) => userId !== own);
    for (const verse of document.querySelectorAll<HTMLElement>('#verses > .verse')) {
      const number = Number(verse.dataset.v);
      const key = keyOf(number);
      const marks = {
        readers: others.filter((person) => verseReadBy(person) === key),
        highlights: chapter?.highlightsOn(key) ?? [],
        count: chapter?.annotationsOn(number).filter((one) => !one.thread_parent_id).length ?? 0,
        openThread: () => threads.toggle(number),
      };
      const box = verse.querySelector<HTMLElement>(':scope > .qv-collab-marks');
      // A verse has a box only while there is something in it. When the last reader leaves a verse
      // without highlights or annotations, the box goes as well.
      if (marks.readers.length + marks.highlights.length + marks.count > 0) {
        render(marksView(marks), box ?? addBox(verse));
      } else {
        box?.remove();
      }
    }
  }

  function hear(annotation: Parameters<Chapter['add']>[0]): void {
    // The threads hear of each annotation, the chapter keeps only its own. It stores them by id,
    // so one that comes twice, as the user's own and again from the session, counts once.
    threads.hear(annotation);
    if (chapter?.add(annotation)) schedule();
  }

  function tellPlace(): void {
    const { state } = window;
    // Sends where the selection begins and the whole of it: for Luke 15:11-32 the first key is
    // "LUK.15.11".
    if (state?.bid) collab.setContext('reader', 'verse', beginningKey(state), positionKey(state));
  }

  function offerToFollow({ book, chapter: c, verse, byName }: VerseSync): void {
    const isKnown = window.BOOKS?.some(({ id }) => id === book);
    // A book the reader doesn't list keeps its id as its name, so the notice still says something.
    const name = (isKnown && window.bookName?.(book)) || book;
    const follow = () => void window.goToBook?.(book, c, verse || null);
    toastAction(
      phrase`${byName || phrase('Someone')} moved to ${chapterName(book, c, name)}`,
      'Follow →',
      follow,
    );
  }

  const endings = [
    afterCallsOf(window, 'renderRead', tellPlace),
    afterCallsOf(window, 'selectVerse', tellPlace),
    // The reader's last step whenever it has drawn a chapter, or another verse is selected.
    afterCallsOf(window, 'renderStudy', schedule),
    collab.onPresence(schedule),
    collab.onParticipants(schedule),
    collab.onAnnotations('verse', '', (annotation) => {
      // Of a deletion only the id is used. It leads to a new drawing just when this chapter had
      // the annotation.
      if (!('deleted' in annotation)) hear(annotation);
      else if (chapter?.remove(annotation.id)) schedule();
    }),
    collab.onVerseSync(offerToFollow),
  ];
  // The chapter may have been drawn before these hooks were in place, so the first report and
  // drawing don't wait for the reader's next call.
  tellPlace();
  schedule();

  return () => {
    for (const end of endings) end();
    // A drawing still waiting for its frame would put the marks back after they were removed.
    cancelAnimationFrame(frame);
    threads.closeAll();
    railButtons.remove();
    for (const box of document.querySelectorAll('.qv-collab-marks')) box.remove();
  };
}

function addBox(verse: HTMLElement): HTMLElement {
  const box = document.createElement('span');
  box.className = 'qv-collab-marks';
  verse.append(box);
  return box;
}

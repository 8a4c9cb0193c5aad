/*
 * Plays a chapter's recording through one shared audio element and reports through `tell` what is
 * heard and which verse has been reached. It first waits for the chapter to appear on the page,
 * because verse times are worked out from the number of verses displayed and the length of the
 * recording. Listeners last until the chapter's signal is aborted, while the element stays for the
 * next chapter.
 */
import { audioUrl } from './availability';
import type { Passage } from './places';
import { ensureReaderOnChapter, versesOnDisplay } from './reader-page';
import { settings } from './settings';
import { startOfVerse, verseAtTime } from './verse-times';
import type { Reading, Tell, Voice } from './voice';

const STALLED_AFTER_MS = 8000;

/** The element that plays all chapters: each takes the place of the one before. */
let element: HTMLAudioElement | undefined;

/** Plays the recorded narration. */
export const startAudioFor: Voice = async (passage, signal, tell) => {
  await ensureReaderOnChapter(passage, signal);
  if (signal.aborted) return undefined;
  element ??= Object.assign(new Audio(), { preload: 'auto' });
  followAudio(element, passage, signal, tell);
  element.src = audioUrl(passage);
  element.playbackRate = settings.rate;
  return playAudio(element, signal, tell);
};

/** Tells what happens to the recording, and finds the verses in it. */
function followAudio(audio: HTMLAudioElement, passage: Passage, signal: AbortSignal, tell: Tell): void {
  let current: string | undefined;
  const listeners = {
    loadedmetadata() {
      const verses = versesOnDisplay(passage).length;
      // Possible only now that the duration is known. Verses count from 1 but their index from 0,
      // so verse 5 is looked up as 4. With no verses on display the recording starts at its
      // beginning.
      if (passage.v > 1 && verses > 0) {
        audio.currentTime = startOfVerse(passage.v - 1, verses, audio.duration);
      }
    },
    playing: () => tell({ type: 'sounding' }),
    waiting: () => tell({ type: 'waiting' }),
    timeupdate() {
      const { currentTime: elapsed, duration } = audio;
      tell({ type: 'time', time: { elapsed, duration } });
      const verses = versesOnDisplay(passage);
      const verse = verses[verseAtTime(elapsed, verses.length, duration)]?.dataset.v;
      if (verse && verse !== current) tell({ type: 'verse', v: Number(verse) });
      // Becomes undefined while the page shows something else, so the verse is told again once the
      // chapter is back.
      current = verse;
    },
    ended: () => tell({ type: 'ended' }),
    error() {
      console.warn('[audiobook] audio error, falling back to speech');
      tell({ type: 'failed' });
    },
  };
  // Without the signal, the listeners of earlier chapters would pile up on the shared element.
  for (const [event, listener] of Object.entries(listeners)) {
    audio.addEventListener(event, listener, { signal });
  }
}

function playAudio(audio: HTMLAudioElement, signal: AbortSignal, tell: Tell): Reading {
  const hasData = () => audio.readyState >= audio.HAVE_CURRENT_DATA;

  async function play(): Promise<void> {
    setTimeout(() => {
      // A paused element is left alone, as is one that has data for its current position.
      if (signal.aborted || audio.paused || hasData()) return;
      console.warn('[audiobook] load stalled — falling back to speech');
      tell({ type: 'failed' });
    }, STALLED_AFTER_MS);
    try {
      await audio.play();
    } catch (error) {
      // Other failures come as events, and the listener's own pause is none.
      if (!(error instanceof DOMException && error.name === 'NotAllowedError')) return;
      console.warn('[audiobook] play() blocked');
      // Told as a pause and not as a failure, so the player doesn't turn to speech and a press can
      // resume the recording.
      tell({ type: 'pause' });
    }
  }

  // The element outlives the chapter, so it has to be silenced when the session ends.
  signal.addEventListener('abort', () => {
    audio.pause();
    audio.currentTime = 0;
  });
  play();
  return {
    pause: () => audio.pause(),
    resume() {
      if (!hasData()) tell({ type: 'waiting' });
      play();
    },
    setRate(rate) {
      audio.playbackRate = rate;
    },
  };
}

import { checkAudioAvailable } from './availability';
import { bookByBid, chapterAfter, chapterBefore, type Passage } from './places';
import { clearHighlight, highlightVerse } from './reader-page';
import { startAudioFor } from './recording';
import { changeSettings, clearSavedPosition, getSavedPosition, savePosition, settings } from './settings';
import { startSpeechFor } from './speech';
import { next, type PlayerEvent, type PlayerState } from './state';
import type { News, Reading } from './voice';

/** A place to read from. `bid` is the book's place in the Bible, from 1. */
export interface Place {
  bid: number;
  c?: number;
  v?: number;
}

type StateListener = (state: PlayerState, before: PlayerState) => void;

const TOGGLE_LOCK_MS = 250;

let state: PlayerState = { phase: 'idle' };
let listener: StateListener = () => {};
/** Ends what is being read, and what is being done for it. */
let session = new AbortController();
/** What can be heard; undefined while a chapter is being prepared. */
let reading: Reading | undefined;
let toggledAt = 0;

export const playerState = () => state;

/** Calls back after every change. */
export function watchPlayer(callback: StateListener): void {
  listener = callback;
}

function change(event: PlayerEvent): void {
  const before = state;
  state = next(before, event);
  listener(state, before);
}

/** Reads from a place; without one from where the listener stopped, or from the beginning. */
export async function play({ bid, c, v }: Place = getSavedPosition() ?? { bid: 1 }): Promise<void> {
  const book = bookByBid(bid);
  if (book) await playChapter({ book, c: c || 1, v: v || 1 });
  else console.warn('[audiobook] no book');
}

async function playChapter(passage: Passage, mayBeRecorded = settings.preferNative): Promise<void> {
  endSession();
  const { signal } = session;
  change({ type: 'start', passage });
  const isRecorded = mayBeRecorded && (await checkAudioAvailable(passage));
  if (signal.aborted) return;
  const tell = (news: News) => signal.aborted || hear(news, isRecorded);
  const voice = isRecorded ? startAudioFor : startSpeechFor;
  const started = await voice(passage, signal, tell);
  if (signal.aborted) return;
  reading = started;
  savePosition(passage);
}

function endSession(): void {
  session.abort();
  session = new AbortController();
  reading = undefined;
}

function hear(news: News, isRecorded: boolean): void {
  if (news.type === 'ended') {
    endChapter();
  } else if (news.type === 'failed') {
    giveUp(isRecorded);
  } else {
    change(news);
    if (news.type === 'verse' && state.passage) {
      highlightVerse(state.passage);
      savePosition(state.passage);
    }
  }
}

/** A recording that fails gives way to speech, though not while the listener has paused it. */
function giveUp(isRecorded: boolean): void {
  if (state.phase === 'paused') endSession();
  else if (isRecorded && state.passage) playChapter(state.passage, false);
  else stop();
}

function endChapter(): void {
  if (settings.continuous) goNextChapter();
  else stop();
}

export function goNextChapter(): void {
  if (!state.passage) return;
  const following = chapterAfter(state.passage);
  if (following) {
    playChapter(following);
  } else {
    clearSavedPosition();
    stop();
  }
}

export function goPreviousChapter(): void {
  const previous = state.passage && chapterBefore(state.passage);
  if (previous) playChapter(previous);
}

export function pause(): void {
  // A chapter that nobody has heard yet is prepared anew when it shall go on.
  if (reading) reading.pause();
  else endSession();
  change({ type: 'pause' });
}

export function resume(): void {
  if (state.phase !== 'paused') return;
  if (reading) {
    change({ type: 'resume' });
    reading.resume();
  } else if (state.passage) {
    playChapter(state.passage);
  }
}

export function stop(): void {
  endSession();
  clearHighlight();
  change({ type: 'stop' });
}

/** Starts, pauses or resumes. Presses that follow one another at once count as one. */
export function toggle(): void {
  if (Date.now() - toggledAt < TOGGLE_LOCK_MS) return;
  toggledAt = Date.now();
  if (state.phase === 'idle') play();
  else if (state.phase === 'paused') resume();
  else pause();
}

export function setRate(rate: number): void {
  changeSettings({ rate });
  reading?.setRate(rate);
}

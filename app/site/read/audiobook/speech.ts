import { oneLine } from '../../lib/basics/wording';
import { chapterName } from '../../lib/bible/books';
import { phrase } from '../../lib/page/translate';
import { alert } from '../../lib/ui/overlays/questions';
import { pickVoice } from './pick-voice';
import { ensureReaderOnChapter, versesOnDisplay } from './reader-page';
import { settings } from './settings';
import type { Reading, Tell, Voice } from './voice';

interface SpokenVerse {
  v: number;
  text: string;
}

/** So many silent verses in a row, or a silent chapter, mean that there is no voice. Fewer are passed over. */
const SILENT_VERSES = 3;

/** Reads by the platform's speech synthesis, verse by verse. */
export const startSpeechFor: Voice = async (passage, signal, tell) => {
  if (!window.speechSynthesis) {
    tell({ type: 'failed' });
    void alert('This browser does not support speech synthesis.');
    return undefined;
  }
  tell({ type: 'sounding' });
  await ensureReaderOnChapter(passage, signal);
  if (signal.aborted) return undefined;
  const verses = versesOnDisplay(passage);
  if (verses.length === 0) {
    tell({ type: 'failed' });
    window.Hub?.toast(phrase`Could not load ${chapterName(passage.book.id, passage.c)}`);
    return undefined;
  }
  const queue = verses
    .map((verse) => ({ v: Number(verse.dataset.v), text: verseTextOf(verse) }))
    .filter(({ v, text }) => v >= passage.v && text !== '');
  return runSpeechQueue(queue, signal, tell);
};

/** What a voice shall say of a verse: neither its number nor its marks. */
function verseTextOf(verse: HTMLElement): string {
  const copy = verse.cloneNode(true) as HTMLElement;
  for (const mark of copy.querySelectorAll('sup, .vn, .vnum, .marg, .footnote-anchor')) mark.remove();
  return oneLine(copy.textContent.replaceAll('¶', '')).replace(/^\d+ /, '');
}

function runSpeechQueue(queue: SpokenVerse[], signal: AbortSignal, tell: Tell): Reading {
  let index = 0;
  let silent = 0;

  function speak(): void {
    const verse = queue[index];
    if (!verse) {
      tell({ type: 'ended' });
      return;
    }
    tell({ type: 'verse', v: verse.v });
    const utterance = new SpeechSynthesisUtterance(verse.text);
    utterance.voice = pickVoice(speechSynthesis.getVoices(), settings.voiceURI) ?? null;
    utterance.rate = settings.rate;
    utterance.addEventListener('end', () => goOn(0));
    utterance.addEventListener('error', ({ error }) => {
      if (!signal.aborted) console.warn('[audiobook] speak err', error);
      goOn(silent + 1);
    });
    speechSynthesis.speak(utterance);
  }

  function goOn(silentVerses: number): void {
    if (signal.aborted) return;
    silent = silentVerses;
    index++;
    if (silent < Math.min(SILENT_VERSES, queue.length)) speak();
    else giveUp();
  }

  function giveUp(): void {
    const unheard = queue[index - silent];
    if (unheard) tell({ type: 'verse', v: unheard.v });
    tell({ type: 'failed' });
    window.Hub?.toast('No voice on this computer can read aloud.');
  }

  // A synthesis that was paused stays so, even when it has nothing more to say.
  speechSynthesis.cancel();
  speechSynthesis.resume();
  signal.addEventListener('abort', () => speechSynthesis.cancel());
  speak();
  return {
    pause: () => speechSynthesis.pause(),
    resume: () => speechSynthesis.resume(),
    // The next verse is spoken at the speed of the settings.
    setRate() {},
  };
}

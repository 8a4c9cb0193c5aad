/*
 * Mirrors the player's state in the browser's media session and sends the system's media keys back
 * to the player. The keys are wired once, while the update runs after each change of state,
 * elapsed time included.
 */
import { chapterName } from '../../lib/bible/books';
import { goNextChapter, goPreviousChapter, pause, resume, stop } from './player';
import type { PlayerState } from './state';

const artwork = [192, 512].map((size) => ({
  src: `/favicon-${size}.png`,
  sizes: `${size}x${size}`,
  type: 'image/png',
}));

/** Lets the keyboard's media keys and the system's lock screen work the player. */
export function wireMediaKeys(): void {
  const { mediaSession } = navigator;
  mediaSession.setActionHandler('play', resume);
  mediaSession.setActionHandler('pause', pause);
  mediaSession.setActionHandler('stop', stop);
  mediaSession.setActionHandler('nexttrack', goNextChapter);
  mediaSession.setActionHandler('previoustrack', goPreviousChapter);
}

export function updateMediaSession({ phase, passage }: PlayerState): void {
  const { mediaSession } = navigator;
  mediaSession.playbackState = phase === 'playing' || phase === 'paused' ? phase : 'none';
  const { book, c = 1, v } = passage ?? {};
  const title = book ? (phase === 'idle' ? chapterName(book.id, c) : `${book.name} ${c}:${v}`) : 'Quorvel';
  // Time updates come several times a second, so the metadata is replaced only when its title
  // differs, as when "Genesis 1:1" becomes "Genesis 1:2".
  if (mediaSession.metadata?.title === title) return;
  mediaSession.metadata = new MediaMetadata({
    title,
    artist: 'Quorvel',
    album: 'King James Version',
    artwork,
  });
}

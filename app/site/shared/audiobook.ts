/*
 * Puts the audiobook on window, replacing any earlier one, before addAudiobook runs.
 */
import { addAudiobook, audiobook } from '../read/audiobook/audiobook';
import type { QVAudiobook } from '../read/audiobook/types';

declare global {
  interface Window {
    QVAudiobook?: QVAudiobook;
  }
}

window.QVAudiobook = audiobook;
addAudiobook();

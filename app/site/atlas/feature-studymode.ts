/** A quiz on the loaded map set. */

import { addStyle, html, render } from '../lib/page/page';
import { startOnce } from './core/study/study-tool';
import { createQuiz } from './study/studymode/quiz';
import css from './study/studymode/quiz.css';

export interface AtlasStudyMode {
  version: 1;
  /** Starts a session, unless one is under way. */
  open(): void;
  /** Shows how the quizzes on the loaded map went, unless one is under way; begins one for whoever has done none. */
  showRecord(): Promise<void>;
  close(): void;
}

declare global {
  interface Window {
    AtlasStudyMode?: AtlasStudyMode;
  }
}

/** The way in where the Tools sheet has failed to load. */
function addFloatingButton(open: () => void): void {
  const row = Object.assign(document.createElement('div'), { className: 'atlas-fab-row' });
  render(
    html`<button type="button" class="atlas-fab" title="Study mode" aria-label="Study mode" @click=${open}>🎓 Study</button>`,
    row,
  );
  document.querySelector('.atlas-map-wrap')?.append(row);
}

startOnce('StudyMode', () => {
  addStyle('atlas-study-style', css);
  const { open, showRecord, close, results } = createQuiz();
  window.AtlasStudyMode = { version: 1, open, showRecord, close };
  window.AtlasCore?.onReady(() => {
    if (window.AtlasTools) window.AtlasTools.mount('btnStudy', { key: 'study' }, open);
    else addFloatingButton(open);
    const source = { id: 'atlas-study', label: 'Atlas Study', kind: 'study', list: () => results };
    const register = () => window.MyLibraryData?.registerSource(source);
    register();
    // Quick Jump brings My Library along when somebody first searches.
    window.addEventListener('qv:module-ready', register);
  });
});

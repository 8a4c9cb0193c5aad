import { passagesSought } from '../../lib/bible/references';
import { isMember } from '../../lib/page/members';
import { elementById } from '../../lib/page/page';
import { attempt } from '../frame/attempt';
import type { Mode } from '../frame/mode-table';
import { clearAnswer, runAskAI } from '../standard/ask';
import { previewTopics } from '../standard/preview';

/** Lets the mode's module build its panel, which it does once, however often it is asked. */
export function mountModule(mode: Mode): void {
  attempt(() => {
    if (mode === 'mode:passage') {
      window.PassageGuide?.mount(elementById('pg-panel-host'));
      window.PassageGuide?.toggle(true);
    } else if (mode === 'mode:trace') {
      window.QvDoctrineTrace?.mount(elementById('qvdt-mount'));
    } else if (mode === 'mode:deep') {
      window.ZanDRExplorer?.mountAnswerMode(elementById('dr-answer-mode-wrap'));
    }
  });
}

/** What runs a query in a mode; nothing while its module isn't there. */
export function runnerOf(mode: Mode): ((q: string) => unknown) | undefined {
  const { QvKjvSearch, ZanDRExplorer, PassageGuide, QvDoctrineTrace, ZanHistorySearch } = window;
  switch (mode) {
    case 'mode:search':
      return QvKjvSearch?.run;
    case 'mode:standard':
      return (q) => {
        previewTopics(q);
        // A reference is answered by its verse. Without an account there is nothing else to say about it.
        if (isMember() || passagesSought(q).length === 0) runAskAI(q);
        else clearAnswer();
      };
    case 'mode:deep':
      return ZanDRExplorer?.ask;
    case 'mode:passage':
      return PassageGuide?.open;
    case 'mode:trace':
      return QvDoctrineTrace?.run;
    case 'mode:history':
      return ZanHistorySearch?.run;
  }
}

/** Sets the flag that Deep Research keeps for all pages. */
export function setResearchFlag(isOn: boolean): void {
  attempt(() => {
    if (window.DR && window.DR.isOn() !== isOn) window.DR.toggle(isOn);
  });
}

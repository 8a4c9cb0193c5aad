import { debounced } from '../../lib/basics/timing';
import { bookById } from '../../lib/bible/books';
import { osisKey } from '../../lib/bible/osis';
import { addStyle } from '../../lib/page/page';
import { keepInStudyRail } from '../../read/core/study-rail';
import { addResearchStyles } from '../core/deep/views';
import css from './dr-reader-panel.css';
import { createPanel } from './panel';

/** How long the rail has to be still before the panel comes: the reader draws it, and others add their cards. */
const PAUSE_MS = 60;

/** Adds the selected verse's panel, unless it is there: adding it is itself a change, which leads here again. */
function injectIfEligible(): void {
  const rail = document.getElementById('studyPane');
  const { bid = '', c, v } = window.state ?? {};
  if (!rail || !window.DR || !bookById(bid) || !c || !v) return;
  const ref = osisKey({ bid, c, v });
  const shown = rail.querySelector<HTMLElement>('.dr-panel');
  if (shown?.dataset.ref === ref) return;
  shown?.remove();
  addResearchStyles();
  addStyle('dr-reader-panel-css', css);
  rail.append(createPanel(window.DR, ref));
}

/** While the reader has a verse selected, its study rail has the panel. */
export function keepPanelInRail(): void {
  keepInStudyRail(debounced(PAUSE_MS, injectIfEligible));
}

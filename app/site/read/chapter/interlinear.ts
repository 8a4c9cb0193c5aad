import type { VerseRow } from '../../lib/bible/verse-text';
import { html, nothing } from '../../lib/page/page';
import { readText, writeText } from '../../lib/store/storage';
import { reader } from '../page-names';

const STORAGE_KEY = 'zan_interlinear_v1';
const MARKS = ['¶', '+'];
/** What a tag looks like that tells a word's form rather than its number. */
const MORPHOLOGY = /-|^H[ACDNPRSTV]/i;

let interlinearOn = readText(STORAGE_KEY) === '1';

/** The tagged words of a verse with their Strong's numbers, as links; those of its margin notes too. */
export function interlinearRow([, , tokens, strongs]: VerseRow) {
  if (!interlinearOn || !strongs) return nothing;
  const chips = tokens.flatMap((token, index) => {
    const tag = strongs[index];
    return tag && !MARKS.includes(token) ? [chip(token, tag)] : [];
  });
  return chips.length > 0 ? html`<div class="interlinear-row">${chips}</div>` : nothing;
}

function chip(token: string, tag: string) {
  const form = MORPHOLOGY.test(tag) ? window.QvMorphCodes?.short(tag) : undefined;
  return html`<a class="ilex" href="/strongs/?s=${encodeURIComponent(tag)}" title=${tag}
    ><span class="ilex-eng">${token}</span><span class="ilex-num">${tag}</span>${
      form ? html`<span class="ilex-morph">${form}</span>` : nothing
    }</a>`;
}

export function toggleInterlinear(): void {
  interlinearOn = !interlinearOn;
  writeText(STORAGE_KEY, interlinearOn ? '1' : '0');
  updateInterlinearBtn();
  reader.renderRead(0, { keepSelection: true });
}

export function updateInterlinearBtn(): void {
  const button = document.getElementById('btnInterlinear');
  button?.classList.toggle('active', interlinearOn);
  button?.setAttribute('aria-pressed', String(interlinearOn));
}

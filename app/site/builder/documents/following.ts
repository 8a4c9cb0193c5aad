import { caretAt } from '../../lib/writing/caret';
import { mayTakeFocus } from '../../lib/writing/kept-place';
import { createFollower, TEXT_BEGIN } from '../../lib/writing/own-sentence';
import { contentsOf } from '../core/contents';
import type { Doc } from '../core/types';
import { lettersIn, showField, shownTexts } from './history';
import { currentDoc, redraw } from './state';

const follow = createFollower();

/** A place in one of a document's texts. */
interface PlaceInField {
  field: number;
  at: number;
}

/** Draws what others have made of a document. The writer stays in their own sentence, also where it stands in another text by now. */
export function redrawNews(before: Doc | null): void {
  const after = currentDoc();
  const own = before && after !== before && after?.id === before.id ? caretIn(before) : undefined;
  redraw();
  if (!before || !after || !own) return;
  const [was, is] = [textsOf(before), textsOf(after)];
  const there = caretIn(after);
  const shown = there && placeIn(is, there);
  const { at, gap, lost } = follow(was.join(''), is.join(''), placeIn(was, own), shown ?? 0);
  // With a whole section, the writer's own field has gone, too.
  if ((at === shown && !gap) || (shown === undefined && lost)) return;
  const starts = startsOf(is);
  const field = starts.findLastIndex((start) => start <= at);
  showField(field)?.parentElement?._editor?.focus(caretAt(at - (starts[field] ?? 0)), { beside: gap });
}

const textsOf = (doc: Doc) =>
  contentsOf(doc).fields.map((_, field) => `${TEXT_BEGIN}\n${lettersIn(doc, field)}\n`);

/** Where each text begins in all of them. */
function startsOf(texts: string[]): number[] {
  let end = 0;
  return texts.map((text) => {
    end += text.length;
    return end - text.length + TEXT_BEGIN.length + 1;
  });
}

const placeIn = (texts: string[], { field, at }: PlaceInField) => (startsOf(texts)[field] ?? 0) + at;

/** Where the writer's next letter comes in a document that is on the page. */
function caretIn(doc: Doc): PlaceInField | undefined {
  const text = shownTexts(doc).find(({ surface }) => surface === document.activeElement);
  const { anchor, focus } = text?.surface.parentElement?._editor?.selected() ?? {};
  const isWriting = text && focus !== undefined && anchor === focus && mayTakeFocus();
  return isWriting ? { field: text.field, at: focus } : undefined;
}

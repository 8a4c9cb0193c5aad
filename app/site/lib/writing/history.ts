import { editBetween, mapPosition, positionAfterSameWords, type TextEdit } from '../live/text-edit';
import { type Caret, caretAt } from './caret';
import type { Written } from './written';

/** What is written in a plain text, and can be undone. It outlives the fields that show the text. */
export interface History {
  present(): Written;
  /** Takes in what the writer has done to the text. What goes on with the last change is one step with it. */
  write(after: Written, before?: Caret, goesOn?: boolean): void;
  /** Takes in what others have made of the text. No undo takes that back, and the caret stays among its words. */
  receive(text: string): void;
  /** Goes a step back or forward. False where there is none. */
  travel(direction: 'undo' | 'redo'): boolean;
}

/** A way back, or forward again: an edit of the text as it will be by then, with the carets after and before it. */
interface Step extends TextEdit {
  caret: Caret;
  from: Caret;
}

const MAX_STEPS = 300;

export function createHistory(text: string): History {
  let present: Written = { text, caret: caretAt(text.length) };
  /** The next one last. */
  const steps: Record<'undo' | 'redo', Step[]> = { undo: [], redo: [] };
  /** Whether the last step may go on. */
  let isOpen = false;

  return {
    present: () => present,
    write(after, before = present.caret, goesOn = false) {
      if (after.text !== present.text) {
        const last = goesOn && isOpen ? steps.undo.pop() : undefined;
        const begun = last ? gone(present.text, last) : { text: present.text, caret: before };
        const way = editBetween(after.text, begun.text, begun.caret.focus);
        steps.undo = [...steps.undo, { ...way, caret: begun.caret, from: after.caret }].slice(-MAX_STEPS);
        steps.redo = [];
        isOpen = true;
      }
      present = after;
    },
    receive(text) {
      if (text === present.text) return;
      const { anchor, focus } = present.caret;
      const edit = editBetween(present.text, text);
      const isWithin = (position: number) => position > edit.at && position < edit.at + edit.removed;
      const moved = (position: number) =>
        isWithin(position)
          ? positionAfterSameWords(present.text, text, position)
          : mapPosition(position, edit);
      for (const direction of ['undo', 'redo'] as const)
        steps[direction] = stepsAfter(steps[direction], edit);
      present = { text, caret: { anchor: moved(anchor), focus: moved(focus) } };
    },
    travel(direction) {
      const step = steps[direction].pop();
      if (!step) return false;
      const { at, removed, inserted, caret, from } = step;
      steps[direction === 'undo' ? 'redo' : 'undo'].push({
        at,
        removed: inserted.length,
        inserted: present.text.slice(at, at + removed),
        caret: from,
        from: caret,
      });
      present = gone(present.text, step);
      isOpen = false;
      return true;
    },
  };
}

/** A text after a step back, or forward. */
function gone(text: string, { at, removed, inserted, caret }: Step): Written {
  return { text: text.slice(0, at) + inserted + text.slice(at + removed), caret };
}

/** The histories of a page's texts, by whatever names these. */
export interface Histories {
  /** The one of that name, or else a new one of this text. */
  of(name: string, text: string): History;
  forget(name: string): void;
}

export function createHistories(): Histories {
  const histories = new Map<string, History>();
  return {
    of(name, text) {
      const history = histories.get(name) ?? createHistory(text);
      histories.set(name, history);
      return history;
    },
    forget: (name) => void histories.delete(name),
  };
}

const growth = ({ removed, inserted }: TextEdit) => inserted.length - removed;

/** The steps in a text that somebody else has changed, up to one that was made of half the same words. */
function stepsAfter(steps: Step[], change: TextEdit): Step[] {
  const kept: Step[] = [];
  // What the next step meets first, and the one after it where the next has left it.
  let other = change;
  const moved = ({ anchor, focus }: Caret) => ({
    anchor: mapPosition(anchor, other),
    focus: mapPosition(focus, other),
  });
  for (const { at, removed, inserted, caret, from } of steps.toReversed()) {
    const [start, end] = [other.at, other.at + other.removed];
    const step = { at, removed, inserted, from: moved(from) };
    if (end <= at) {
      step.at += growth(other);
    } else if (start >= at + removed) {
      other = { ...other, at: start + inserted.length - removed };
    } else if (start >= at && end <= at + removed) {
      // What others have put among the writer's words stays, when those go.
      step.removed += growth(other);
      step.inserted += other.inserted;
      other = { at: at + inserted.length, removed: 0, inserted: other.inserted };
    } else break;
    kept.unshift({ ...step, caret: moved(caret) });
  }
  return kept;
}

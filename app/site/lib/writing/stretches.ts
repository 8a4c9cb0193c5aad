import { type Caret, caretAt, type MoveCaret } from './caret';

/** After so many letters a stretch ends with its next word. */
const MANY_LETTERS = 40;
/** The end of a phrase. A sign alone only goes on with the words before it. */
const STRETCH_END = /[\p{L}\p{N}].*[.,;:!?…–—]["'”’)]*\s+$/su;

/** Parts what is typed into stretches: an undo takes back one of them, and not a page. */
export interface Stretches {
  /** Whether a key of the browser's goes on with the stretch before it: the same kind of key, at the same place. */
  goesOn(inputType: string, data: string | null, before: Caret, after: Caret): boolean;
  /** Says that a letter, or a word, has been composed. */
  endComposing(): void;
  /** Says where somebody else's words have moved the places in the text. */
  move(moved: MoveCaret): void;
  end(): void;
}

export function createStretches(): Stretches {
  let last: { kind: string; at: number; text: string } | undefined;
  /** The stretch without what is being composed, which comes as a whole with each of its keys. */
  let begun: string | undefined;
  return {
    goesOn(inputType, data, before, after) {
      const isComposed = inputType === 'insertCompositionText';
      const kind = isComposed ? 'insertText' : inputType;
      const isInPlace = before.anchor === before.focus && before.focus === last?.at;
      const text = begun ?? last?.text ?? '';
      const isWordBegun = /\s$/.test(text) && /\S/.test(data ?? '');
      const isEnded = isWordBegun && (STRETCH_END.test(text) || text.length >= MANY_LETTERS);
      const isNext =
        last?.kind === kind && isInPlace && !isEnded && /^(insertText|deleteContent\w+)$/.test(kind);
      const goesOn = isNext || (isComposed && begun !== undefined);
      const stretch = goesOn ? text : '';
      begun = isComposed ? stretch : undefined;
      last = { kind, at: after.focus, text: stretch + (data ?? '') };
      return goesOn;
    },
    endComposing() {
      begun = undefined;
    },
    move(moved) {
      if (last) last.at = moved(caretAt(last.at)).focus;
    },
    end() {
      last = begun = undefined;
    },
  };
}

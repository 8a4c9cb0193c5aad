import type { Caret } from './caret';

/** After so many letters a stretch ends with its next word. */
const MANY_LETTERS = 40;
const STRETCH_END = /[.,;:!?…–—]["'”’)]*\s+$/;

/** Parts what is typed into stretches: an undo takes back one of them, and not a page. */
export interface Stretches {
  /** Whether a key of the browser's goes on with the stretch before it: the same kind of key, at the same place. */
  goesOn(inputType: string, data: string | null, before: Caret, after: Caret): boolean;
  end(): void;
}

export function createStretches(): Stretches {
  let last: { kind: string; at: number; text: string } | undefined;
  return {
    goesOn(inputType, data, before, after) {
      const isComposed = inputType === 'insertCompositionText';
      const kind = isComposed ? 'insertText' : inputType;
      const isInPlace = isComposed || (before.anchor === before.focus && before.focus === last?.at);
      const text = last?.text ?? '';
      const isWordBegun = /\s$/.test(text) && /\S/.test(data ?? '');
      const isEnded = isWordBegun && (STRETCH_END.test(text) || text.length >= MANY_LETTERS);
      const goesOn =
        last?.kind === kind && isInPlace && !isEnded && /^(insertText|deleteContent\w+)$/.test(kind);
      last = { kind, at: after.focus, text: (goesOn ? text : '') + (isComposed ? '' : (data ?? '')) };
      return goesOn;
    },
    end() {
      last = undefined;
    },
  };
}

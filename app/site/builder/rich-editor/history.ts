import type { Caret } from './caret';

export interface Version {
  json: string;
  caret: Caret;
}

/**
 * An editor's own undo. The browser's knows only of the changes that it has made itself, and would put them back into
 * elements that a highlight or a heading has replaced since.
 */
export interface History {
  /** Adds a step. Keys of one kind that follow each other at one place, without a pause, are undone together. */
  record(before: Version, after: Version, kind: string, now?: number): void;
  undo(): Version | undefined;
  redo(): Version | undefined;
  /** Forgets all steps. */
  clear(): void;
}

const MAX_STEPS = 200;
const PAUSE_MS = 1000;
const RUNNING_KINDS = /^(insertText|insertCompositionText|deleteContent(Backward|Forward))$/;

export function createHistory(): History {
  const steps: { before: Version; after: Version }[] = [];
  let done = 0;
  let last: { kind: string; at: number } | undefined;

  return {
    record(before, after, kind, now = Date.now()) {
      const step = steps[done - 1];
      const { anchor, focus } = before.caret;
      const isInPlace =
        kind === 'insertCompositionText' || (anchor === focus && focus === step?.after.caret.focus);
      const goesOn = last?.kind === kind && now - last.at < PAUSE_MS && RUNNING_KINDS.test(kind) && isInPlace;
      if (step && goesOn) step.after = after;
      else steps.splice(done, steps.length, { before, after });
      if (steps.length > MAX_STEPS) steps.shift();
      done = steps.length;
      last = { kind, at: now };
    },
    undo() {
      last = undefined;
      return done > 0 ? steps[--done]?.before : undefined;
    },
    redo: () => (done < steps.length ? steps[done++]?.after : undefined),
    clear() {
      steps.length = done = 0;
      last = undefined;
    },
  };
}

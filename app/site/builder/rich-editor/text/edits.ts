/** The commands that change what is written. Each makes a new text out of the old one. */
export { cut, erase, eraseWord, eraseWords, takeOut, withoutLineLeft } from './edits/erasing';
export {
  besideSentence,
  betweenVerses,
  drop,
  inBegunLine,
  insert,
  landingOf,
  paste,
} from './edits/inserting';
export { tab } from './edits/levels';
export { beginList, breakLine, enter, eraseBeginning, typeOn, typeWhole } from './edits/line-starts';
export {
  atLineStart,
  belowGap,
  copyLines,
  copyToMove,
  copyWords,
  edgeOfLines,
  endsToMove,
  lineBeside,
  wholeLines,
} from './edits/selected';
export { isBlank, type, withoutBlankAfter } from './edits/typing';

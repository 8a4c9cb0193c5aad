/*
 * Offers the pins and broadcasts of both tools on window, whichever page it is, but has only one
 * of the two join a session.
 */
import { whileInSession } from '../collab/core/hook';
import { broadcastLookup, joinStrongs, pinLexEntry, pinVerseCard } from '../collab/tools/strongs';
import { broadcastWordEntry, joinWordStudy, pinWordEntry } from '../collab/tools/word-study';

/** What the concordance and the dictionary hand to a session. Without one, nothing happens. */
export interface QvCollabStrongs {
  pinLexEntry(strong: string, lemma?: string, gloss?: string): void;
  pinVerseCard(ref: string, text?: string): void;
  pinWordEntry(headword: string, summary?: string): void;
  broadcastLookup(strong: string, lemma?: string): void;
  broadcastWordEntry(id: string, headword?: string): void;
}

declare global {
  interface Window {
    QvCollabStrongs?: QvCollabStrongs;
  }
}

window.QvCollabStrongs ??= { pinLexEntry, pinVerseCard, pinWordEntry, broadcastLookup, broadcastWordEntry };
// The path is looked at once, on loading: '/wordstudy/x' takes joinWordStudy, and a path without
// '/wordstudy' takes joinStrongs.
whileInSession(location.pathname.includes('/wordstudy') ? joinWordStudy : joinStrongs);

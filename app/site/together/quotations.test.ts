/*
 * Pastes Bible passages into the field for a quick message, each in the five forms in which it may
 * have been copied, and follows the text until it is a line of a sermon. The clipboard's contents
 * are made here and pasted in the page; the text that the field then has goes through
 * `newMessage`, `asNote` and `linesOfNote`. Whatever the source, one quotation with its reference
 * must come out, in English and in Spanish.
 */
import { expect, test, vi } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../tools/testing/service';
import { linesOfNote } from '../builder/core/rich-text/from-note';
import { type Line, wordsOf } from '../builder/core/rich-text/lines';
import { attributeOf } from '../builder/core/rich-text/tree';
import { writeTransfer } from '../builder/rich-editor/clipboard';
import { pieceOfLines } from '../builder/rich-editor/text/piece';
import { asNote } from '../journey/core/copied-message';
import { newMessage } from '../journey/core/messages';
import { inOneParagraph, type PassageVerses, textByLines } from '../lib/bible/verse-text';
import { phrase } from '../lib/page/translate';
import { NOTE_TYPE, VERSE_TYPE } from '../lib/writing/clipboard';
import { isQuotation } from '../notebook/core/text/signs';
import { buildCopyStr } from '../read/core/copied-forms';
import { createPhrases } from '../shared/i18n/core/phrases';
import spanish from '../shared/locales/es-phrases.json';

type Transfer = Record<string, string>;

/** What a sermon puts on the clipboard of a quotation. */
function copiedInSermon(quotation: string): Transfer {
  // Node has no `DataTransfer`, so `writeTransfer` gets an object that has `setData` and gathers
  // the text by type. The cast hides the rest from the type checker: if `writeTransfer` comes to
  // use another member, this fails only when it runs.
  const types: Transfer = {};
  const data = { setData: (type: string, text: string) => Object.assign(types, { [type]: text }) };
  writeTransfer(pieceOfLines(linesOfNote(quotation), 'lines'), data as unknown as DataTransfer);
  return types;
}

/**
 * The shapes are a single verse, a run of verses, a run across two chapters, and separate verses
 * of two books. Each row gives chapter, verse and words. The last passage has a colon and a dash
 * in its words, signs that references and quotations use as well, so they must not be taken for a
 * border.
 */
const PASSAGES: [ref: string, verses: PassageVerses[]][] = [
  ['John 3:16', [{ rows: [[3, 16, ['For God so loved the world.']]] }]],
  [
    'Psalms 23:1-2',
    [
      {
        rows: [
          [23, 1, ['The LORD is my shepherd;']],
          [23, 2, ['He maketh me to lie down.']],
        ],
      },
    ],
  ],
  [
    'Isaiah 52:14-53:2',
    [
      {
        rows: [
          [52, 14, ['As many were astonied at thee;']],
          [52, 15, ['So shall he sprinkle many nations:']],
          [53, 1, ['Who hath believed our report?']],
          [53, 2, ['For he shall grow up before him.']],
        ],
      },
    ],
  ],
  [
    'John 3:3, 7; 1 Peter 1:23',
    [
      {
        book: 'John',
        rows: [
          [3, 3, ['Jesus answered: Except a man be born again.']],
          [3, 7, ['Marvel not that I said — unto thee.']],
        ],
      },
      { book: '1 Peter', rows: [[1, 23, ['Being born again, not of corruptible seed.']]] },
    ],
  ],
];

/**
 * Reduces a line to its reference and its words. A line that isn't a quotation gives an empty
 * reference.
 */
const seen = ({ kind, runs }: Line) => [attributeOf(kind, 'data-ref'), wordsOf(runs)];

test.each(['en', 'es'])(
  'whatever has quoted verses in a message, they come out of it as one quotation with its reference (%s)',
  async (language) => {
    // The expected reference is made here and not in the page, so `phrase` needs the Spanish
    // phrases in this process too. The page gets its language from the storage.
    if (language === 'es') vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
    const page = await openPage(
      '/journey/message-bank.html',
      await signedIn(await signUpAs('Ruth'), { storage: { zan_lang_v1: language } }),
    );
    const field = page.locator('.mb-quick textarea');
    await field.waitFor();
    for (const [name, verses] of PASSAGES) {
      const [ref, text] = [phrase(name), textByLines(...verses)];
      // The passage's own type keeps the English name in both languages, while the text beside it
      // has the translated reference.
      const passage = { [VERSE_TYPE]: JSON.stringify({ ref: name, text }) };
      // The form in which the five sources have to agree: reference, dash, and the verses run
      // together in one paragraph.
      const quoted = `${ref} — ${inOneParagraph(text)}`;
      const copies: Record<string, Transfer> = {
        'Plain text': { ...passage, 'text/plain': buildCopyStr({ ref, text }, 'plain') },
        'Reference first': { ...passage, 'text/plain': buildCopyStr({ ref, text }, 'ref_first') },
        'Markdown blockquote': { ...passage, 'text/plain': buildCopyStr({ ref, text }, 'md') },
        'selected verses': { ...passage, 'text/plain': text, [NOTE_TYPE]: `${text}  — ${ref}` },
        'a sermon': copiedInSermon(`> ${quoted}`),
      };
      for (const [source, transfer] of Object.entries(copies)) {
        // The browser inserts nothing for a paste event made by a script, so what the field has
        // afterwards was put there by the page's own handler. It is read at once, which means that
        // the handler has to finish its work within the event.
        const pasted = await field.evaluate((field: HTMLTextAreaElement, types) => {
          field.value = '';
          const clipboardData = new DataTransfer();
          for (const [type, text] of Object.entries(types)) clipboardData.setData(type, text);
          field.dispatchEvent(
            new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }),
          );
          return field.value.trim();
        }, transfer);
        // The numbered lines before and after show the borders of the quotation: they have to come
        // back as “Mine” and “More”, without their numbers and without joining it.
        const message = newMessage({ body: `16. Mine\n${pasted}\n17. More` });
        const note = message ? asNote(message) : '';
        expect(linesOfNote(note).map(seen), `${name} from ${source}`).toEqual([
          ['', 'Mine'],
          [ref, quoted],
          ['', 'More'],
        ]);
        // Without its first and last line the note is just the quotation, which the notebook has
        // to recognise too.
        expect(isQuotation(note.split('\n').slice(1, -1).join('\n')), 'and in a note').toBe(true);
      }
    }
    vi.unstubAllGlobals();
  },
);

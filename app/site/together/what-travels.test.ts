/*
 * Drives pages in a browser and checks that a thing sent from its "⋯" menu reaches its
 * destinations, and is there once however often it was sent. SOURCES says where a thing stands and
 * what it must carry; ARRIVALS says, by menu label, how to ask a destination and what it must
 * hold, so that the first test can cross the two. What would leave the page is noted in a global
 * `left` instead. The later tests send one passage from two tools, fill up the storage, pin things
 * in a session and use a topic's own buttons.
 */
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../tools/testing/service';
import { collectToasts, exhaustAll, exhaustStorage } from '../../../tools/testing/storage';
import { filledStores, wellFilled } from '../../../tools/testing/well-filled';
import { WEBSITE_URL } from '../../settings';
import { DOCS_KEY } from '../builder/core/store/docs-form';
import { resourceOfPin } from '../collab/core/pins';
import { itemOfThing } from '../journey/core/item-of-thing';
import { escapeRegExp } from '../lib/basics/markup';
import { byChapter, readPassages, writePassages } from '../lib/bible/references';
import { thingOf } from '../lib/links/thing';
import { receivedNote } from '../my-library/core/received';
import { cardLink } from '../notebook/core/references/parse';
import type { InboxItem } from '../shared/friends/types';

/** What everybody is to have of a thing who gets it from another tool. */
interface Sent {
  kind: 'verse' | 'word' | 'other';
  /**
   * For a verse, its reference. For a word, the Strong's number, the word and its meanings, parted
   * by " · " and " — ": ARRIVALS splits the name at these.
   */
  name: string;
  /**
   * References that readPassages can take apart, with "; " between books or chapters. A thing
   * without any is expected to lack the entries in OF_PASSAGES.
   */
  passages: string;
  /** A piece of what it says. */
  says: string;
  /** Where it opens. */
  link: string;
  /** Nothing that the concordance would know: its own tool has written about it. */
  isArticle?: boolean;
}

/** A thing as it stands on the page of its tool, with its "⋯". */
interface Source extends Sent {
  at: string;
  /** What has to be opened before its menu is there. */
  within?: string;
  /**
   * A selector. Where several elements match, openMenu takes the first.
   */
  menu: string;
  /** What the page can't do, or what isn't for such a thing. */
  without?: string[];
}

/** The timeline has no library. */
const NOT_ON_TIMELINE = ['Save to My Library', 'Share verse card'];

/**
 * The name of a verse serves as its passages and in its link, too. Outside the reader the verse
 * card is expected to be missing, hence the default; the reader's own sources pass an empty list.
 */
const verse = (
  at: string,
  menu: string,
  name: string,
  says: string,
  without = ['Share verse card'],
): Source => ({
  ...{ at, menu, kind: 'verse', name, says, passages: name, link: `/read/?ref=${name}`, without },
});

/** A passage of a popup opens beside the map, with menus of its own. */
const POPOUT = (type: string) => `.verse-popout.open [data-qv-type="${type}"]`;

/**
 * The keys name the runs of the first test, and the later tests look up their sources by them:
 * renaming one means changing it there as well.
 */
const SOURCES: Record<string, Source> = {
  'a verse of the reader': verse(
    '/read/#b=JHN&c=3&v=16',
    '[aria-label="More actions for John 3:16"]',
    'John 3:16',
    'For God so loved the world',
    [],
  ),
  'a range of the reader': verse(
    '/read/#b=LUK&c=15&v=11-32',
    '.qv-verse-action',
    'Luke 15:11-32',
    'A certain man had two sons',
    [],
  ),
  'a passage over the end of a chapter': verse(
    '/read/#b=ISA&c=53&v=52:13-53:12',
    '.qv-verse-action',
    'Isaiah 52:13-53:12',
    'Behold, my servant shall deal prudently',
    [],
  ),
  'verses that stand apart': verse(
    '/read/#b=ROM&c=8&v=28,38-39',
    '.qv-verse-action',
    'Romans 8:28, 38-39',
    'all things work together for good',
    [],
  ),
  'a verse of the concordance': verse('/strongs/?s=G26', '.vcard .qva-trigger', 'Matthew 24:12', 'wax cold'),
  'a list of verses in the dictionary': verse(
    '/wordstudy/?e=grace',
    '.ws-ref:has-text("Titus 2:11") [data-qv-resource]',
    'Titus 2:11-12',
    'Teaching us',
  ),
  'a whole chapter in the dictionary': verse(
    '/wordstudy/?e=praise',
    '.ws-ref:has-text("Ps. 150") [data-qv-resource]',
    'Psalms 150',
    'Praise ye the LORD',
  ),
  'a verse that the Explorer has found': verse(
    '/explorer/?mode=search&q=jesus+wept',
    '.exp-hit .qva-trigger',
    'John 11:35',
    'Jesus wept',
  ),
  'a verse of a topic': verse(
    '/explorer/?topic=SHEPHERD',
    '[aria-label="Actions for John 10:11"]',
    'John 10:11',
    'I am the good shepherd',
  ),
  'a chapter to which the Explorer leads': verse(
    '/explorer/?mode=search&q=psalm+23',
    '.exp-hit .qva-trigger',
    'Psalms 23',
    'my shepherd',
  ),
  'a passage of a place': {
    ...verse('/atlas/#tool=ane&place=Nineveh', POPOUT('verse'), 'Jonah 3:1-4:11', 'Arise, go unto Nineveh'),
    within: '.leaflet-popup a:has-text("3:1")',
  },
  'the passages of an event': verse(
    '/timeline/#event=pentecost',
    '[aria-label^="Scripture actions"]',
    'Joel 2:28; Acts 2:4',
    'pour out my spirit',
    NOT_ON_TIMELINE,
  ),
  'a word of the concordance': {
    at: '/strongs/?s=G26',
    menu: '#lexQvaSlot .qva-trigger',
    kind: 'word',
    passages: '',
    name: 'G26 · ἀγάπη (agápē) — love · charity · dear',
    says: 'affection or benevolence',
    link: '/strongs/?s=G26',
    // That is where it is.
    without: ['Open in Strong’s'],
  },
  'a word of the dictionary': {
    at: '/wordstudy/?e=scapegoat',
    menu: '.ws-entry-actions [data-qv-resource]',
    kind: 'word',
    passages: 'Leviticus 16:7-10, 20-22; Psalms 103:12; Isaiah 53:6; John 1:29; Hebrews 9:28',
    name: 'H5799 · עֲזָאזֵל (azazel) — Scapegoat',
    says: 'the goat that goes away',
    link: '/wordstudy/?e=scapegoat',
    isArticle: true,
  },
  'an entry about several words': {
    at: '/wordstudy/?e=baptism',
    menu: '.ws-entry-actions [data-qv-resource]',
    kind: 'other',
    passages:
      'Matthew 28:19; Mark 16:16; Acts 2:38; 8:16, 36-39; 10:48; 19:5; 22:16; Romans 6:3-4; Galatians 3:27; 1 Peter 3:21',
    name: 'Baptism',
    says: 'G907 · baptizo\nG908 · baptisma\nMeaning: To dip, immerse or overwhelm',
    link: '/wordstudy/?e=baptism',
  },
  'an event': {
    at: '/timeline/#event=pentecost',
    menu: '[aria-label="Event actions"]',
    kind: 'other',
    name: 'Day of Pentecost',
    passages: 'Joel 2:28; Acts 2:4',
    says: 'three thousand are baptized',
    link: '/timeline/#event=pentecost',
    without: ['Show on Timeline'],
  },
  'a place': {
    at: '/atlas/#tool=ane&place=Nineveh',
    menu: '.leaflet-popup .atlas-qv-btn',
    kind: 'other',
    name: 'Nineveh',
    passages: 'Genesis 10:11; 2 Kings 19:36; Jonah 1:2; 3:1-4:11; Nahum 1:1',
    says: '',
    link: '/atlas/#tool=ane&place=Nineveh',
  },
  'a place, beside one of its passages': {
    at: '/atlas/#tool=ane&place=Nineveh',
    within: '.leaflet-popup a:has-text("3:1")',
    menu: POPOUT('place'),
    kind: 'other',
    name: 'Nineveh',
    passages: 'Genesis 10:11; 2 Kings 19:36; Jonah 1:2; 3:1-4:11; Nahum 1:1',
    says: '',
    link: '/atlas/#tool=ane&place=Nineveh',
  },
  'an event on the atlas': {
    at: '/atlas/#event=pentecost',
    menu: '.leaflet-popup .atlas-qv-btn',
    kind: 'other',
    name: 'Day of Pentecost',
    passages: 'Joel 2:28; Acts 2:4',
    says: 'three thousand are baptized',
    link: '/timeline/#event=pentecost',
  },
  'a topic': {
    at: '/explorer/?topic=SHEPHERD',
    menu: '#topicHead .qva-trigger',
    kind: 'other',
    name: 'SHEPHERD',
    passages: '',
    says: 'Psalms 23:1',
    link: '/explorer/?topic=SHEPHERD',
    without: ['Search in Explorer'],
  },
  'a document': {
    at: '/sermon/',
    menu: '.sa-row[data-id="doc_vine"] [data-qv-resource]',
    kind: 'other',
    without: ['Send to Notebook', 'Send to Builder Tray', 'Add to Journey study', 'Share to a friend'],
    name: 'The True Vine',
    passages: 'John 15:1-8',
    says: 'Nothing looks so dead.',
    link: '/builder/?doc=doc_vine',
  },
};

/** What a menu offers only for what has passages. */
const OF_PASSAGES = ['Open in Reader', 'Show on Atlas', 'Show on Timeline'];
/** What it doesn't offer for a thing of this kind. */
const NOT_FOR = {
  verse: ['Open in Strong’s'],
  word: ['Save to My Library', 'Share verse card'],
  other: ['Open in Strong’s', 'Save to My Library', 'Share verse card'],
};

const STUDY = { id: 'sty_1', title: 'Sunday', items: [], created: 1, updated: 1 };
const STORAGE = {
  ...wellFilled({
    [DOCS_KEY]: filledStores()[DOCS_KEY],
    qv_journey_studies_v1: { studies: [STUDY] },
  }),
  qv_active_study_id_v1: STUDY.id,
};

/** What would leave the page is noted in its place, the last of each kind. */
interface Left {
  address?: string;
  mail?: string;
  card?: string[];
  shared?: object;
}

/**
 * Lives in the page and not in the test's process: watchLeaving puts it on the window, so only
 * functions that page.evaluate runs there can use it.
 */
declare const left: Left;

/**
 * Has to run once the page is loaded and before leftBy is called, which would throw without
 * `left`. A reload drops the object and the handlers together.
 */
async function watchLeaving(page: Page): Promise<void> {
  await page.evaluate(() => {
    const noted: Left = {};
    Object.assign(window, { left: noted });
    navigation.addEventListener('navigate', (event) => {
      // A page that changes its address without a new document goes on undisturbed, and leftBy
      // then finds the address in location. A change of the hash is noted like a real departure.
      if (event.destination.sameDocument && !event.hashChange) return;
      // Canceling keeps the page, so the next entry of the menu can be tried without opening it
      // again.
      event.preventDefault();
      // Without the origin and decoded, to compare with links as SOURCES writes them, such as
      // /read/?ref=John 3:16.
      noted.address = decodeURIComponent(event.destination.url.slice(location.origin.length));
    });
    const openExternal = (address: string) => {
      // Decoding twice also resolves escapes within escapes: %2520 becomes %20, and then a blank.
      // A bare % that is left after the first pass would make the second one throw.
      noted.mail = decodeURIComponent(decodeURIComponent(address));
    };
    Object.assign(window, { qvDesktop: { openExternal } });
    window.QvShareWithFriend = { open: (options) => Object.assign(noted, { shared: options?.snapshot }) };
    window.QvVerseShare = {
      ...window.QvVerseShare,
      // Just this method is replaced, the others stay. Its arguments are noted as a list, so their
      // order is checked, too: the name, then the text.
      share: async (...card: string[]) => Object.assign(noted, { card }),
    } as never;
  });
}

const entriesOf = (page: Page) => page.locator('.qva-item-lbl');

/** Opens a thing's menu. A page that is still moving to its place closes it. */
const openMenu = (page: Page, menu: string) =>
  expect
    .poll(async () => {
      const opener = page.locator(menu).first();
      await opener.scrollIntoViewIfNeeded();
      // Dispatched instead of clicked, so that it reaches the opener without Playwright waiting
      // for it to be visible, still and uncovered.
      await opener.dispatchEvent('click');
      return entriesOf(page).count();
    })
    .toBeGreaterThan(0);

/**
 * Opens the menu anew and chooses the entry with exactly this label. Both steps are repeated
 * together, for up to a minute, because the menu may close between them; repeating the click alone
 * would wait for an entry that is gone. The short timeout of the click is what lets the next try
 * begin.
 */
async function sendBy(page: Page, menu: string, label: string): Promise<void> {
  const entry = entriesOf(page).getByText(label, { exact: true });
  const choose = async () => {
    await openMenu(page, menu);
    await entry.click({ timeout: 3000 });
  };
  await vi.waitFor(choose, { timeout: 60_000 });
}

const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());
/** What has left the page, with the address that is open now. */
const leftBy = (page: Page) =>
  page.evaluate(() => ({
    address: decodeURIComponent(location.href.slice(location.origin.length)),
    ...left,
  }));
/**
 * Undefined as long as the page has no BuilderTray; a poll takes that for "not there yet" and asks
 * again.
 */
const trayOf = (page: Page) => page.evaluate(() => window.BuilderTray?.items());

/**
 * Asks for the texts in this order, with anything between them. The flag `s` lets the dot match
 * line breaks, too, without which texts on different lines wouldn't be found.
 */
const containing = (...texts: string[]) =>
  expect.stringMatching(new RegExp(texts.map(escapeRegExp).join('.*'), 's'));

interface Arrival {
  /** What the destination has by now. */
  has(page: Page): unknown;
  /** What it must have of the thing, and nothing else, however often that was sent. */
  expected(sent: Sent): unknown;
  /**
   * Looked for after the first sending alone, as the second may be told something else.
   */
  notice?: RegExp;
}

/**
 * The keys are the menu's labels in the order in which it shows them: the first test compares that
 * order as well, so a new entry belongs in its place here.
 */
const ARRIVALS: Record<string, Arrival> = {
  'Open in Reader': {
    has: leftBy,
    // The reader itself only turns its page.
    expected: ({ passages }) => ({
      address: expect.stringMatching(`^/read/[?#]ref=${escapeRegExp(passages)}$`),
    }),
  },
  'Open in Strong’s': {
    has: leftBy,
    // The number stands before the first blank: 'G26 · ἀγάπη …' leads to /strongs/?s=G26.
    expected: ({ name }) => ({ address: `/strongs/?s=${name.split(' ')[0]}` }),
  },
  'Search in Explorer': {
    has: leftBy,
    // A word is searched by its first meaning, the third piece of its name: 'G26 · ἀγάπη (agápē) —
    // love · charity · dear' gives q=love. Others go by the first piece, which for a verse is the
    // whole reference.
    expected: ({ kind, name }) => ({
      address: `/explorer/?mode=${kind === 'verse' ? 'search' : 'standard'}&q=${name.split(/ — | · /)[kind === 'word' ? 2 : 0]}`,
    }),
  },
  'Show on Atlas': {
    has: leftBy,
    // An event or a place, told by its link, is shown as itself: /timeline/#event=pentecost
    // becomes /atlas/#event=pentecost. The passages of an event are a verse that links to the
    // reader, so they are shown by reference, like the rest.
    expected: ({ kind, passages, link }) => ({
      address:
        /^.(atlas|timeline)/.test(link) && kind === 'other'
          ? link.replace('timeline', 'atlas')
          : `/atlas/#ref=${passages}`,
    }),
  },
  'Show on Timeline': {
    has: leftBy,
    // Just an event opens as itself here. A place, whose link leads to the atlas, is looked up by
    // its passages.
    expected: ({ passages, link }) => ({
      address: link.startsWith('/timeline') ? link : `/timeline/?q=${passages}`,
    }),
  },
  'Open in Split': {
    // Decoded once more than leftBy does it, so that a link that is escaped within the address
    // reads as it does in SOURCES.
    has: async (page) => decodeURIComponent((await leftBy(page)).address ?? ''),
    // The end of the address is what counts: the link must follow &R= with nothing behind it.
    expected: ({ link }) => expect.stringMatching(`&R=${escapeRegExp(link)}$`),
  },
  'Send to Notebook': {
    has: (page) => page.evaluate(() => window.BibleNotebook?.list()),
    // The text is asked of the first card alone, and the others may have any: for 'Joel 2:28; Acts
    // 2:4', 'pour out my spirit' must stand under Joel.
    expected: ({ name, says }) => [
      // The notebook calls a whole chapter "Psalms Chapter 150", and a list has no blanks there. Each book has a card.
      {
        refs: name.split('; ').map((ref, at) => ({ ref: inNotebook(ref), text: containing(at ? '' : says) })),
      },
    ],
    notice: /to a new noteUndo$/,
  },
  'Send to Builder Tray': { has: trayOf, expected: inTray },
  'Save to My Library': {
    has: (page) => page.evaluate(() => window.ZanLibrary?.list('bookmark')),
    expected: ({ name }) => [{ ref: name }],
  },
  'Add to Journey study': {
    has: (page) => page.evaluate(() => window.JourneyStudies?.getActive()?.items),
    // A study item for a verse needs no address, as its label is the reference; `extra` must then
    // be null and not just missing.
    expected: ({ name, kind, link }) => [{ label: name, extra: kind === 'verse' ? null : { url: link } }],
    notice: /^Added to Sunday$/,
  },
  'Save to Message Bank': {
    has: (page) => page.evaluate(() => window.MessageBank?.list()),
    // A verse keeps its reference in one piece, even where that has several parts, and has no link
    // expected. The passages of anything else make one reference for each group that byChapter
    // returns.
    expected: ({ kind, name, passages, says, link }) => [
      {
        title: name,
        body: containing(says),
        verseRefs:
          kind === 'verse'
            ? [{ ref: passages }]
            : byChapter(readPassages(passages)).map((inChapter) => ({ ref: writePassages(inChapter) })),
        ...(kind !== 'verse' && { link }),
      },
    ],
  },
  'Copy link': {
    has: async (page) => decodeURIComponent(await copied(page)),
    // The link must begin with the public address, not with the origin of the page under test.
    expected: ({ link }) => WEBSITE_URL + link,
  },
  'Copy text': {
    has: copied,
    // The order is part of the check: a verse ends with its reference on a line of its own, while
    // a word has its name before the text.
    expected({ kind, name, passages, says, link }) {
      if (kind === 'verse') return containing(says, `\n— ${name}`);
      // A document begins with what it is about.
      return link.startsWith('/builder')
        ? containing(name, passages, says)
        : containing(name, says, passages);
    },
  },
  'Share verse card': { has: leftBy, expected: ({ name, says }) => ({ card: [name, containing(says)] }) },
  'Share to a friend': {
    has: leftBy,
    expected: ({ name, passages, says }) => ({
      shared: { title: name, ref: passages, text: containing(says) },
    }),
  },
  Email: {
    has: leftBy,
    // The first text is one unbroken piece, so the subject has to be the name and nothing more.
    expected: ({ name, says }) => ({ mail: containing(`mailto:?subject=${name}&body=`, says) }),
  },
  'Open in Builder': {
    // Both are read, since a document or a topic opens by its address alone, while other things
    // travel in the tray. The item's id isn't known beforehand, so the pattern for their address
    // ends at "item=".
    has: async (page) => ({ ...(await leftBy(page)), tray: await trayOf(page) }),
    expected(sent) {
      if (sent.link.startsWith('/builder')) return { address: sent.link };
      if (isTopic(sent.link)) return { address: `/builder/#topic=${sent.name}` };
      return { address: expect.stringMatching(/^.builder.index.html.tray=1&item=/), tray: inTray(sent) };
    },
  },
};

const isTopic = (link: string) => link.startsWith('/explorer/?topic=');

/**
 * Spells a reference as the notebook does. A blank between a name without digits and a closing
 * number gets the word: 'Psalms 150' becomes 'Psalms Chapter 150', while 'John 3:16' stays. The
 * blank after a verse's comma goes: 'Romans 8:28, 38-39' becomes 'Romans 8:28,38-39'.
 */
const inNotebook = (name: string) =>
  name.replace(/(?<=^\D+) (?=\d+$)/, ' Chapter ').replace(/(?<=:\d+), /, ',');

/**
 * Has to stay a function declaration: ARRIVALS takes it as a value while the module is still being
 * evaluated, and a const down here would throw there. A word counts as one by its number and
 * definition; the dictionary's H5799 has `isArticle` and so goes as text with a link back.
 */
function inTray({ kind, name, passages, says, link, isArticle }: Sent): unknown {
  if (kind === 'verse') return [{ kind: 'verse', ref: name }];
  if (kind === 'word' && !isArticle)
    return [{ kind: 'word', payload: { strong: name.split(' ')[0], def: containing(says) } }];
  return [{ kind: 'text', label: name, text: containing(says, passages), meta: { link } }];
}

test.each(Object.entries(SOURCES))(
  '%s arrives wherever its menu sends it',
  async (_, { at, within, menu, without = [], ...sent }) => {
    const page = await openPage(at, { storage: STORAGE });
    if (within) await page.locator(within).first().click();
    await openMenu(page, menu);
    const offered = await entriesOf(page).allTextContents();
    await page.keyboard.press('Escape');
    await watchLeaving(page);

    // Three reasons add up: the page, the kind, and a lack of passages. For 'an event' that makes
    // 'Show on Timeline' and the three labels of NOT_FOR.other.
    const lacking = [...without, ...NOT_FOR[sent.kind], ...(sent.passages ? [] : OF_PASSAGES)];
    const isOffered = (label: string) => !lacking.includes(label);
    // A soft failure lets the run go on, so that the entries that are there are still tried.
    expect.soft(offered).toEqual(Object.keys(ARRIVALS).filter(isOffered));
    // Collected, so that one run names all the labels that don't arrive. A menu that can't be
    // opened or lacks the entry still ends the test, as sendBy stands outside the `try`.
    const failures: string[] = [];
    for (const label of offered) {
      // A label without a key in ARRIVALS throws here.
      const { has, expected, notice } = ARRIVALS[label] as Arrival;
      for (const time of ['once', 'twice']) {
        // Otherwise the address of an earlier sending would pass for this one. Once it is gone,
        // leftBy falls back on the page's own location.
        await page.evaluate(() => delete left.address);
        await sendBy(page, menu, label);
        const toast = () => page.locator('.hub-toast').textContent();
        try {
          if (notice && time === 'once') await expect.poll(toast).toMatch(notice);
          // toMatchObject wants lists of equal length, so a second copy of a bookmark or card
          // fails although the first one matches. Wrapped in `got`, texts, lists and objects all
          // go through the same matcher.
          await expect.poll(async () => ({ got: await has(page) })).toMatchObject({ got: expected(sent) });
        } catch {
          // JSON.stringify returns undefined for undefined, hence the `?.` before the cut.
          failures.push(`${label}, ${time}: ${JSON.stringify(await has(page))?.slice(0, 300)}`);
        }
      }
    }
    expect(failures).toEqual([]);

    const { shared } = await leftBy(page);
    // There is nothing shared where the menu has no 'Share to a friend', as for a document.
    if (!shared) return;
    // What a friend imports leads back to the thing.
    const gift = {
      id: '1',
      sender_name: 'Ann',
      message: 'For Sunday',
      doc_type: 'qv_resource',
      doc_snapshot: shared,
    };
    // The very snapshot that the page handed to the sharing goes into the gift, so sender and
    // receiver are tested against each other.
    const note = receivedNote(gift as InboxItem);
    expect(note).toMatchObject({ title: sent.name, gift: 'From Ann: “For Sunday”' });
    // Those of several books are there one by one.
    const links = sent.kind === 'verse' ? sent.link.replaceAll('; ', '\n/read/?ref=') : sent.link;
    // For the passages of an event, '/read/?ref=Joel 2:28; Acts 2:4' is two lines by now, so two
    // cards are expected, in this order.
    expect(note.refs.map((card) => decodeURIComponent(cardLink(card)))).toEqual(links.split('\n'));
  },
);

test('a passage that two tools have sent is there once', async () => {
  const { at, menu, ...sent } = SOURCES['a list of verses in the dictionary'] as Source;
  const page = await openPage(at, { storage: STORAGE });
  // What the second notice calls each destination. The note in the notebook goes by the passage's
  // name, hence the quotation marks.
  const places = {
    'Send to Notebook': `“${sent.name}”`,
    'Send to Builder Tray': 'the Builder Tray',
    'Save to My Library': 'My Library',
    'Add to Journey study': STUDY.title,
    'Save to Message Bank': 'the Message Bank',
  };
  const expectThere = (label: string) => {
    const { has, expected } = ARRIVALS[label] as Arrival;
    // The label is there to be seen in a failure: the expected object doesn't have it, so it isn't
    // compared.
    return expect.poll(async () => ({ label, got: await has(page) })).toMatchObject({ got: expected(sent) });
  };
  for (const label of Object.keys(places)) {
    await sendBy(page, menu, label);
    await expectThere(label);
  }
  // The reader is a new page, which can know of the first sending only from what was stored.
  await page.goto(sent.link);
  for (const [label, place] of Object.entries(places)) {
    await sendBy(page, '.qv-verse-action', label);
    await expect
      .poll(() => page.locator('.hub-toast').textContent())
      .toBe(`${sent.name} is already in ${place}`);
    // The notice alone proves little: the list must also still have just the one thing.
    await expectThere(label);
  }
});

const KEEPING = [
  'Send to Notebook',
  'Send to Builder Tray',
  'Save to My Library',
  'Add to Journey study',
  'Save to Message Bank',
];

test('of what storage refuses nobody says that it was taken, or is there already', async () => {
  const { at, menu } = SOURCES['a verse of the reader'] as Source;
  const page = await openPage(at, { storage: STORAGE });
  await openMenu(page, menu);
  // Storage runs out only now, when the menu has already been open once, so that it is the sending
  // that meets it.
  await exhaustAll(page);
  // A handle to a list that lives in the page: each evaluate sees its present length, not that of
  // a copy.
  const told = await collectToasts(page);
  for (const label of KEEPING)
    for (const _ of ['once', 'twice']) {
      // The refusals all read alike, so the text can't tell a new one from the last. A longer list
      // can.
      const before = await told.evaluate(({ length }) => length);
      await sendBy(page, menu, label);
      await expect.poll(() => told.evaluate(({ length }) => length)).toBeGreaterThan(before);
    }
  // The ten sendings must shrink to one message; a single "Saved" or "already" among them would
  // add a second.
  expect([...new Set(await told.jsonValue())]).toEqual(['Storage is full: this could not be saved.']);
});

test('what finds room in the device’s database alone is said to be taken, and to be there already', async () => {
  const { at, menu } = SOURCES['a verse of the reader'] as Source;
  const page = await openPage(at, { storage: STORAGE });
  await openMenu(page, menu);
  // Unlike exhaustAll above, this is to leave the database room. Each entry must therefore report
  // success at the first sending and "already" at the second.
  await exhaustStorage(page);
  for (const label of KEEPING)
    for (const news of [/^(?:Added|Saved|Bookmarked) /, / already /]) {
      await sendBy(page, menu, label);
      await expect.poll(() => page.locator('.hub-toast').textContent(), { message: label }).toMatch(news);
    }
});

test.each([
  ['a range of the reader', '[title="Pin to session research tray"]'],
  ['verses that stand apart', '[title="Pin to session research tray"]'],
  ['a passage over the end of a chapter', '[title="Pin to session research tray"]'],
  ['a verse of the concordance', '.collab-vcard-pin'],
  ['a verse that the Explorer has found', '.exp-collab-pin-btn'],
  ['a word of the concordance', '.collab-lex-pin'],
  ['an entry about several words', '.collab-ws-pin'],
  ['an event', '.tl-collab-pin'],
  ['an event on the atlas', '.atlas-collab-pin'],
  ['a place', '.atlas-collab-pin'],
])(
  '%s that is pinned in a session is there once, and is filed into a study as its menu files it',
  async (source, pin) => {
    const { at, kind, name, link } = SOURCES[source] as Source;
    const page = await openPage(at, await signedIn(await signUpAs('Ann')));
    // The account is awaited first, so that the session starts with somebody signed in.
    await page.evaluate(async () => {
      await window.CloudAccount?.ready;
      await window.QvCollab?.startSession();
    });
    const toast = () => page.locator('.hub-toast').textContent();
    await page.locator(pin).first().click();
    await expect.poll(toast).toMatch(/ pinned to session$/);
    await page.locator(pin).first().click();
    await expect.poll(toast).toBe('Already pinned to the session');

    const pins = await page.evaluate(() => window.QvCollab?.getTrayItems());
    // The pins come out of the page, but are turned into study items here, by the app's own
    // functions.
    const items = pins?.map((one) => itemOfThing(thingOf(resourceOfPin(one))));
    const linked = items?.map((item) => ({
      ...item,
      extra: item.extra && { url: decodeURIComponent(item.extra.url) },
    }));
    // One element, though the pin was pressed twice: a duplicate would change the length and fail.
    expect(linked).toMatchObject([
      {
        extra: kind === 'verse' ? null : { url: link },
        // The lexicon has the rest of a word's name.
        label: kind === 'word' ? expect.stringContaining(name.split(' ')[0] ?? '') : name,
      },
    ]);
  },
);

test('a topic has buttons of its own, too, and arrives by those', async () => {
  const page = await openPage('/explorer/?topic=ANGER', { storage: STORAGE });
  const link = '/explorer/?topic=ANGER';
  // The first pass adds the topic. The second comes after a reload, so it must find the topic in
  // what was stored, not in the page's memory.
  for (const notice of ['Added ANGER to Builder Tray', 'ANGER is already in the Builder Tray']) {
    await page.locator('#topicToTray').click();
    await expect.poll(() => page.locator('.hub-toast').textContent()).toBe(notice);
    expect(await trayOf(page)).toMatchObject([
      { kind: 'text', label: 'ANGER', text: containing('James 1:19'), meta: { link } },
    ]);
    expect(await page.locator('.bt-label a').first().getAttribute('href')).toBe(link);
    await page.reload();
  }
  await page.getByText('Open in Builder').click();
  await page.waitForURL('**/builder/#topic=ANGER');
  // The address would be right for an empty builder, too, so a verse of the topic has to show.
  await expect.poll(() => page.getByText('James 1:19').count()).toBeGreaterThan(0);
});

/*
 * Checks what becomes of a shared resource on screen: how `viewResource` answers a press on a
 * link, and what `snapshotView` makes of stored snapshots. The dialog is mocked, so the first test
 * hands the viewer a bare `EventTarget` and fires the click itself. The others turn the view into
 * JSON and pick out fragments by pattern, which checks their order and their number at once.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { verseParagraph } from '../../builder/core/rich-text/tree';
import type { CollabResource } from '../core/rows';
import { snapshotView } from './snapshot-view';
import { viewResource } from './viewer';

/**
 * `vi.mock` is moved above the imports, so its factory can only use what `vi.hoisted` has made
 * just as early.
 */
const openDialog = vi.hoisted(() => vi.fn());
vi.mock('../../lib/ui/overlays/dialog', () => ({ openDialog }));
afterEach(() => vi.unstubAllGlobals());

/** A link in the text that is being read. */
class Link {
  /**
   * Answers to whatever selector is asked for, so the press counts as one on a link in the
   * snapshot.
   */
  closest = () => this;
  getAttribute = () => '/read/?ref=Ruth%201%3A1';
}

test.each([
  ['turns the reader to it, which is seen again', {}, ['closed', 'left'], 'ref=Ruth%201%3A1'],
  ['leaves all as it is where that opens another tab', { ctrlKey: true }, [], ''],
])('a press on a verse of what was brought %s', (_, keys, told, hash) => {
  const element = new EventTarget();
  const heard: string[] = [];
  // The link leads to the path that is open already, so only the hash may change.
  const location = { pathname: '/read/', hash: '', assign: () => expect.unreachable('It loads anew.') };
  vi.stubGlobal('Element', Link);
  vi.stubGlobal('location', location);
  openDialog.mockReturnValue({ element, close: () => heard.push('closed') });
  const leave = () => heard.push('left');
  viewResource({ title: 'Goliath', snapshot: {} } as CollabResource, {
    ownerName: 'Ann',
    isOwn: false,
    leave,
  });

  const click = Object.assign(new Event('click', { cancelable: true }), keys);
  // Dispatching sets the element as target; a property of the event's own hides that.
  Object.defineProperty(click, 'target', { value: new Link() });
  element.dispatchEvent(click);
  expect([heard, location.hash, click.defaultPrevented]).toEqual([told, hash, hash !== '']);
});

test('a passage that a sermon quotes stands there once, with its name in the language of the page', () => {
  const notes = JSON.stringify({ type: 'doc', content: [verseParagraph('Juan 3:16', 'For God')] });
  const verses = [{ ref: 'John 3:16', text: 'For God' }];
  const view = JSON.stringify(snapshotView({ snapshot: { sections: [{ notes, verses }] } }));
  // The longer alternative comes first: a named quotation matches whole, and a second copy would
  // be a further match.
  expect(view.match(/\w+ 3:16 — For God|For God/g)).toEqual(['John 3:16 — For God']);
});

test('each verse of a passage that was brought is known to whoever copies it', () => {
  const verses = [{ ref: 'Luke 15:11-12', text: '15:11 Two sons\n15:12 And the younger' }];
  const view = JSON.stringify(snapshotView({ snapshot: { verses } }));
  // The quotation mark after the digits lets only single verses match: `Luke 15:11-12"` doesn't.
  expect(view.match(/Luke 15:\d+"|Two sons|And the younger/g)).toEqual([
    ...['Luke 15:11"', 'Two sons', 'Luke 15:12"', 'And the younger'],
  ]);
});

test('where the text of a sermon leads, this copy of the application has it', () => {
  const href = '/atlas/#tool=paul&place=Antioch';
  const mark = { type: 'link', attrs: { href } };
  const paragraph = { type: 'paragraph', content: [{ type: 'text', text: 'Antioch', marks: [mark] }] };
  const notes = JSON.stringify({ type: 'doc', content: [paragraph] });
  const view = JSON.stringify(snapshotView({ snapshot: { sections: [{ notes }] } }));
  // The address stands in HTML within JSON: `&` is escaped for the one, the quotation marks for
  // the other.
  expect(view).toContain(`href=\\"${href.replace('&', '&amp;')}\\"`);
});

test('each point of an outline has a heading, also without a title, and a verse in its text is a quotation', () => {
  const introduction = JSON.stringify({ type: 'doc', content: [verseParagraph('Luke 15:11', 'Two sons')] });
  const outline = { introduction, points: [{ body: 'He left' }, { title: 'Home', body: 'He came' }] };
  const snapshot = { type: 'study', writingStyle: 'teaching', teachingOutline: outline };
  const view = JSON.stringify(snapshotView({ snapshot }));
  const parts = /Introduction|<blockquote>|Two sons|1\. Teaching Point|2\. Home|He \w+/g;
  expect(view.match(parts)).toEqual([
    ...['Introduction', '<blockquote>', 'Two sons', '1. Teaching Point', 'He left', '2. Home', 'He came'],
  ]);
});

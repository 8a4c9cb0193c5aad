/*
 * Runs the page of an academy's library: holds its one state object, renders it after each change
 * and answers the view's buttons. For a signed-in user, start() first has the academy found or
 * made and chosen, and then a search fills the shelf. Borrowing and returning end in a fresh
 * search, so the cards follow the server's answer and not a guess made here.
 */
import type { CatalogItem } from '../../academy/core/records';
import { messageOf } from '../../lib/basics/errors';
import { elementById, render } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';
import { provideAcademy } from './academy-core';
import { type LibraryPage, libraryView } from './library-view';
import { academyOf } from './seed';

const academy = provideAcademy();
const page: LibraryPage = { state: 'starting', search: '', subject: undefined, borrows: [] };

/**
 * Merges the news into the shared state and renders the whole page; keys left out keep their
 * values.
 */
function show(news: Partial<LibraryPage> = {}): void {
  Object.assign(page, news);
  render(libraryView(page, { find, open, borrow, giveBack, signIn }), elementById('academyPage'));
}

const signIn = () => window.CloudAccount?.openModal('signin');

async function start(): Promise<void> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client || !window.CloudAccount?.isSignedIn()) return show({ state: 'visitor' });
  try {
    academy.choose(await academyOf(client, (progress) => show({ state: 'making', progress })));
  } catch (error) {
    return show({ state: 'failed', progress: messageOf(error) });
  }
  await find({});
}

async function find(news: Partial<Pick<LibraryPage, 'search' | 'subject'>>): Promise<void> {
  // Kept at once but not rendered, so a later call can tell that this one is out of date. A
  // subject of undefined is still a key here, which is how “All” clears the earlier choice.
  Object.assign(page, news);
  const { search, subject } = page;
  const [found, borrows] = await Promise.all([
    window.JXLibrary?.search({ query: search, facets: subject ? { subject } : {} }),
    window.JXLibrary?.borrows.listMine(),
  ]);
  // Only the latest search is shown.
  if (page.search !== search || page.subject !== subject) return;
  if (!found?.data) return show({ state: 'failed', progress: found?.error?.message });
  // A failed list of loans counts as no loans, and the titles still show.
  show({ state: 'ready', found: found.data, borrows: borrows?.data ?? [] });
}

async function borrow(item: CatalogItem): Promise<void> {
  const answer = await window.JXLibrary?.borrow(item.id);
  // A refusal comes as data with ok set to false, not as an error.
  if (answer?.data?.ok === false) toast('Somebody else has it.');
  await find({});
}

async function giveBack(borrowId: string): Promise<void> {
  await window.JXLibrary?.returnBorrow(borrowId);
  await find({});
}

async function open(item: CatalogItem): Promise<void> {
  const entry = await window.JXLibrary?.getItem(item.id);
  // Just the first file of the answer is opened, even for a title that has two.
  const [asset] = entry?.data?.assets ?? [];
  if (!asset) return toast('This title has no file.');
  const borrow = page.borrows.find((loan) => loan.item_id === item.id && loan.status === 'active');
  window.JXLibraryReader?.open({ item, asset, borrow, onReturned: () => void find({}) });
}

// Drawn before the account is known, so the page shows its loading state meanwhile.
show();
window.CloudAccount?.onAuthChange(() => void start());
void window.CloudAccount?.ready.then(start);

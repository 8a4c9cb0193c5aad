import { findRefs } from './references';

/** Where a reference stays plain text. */
const LEFT_ALONE = [
  'script, style, code, pre',
  'input, textarea, [contenteditable], .bn-editor, .bn-card, .nb-diff',
  // Verses and their names.
  '.verse, .verses, .verse-num, .refchip, .vcard .txt, .zan-vref, .zan-vhover',
  // Links and lists of them: a preview would cover the next one.
  'a, nav, header.app, .hub-topbar, .qv-collab-bar, .chapnav, .rail-entry, .zan-lib-panel, .zan-eov-panel, .acct-modal, .qj-modal',
  '.exp-lib, .qvdt-chips, .pg-card-title, .pg-xrefs > summary',
  // A press on the text of a field or a check box is for that, and what a field's hint names is only an example.
  '.hub-check, .hub-field',
  // A notice is gone before its reference could be pointed at, and a tutorial only gives examples.
  '.hub-toast, .zan-tour-card',
].join();

/** The length of the shortest text that is searched: "Jn 3" alone is too little to go by. */
const MIN_LENGTH = 5;

/** For each text whose references were marked, the nodes that now follow it. */
const marks = new WeakMap<Node, ChildNode[]>();
const changed = new Set<Node>();
const observer = new MutationObserver(noteChanges);

/** Marks the references in the text below a node. */
export function markRefs(root: Node): void {
  noteChanges(observer.takeRecords());
  for (const text of textsBelow(root)) markText(text);
  // The marks are changes of our own, and need no look.
  observer.takeRecords();
}

/** Marks what the page adds or changes from now on. */
export function watchPage(): void {
  observer.observe(document.body, { childList: true, characterData: true, subtree: true });
}

function textsBelow(root: Node): Text[] {
  const texts: Text[] = [];
  const parent = root instanceof Element ? root : root.parentElement;
  if (parent?.closest(LEFT_ALONE)) return texts;
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT, (node) =>
    node instanceof Element && node.matches(LEFT_ALONE) ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  );
  do {
    const { currentNode: node } = walker;
    if (node instanceof Text && node.length >= MIN_LENGTH) texts.push(node);
  } while (walker.nextNode());
  return texts;
}

/**
 * Marks the references in a text. The page may keep the text's node and write a new text into it, so the node stays in
 * its place with the beginning of the text, and what follows goes when the node changes.
 */
function markText(text: Text): void {
  const added: ChildNode[] = [];
  for (const { ref, index } of findRefs(text.data).reverse()) {
    const found = text.splitText(index);
    const rest = found.splitText(ref.length);
    const mark = document.createElement('span');
    mark.className = 'zan-vref';
    mark.dataset.ref = ref;
    found.replaceWith(mark);
    mark.append(found);
    added.push(mark, rest);
  }
  if (added.length > 0) marks.set(text, added);
}

function noteChanges(records: MutationRecord[]): void {
  const isWaiting = changed.size > 0;
  for (const { type, target, addedNodes } of records) {
    if (type === 'characterData') {
      for (const node of marks.get(target) ?? []) node.remove();
      marks.delete(target);
      changed.add(target);
    }
    // Templates add more comments than anything else.
    for (const node of addedNodes) if (!(node instanceof Comment)) changed.add(node);
  }
  if (!isWaiting && changed.size > 0) requestAnimationFrame(markChanges);
}

function markChanges(): void {
  const roots = [...changed];
  changed.clear();
  for (const root of roots) markRefs(root);
}

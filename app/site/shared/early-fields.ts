/**
 * On the way back, the browser would put into the page's fields what stood in them when it was left: into a note's the text of
 * another one, to be stored there with the next key. What a field shows is the page's to say; one that may be filled says so by an
 * `autocomplete` of its own.
 */
function keepFields(): void {
  for (const field of document.querySelectorAll(':is(input, select, textarea):not([autocomplete])')) {
    field.setAttribute('autocomplete', 'off');
  }
}

// The browser does so soon after the page is parsed, and leaves alone what is drawn later.
const observer = new MutationObserver(keepFields);
addEventListener('DOMContentLoaded', () => {
  keepFields();
  observer.observe(document, { childList: true, subtree: true });
});
addEventListener('load', () => setTimeout(() => observer.disconnect()));

export {};

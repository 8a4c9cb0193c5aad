/** Opens the topic that an address names. Quick Jump sends one from this page too, which changes only the fragment. */
export function followTopicLinks(): void {
  openLinkedTopic();
  window.addEventListener('hashchange', openLinkedTopic);
}

function openLinkedTopic(): void {
  const topic = new URLSearchParams(location.hash.slice(1)).get('topic');
  if (!topic) return;
  // A topic left in the address would cover the document again at every reload.
  history.replaceState(history.state, '', location.pathname + location.search);
  window.ZanExplorerOverlay?.openTopic(topic);
}

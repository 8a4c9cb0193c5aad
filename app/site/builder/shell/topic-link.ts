/** Other tools send a topic here, and Quick Jump does so from this page too, which changes only the fragment. */
export function followTopicLinks(): void {
  openLinkedTopic();
  window.addEventListener('hashchange', openLinkedTopic);
}

function openLinkedTopic(): void {
  const topic = new URLSearchParams(location.hash.slice(1)).get('topic');
  if (!topic) return;
  // Left in the address, it would cover the document again at every reload.
  history.replaceState(history.state, '', location.pathname + location.search);
  window.ZanExplorerOverlay?.openTopic(topic);
}

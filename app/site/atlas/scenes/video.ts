const TYPES: Record<string, string> = { webm: 'video/webm', mp4: 'video/mp4', m4v: 'video/mp4' };

/** Ends the video that plays now: the page plays one at a time. */
let stopLatest: (() => void) | undefined;

/** Plays a scene over a card's still picture, and gives the function that takes it away. */
export function playVideo(address: string, still: Element, onFailure: () => void): () => void {
  stopLatest?.();
  const extension = /\.(\w+)(?:[?#]|$)/.exec(address)?.[1]?.toLowerCase() ?? '';
  const node = extension === 'gif' ? movingPicture(address) : video(address, TYPES[extension], still);
  let isStopped = false;

  function stop(): void {
    isStopped = true;
    if (node instanceof HTMLVideoElement) node.pause();
    node.remove();
    if (stopLatest === stop) stopLatest = undefined;
  }

  /** Pausing refuses a start that is still under way, and that is no failure. */
  function fail(): void {
    if (isStopped) return;
    stop();
    onFailure();
  }

  node.className = 'city-still-live';
  node.ariaHidden = 'true';
  // The error of a source doesn't rise to its video.
  node.addEventListener('error', fail, { capture: true });
  still.after(node);
  stopLatest = stop;
  if (node instanceof HTMLVideoElement) node.play().catch(fail);
  return stop;
}

function movingPicture(src: string): HTMLElement {
  return Object.assign(document.createElement('img'), { src, alt: '' });
}

function video(src: string, type: string | undefined, still: Element): HTMLElement {
  const node = Object.assign(document.createElement('video'), {
    autoplay: true,
    muted: true,
    loop: true,
    playsInline: true,
    preload: 'none',
    poster: still.getAttribute('src') ?? '',
  });
  node.append(Object.assign(document.createElement('source'), { src }, type && { type }));
  return node;
}

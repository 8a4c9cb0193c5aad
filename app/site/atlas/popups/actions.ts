import type { LatLng, Popup } from 'leaflet';
import { copyAndTell } from '../../lib/export/clipboard';
import { linkOf, type Resource } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { t } from '../../lib/page/translate';
import { atlas } from '../core/page-names';
import { SOURCE } from '../core/study/hand-off';
import { visitOf } from '../engine/shown';

const BUTTONS: Record<string, (button: HTMLElement) => unknown> = {
  '.popup-builder-btn': sendToBuilder,
  '.atlas-qv-btn': (button) => window.QvActions?.menu(button, atlasResourceFromEl(button)),
  '.popup-study-btn': atlasStudyPlace,
  '.atlas-copy-coords': copyCoordinates,
};

/** Popups are markup that comes and goes, so the document listens for all of them. */
export function servePopups(): void {
  document.addEventListener('click', (event) => {
    if (!(event.target instanceof Element)) return;
    for (const [selector, act] of Object.entries(BUTTONS)) {
      const button = event.target.closest<HTMLElement>(selector);
      if (!button) continue;
      event.preventDefault();
      event.stopPropagation();
      // Nobody means to send a place twice.
      if (event.detail < 2) act(button);
    }
  });
  // A card's picture shows once it has come. Until then, and without it, the drawn scenery does.
  const showPicture = ({ target }: Event) =>
    target instanceof Element && target.matches('.city-still') && target.classList.add('loaded');
  document.addEventListener('load', showPicture, { capture: true });
}

/** A popup's markup may be older than the translations, and isn't in the page when they come. */
export function translatePopup(popup: Popup): void {
  for (const keyed of popup.getElement()?.querySelectorAll<HTMLElement>('[data-i18n]') ?? []) {
    keyed.textContent = t(keyed.dataset.i18n ?? '', keyed.textContent);
  }
}

export function atlasResourceFromEl({ dataset }: HTMLElement): Resource {
  const {
    qvType: type,
    qvId: id = '',
    qvName: title = id,
    qvStrong: strong = '',
    qvText: text = '',
  } = dataset;
  // Tools that know a place by one passage read that; the menu hands over all.
  const ref = dataset.qvRefs ?? dataset.qvRef ?? '';
  const tool = dataset.qvTool || atlas._atlasToolId;
  switch (type) {
    case 'verse':
      return { type, ref: ref || id, meta: { tool, source: SOURCE } };
    case 'event':
      return { type, id, ref, title, text, meta: { tool, source: SOURCE } };
    case 'word':
      return { type, id: strong || id, ref, text: id, meta: { tool, strong, source: SOURCE } };
    default: {
      const visit = visitOf(dataset);
      return {
        type: 'place',
        id,
        ref,
        title,
        text,
        meta: { tool, source: SOURCE, ...(strong && { strong }), ...(visit && { visit }) },
      };
    }
  }
}

export function atlasStudyPlace({ dataset }: HTMLElement): void {
  const strong = dataset.qvStrong?.replace(/[^a-z\d]/gi, '');
  location.assign(linkOf(strong ? { type: 'word', id: strong } : { type: 'topic', id: dataset.qvId }));
}

function sendToBuilder(button: HTMLElement): void {
  const { label = '', text = '' } = button.dataset;
  const menu = button.closest('.leaflet-popup')?.querySelector<HTMLElement>('.atlas-qv-btn');
  const { link } = thingOf(menu && atlasResourceFromEl(menu));
  window.BuilderTray?.pushText(label, text, { source: SOURCE, link });
}

async function copyCoordinates(button: HTMLElement): Promise<void> {
  let spot: LatLng | undefined;
  window._atlasMap?.eachLayer((layer) => {
    const isOwn =
      layer instanceof atlas.AtlasCore.L.Marker && layer.getPopup()?.getElement()?.contains(button);
    if (isOwn) spot = layer.getLatLng();
  });
  if (!spot) return window.Hub?.toast('Coordinates unavailable');
  const { lat, lng } = spot;
  const text = `${lat.toFixed(5)}, ${lng.toFixed(5)}`;
  await copyAndTell(text, text);
}

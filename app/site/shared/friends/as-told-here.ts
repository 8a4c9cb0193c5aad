import { parseLink } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { loadScript } from '../../lib/page/load-script';
import { tellingOf } from '../../timeline/core/telling';
import { entryResource } from '../../wordstudy/core/resource';
import { membersOf, plainText } from './snapshots';

/**
 * What a friend sends, with this page's own words for an event or an entry of the dictionary: the friend's page may have
 * another language. What isn't known here stays as it was sent.
 */
export async function asToldHere(snapshot: unknown): Promise<unknown> {
  const { type, id, url } = membersOf(snapshot);
  if (type === 'event') {
    if (!window.TIMELINE_EVENTS) await loadScript('/bible/timeline-events.js');
    const event = window.TIMELINE_EVENTS?.find((event) => event.id === id);
    return event ? { ...membersOf(snapshot), title: event.name, text: tellingOf(event) } : snapshot;
  }
  const { resource } = parseLink(plainText(url));
  const isEntry = (type === 'word' || type === 'wordstudy') && resource.type === 'wordstudy';
  if (!isEntry || !(await loadScript('/wordstudy/data.js'))) return snapshot;
  const entry = DATA.entries.find((entry) => entry.id === resource.id);
  return entry ? { ...membersOf(snapshot), text: thingOf(entryResource(entry)).text } : snapshot;
}

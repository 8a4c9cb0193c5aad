import { plainTitle } from '../../collab/core/copy-title';
import { contentsOf, LAYOUTS } from './contents';
import { readDoc } from './normalise';
import { withLinksForFriends } from './rich-text/tree';
import type { Doc } from './types';

/**
 * A document as others get it. What a friend said to its owner, when they sent it, stays behind, and so do links into the
 * owner's own tools, and what its title says of the session that it was kept from.
 */
export function forOthers(doc: Doc): Doc {
  const { gift: _, madeOf: __, madeFor: ___, ...text } = readDoc({ ...doc, title: plainTitle(doc) });
  for (const layout of LAYOUTS)
    for (const { value, write } of contentsOf(text, layout).fields) write(withLinksForFriends(value));
  return text;
}

/*
 * Builds the markup of the home page's cards as plain strings, one section for each group and in
 * it a card for each of its tools.
 */
import { EVERY_TOOL } from '../shared/tools/core/tools';

/** The markup of a card for each tool, by their groups. */
export function toolCards(): string {
  // Tools without a card drop out here, and the set keeps each group once, in the order of its
  // first tool.
  const groups = [...new Set(EVERY_TOOL.flatMap(({ card }) => card?.group ?? []))];
  return groups
    .map(
      (group) => `<section>
      <h2>${group.replace('&', '&amp;')}</h2>
      <div class="launcher-cards">${EVERY_TOOL.filter(({ card }) => card?.group === group)
        .map(cardOf)
        .join('')}
      </div>
    </section>`,
    )
    .join('\n    ');
}

/**
 * The card's own name goes before the tool's, and the folder is the address.
 */
function cardOf({ name, folder, card }: (typeof EVERY_TOOL)[number]): string {
  return `
        <a class="launcher-card" href="/${folder}/">
          <span class="launcher-mark" aria-hidden="true">${card?.mark}</span>
          <h3>${card?.name ?? name}</h3>
          <p>${card?.about}</p>
          <span class="launcher-arrow" aria-hidden="true">→</span>
        </a>`;
}

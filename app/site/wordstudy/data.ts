/*
 * Puts the dictionary together from the category modules and the front matter, and exports it as
 * DATA. The one array of categories settles both the list of labels and the sequence of the
 * entries, so the two cannot drift apart. All of it happens once, when the module loads, and the
 * entries come out as one flat list in which each carries the label of its category.
 */
import type { Dictionary } from './dictionary';
import { church } from './entries/church';
import { covenant } from './entries/covenant';
import { creation } from './entries/creation';
import { godhead } from './entries/godhead';
import { holiness } from './entries/holiness';
import { kingdom } from './entries/kingdom';
import { lastThings } from './entries/last-things';
import { law } from './entries/law';
import { lifeOfChrist } from './entries/life-of-christ';
import { objects } from './entries/objects';
import { places } from './entries/places';
import { prophets } from './entries/prophets';
import { salvation } from './entries/salvation';
import { spirit } from './entries/spirit';
import { wisdom } from './entries/wisdom';
import { worship } from './entries/worship';
import { frontMatter } from './front-matter';

/** The entries by category, in the order in which the page shows them. */
const categories = [
  creation,
  covenant,
  law,
  places,
  kingdom,
  wisdom,
  prophets,
  godhead,
  lifeOfChrist,
  salvation,
  holiness,
  spirit,
  church,
  worship,
  lastThings,
  objects,
];

/**
 * The category modules leave cat out of their entries, and it is filled in here from the label, so
 * a renamed label reaches its entries by itself. An entry from church, for instance, gets the cat
 * 'Apostolic Church & Mission'. The copy is shallow: words, refs and the other lists are still the
 * arrays of the category module, and changing one in place would change both.
 */
const dictionary: Dictionary = {
  ...frontMatter,
  categories: categories.map(({ label }) => label),
  entries: categories.flatMap(({ label, entries }) => entries.map((entry) => ({ ...entry, cat: label }))),
};

export { dictionary as DATA };

/**
 * This informs the type checker and creates no variable at run time. A script that uses the bare
 * name relies on DATA having been put into the global scope before it runs; a module can import
 * the export above instead.
 */
declare global {
  /** The dictionary as the later scripts of the word-study page see it. */
  const DATA: Dictionary;
}

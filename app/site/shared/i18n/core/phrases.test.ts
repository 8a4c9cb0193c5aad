/*
 * Tests the phrase lookup without a page: a small table goes into createPhrases, and texts, filled
 * templates and put-in values come out in Spanish or unchanged. Many cases are about what must not
 * be translated, such as names, quoted words and the user's own text. The last test reads the real
 * Spanish table instead.
 */
import { expect, test } from 'vitest';
import phrases from '../../locales/es-phrases.json';
import { createPhrases } from './phrases';

/**
 * A book is known by its first verse: "John 1:1" gives "Juan 1:1", and the numbers of the passage
 * at hand then take the place of " 1:1".
 */
const known = {
  Save: 'Guardar',
  'Search & replace': 'Buscar y reemplazar',
  notes: 'notas',
  'of {} verses': 'de {} versículos',
  '{}m ago': 'hace {} min',
  '“{}” is already there': '«{}» ya está',
  'Added {} to {}': 'Se añadió {} a {}',
  'John 1:1': 'Juan 1:1',
  '1 John 1:1': '1 Juan 1:1',
  'Song of Solomon 1:1': 'Cantares 1:1',
  'Eph. 1:1': 'Ef. 1:1',
  'Jude 1:1': 'Judas 1:1',
  '3 John 1:1': '3 Juan 1:1',
  'Open {}': 'Abrir {}',
};
const { text, filled, template, values } = createPhrases(known);
/**
 * A tag that hands back the literal's strings. The numbers in the places below only mark them; the
 * values are passed separately.
 */
const strings = (markup: TemplateStringsArray, ..._: unknown[]) => markup;

// "5m ago" is looked up as "{}m ago", and the 5 is put back into "hace {} min". A text with dots
// that isn't known as a whole is split at them, so "Ruth" can stay while its neighbours change.
// "constructor" stays because only the table's own keys count, not what each object inherits.
test.each([
  ['Save', 'Guardar'],
  ['☆ Save', '☆ Guardar'],
  ['5m ago', 'hace 5 min'],
  ['1,204 notes', '1,204 notas'],
  ['3 notes · Ruth · 5m ago', '3 notas · Ruth · hace 5 min'],
  ['“Save” is already there', '«Save» ya está'],
  ['“1 John 3” is already there', '«1 John 3» ya está'],
  ['1 John 1:9 · 3 notes', '1 Juan 1:9 · 3 notas'],
  ['Save the date', 'Save the date'],
  ['constructor', 'constructor'],
])('"%s" is "%s"', (english, spanish) => {
  expect(text(english)).toBe(spanish);
});

test('names stand in a text as they are, and passages by the names of their books', () => {
  const added = (...values: unknown[]) => filled(strings`Added ${0} to ${1}`, values);
  expect(added('John 3:16-18', 'Save')).toBe('Se añadió Juan 3:16-18 a Save');
  expect(added({ written: 'John 3', toString: () => 'John 3' }, 'John')).toBe('Se añadió John 3 a John');
  // "{} {}" is no phrase, so the text is put together first and "3 notes" is looked up as a whole.
  expect(filled(strings`${0} ${1}`, [3, 'notes']), 'known by its parts').toBe('3 notas');
});

test('a template keeps what is put into it, where it stands', () => {
  // title is among the attributes that are looked up and data-x isn't, so the same word changes in
  // one and stays in the other. "&amp;" is unescaped for the lookup and escaped again afterwards.
  const english = strings`<p title="Save" data-x="Save">${1} of ${2} verses
    <b>Search &amp; replace</b></p> ${3}`;
  const spanish = template(english);
  expect([...spanish]).toEqual([
    '<p title="Guardar" data-x="Save">',
    ' de ',
    ' versículos\n    <b>Buscar y reemplazar</b></p> ',
    '',
  ]);
  expect(template(english), 'or all would be drawn anew').toBe(spanish);
});

test('of what is put in, only tips and counts are looked up: the rest may be somebody’s own words', () => {
  // The five places differ in where they stand: a property, an attribute that isn't looked up, a
  // placeholder, plain text and a paragraph. Only the placeholder has any phrase looked up; in
  // plain text "3 notes" passes as a count, but "Save" doesn't.
  const place = strings`<input .value=${1} value="${2}" placeholder=${3}> ${4} <p>${5}</p>`;
  expect(values(place, ['Save', '3 notes', 'Save', '3 notes', 'Save'])).toEqual([
    ...['Save', '3 notes', 'Guardar', '3 notas', 'Save'],
  ]);
});

// A passage needs a digit somewhere, so "Jude" alone stays and "John 3; Jude" doesn't. It must
// also match to its end, which keeps "John 3 and his wife", and its book must be known, which
// keeps "Chapter 3".
test.each([
  ['Song of Solomon 2:4', 'Cantares 2:4'],
  ['John 3, 1 John 1:9, 10; John 1-3', 'Juan 3, 1 Juan 1:9, 10; Juan 1-3'],
  ['Eph. 2:8-10', 'Ef. 2:8-10'],
  ['John 3; Jude', 'Juan 3; Judas'],
  ['3 John', '3 Juan'],
  ['Jude', 'Jude'],
  ['John 3 and his wife', 'John 3 and his wife'],
  ['Chapter 3', 'Chapter 3'],
])('"%s" by itself is shown as "%s"', (passage, shown) => {
  expect(values(strings`<h2 id=${0}>${1}</h2>`, [passage, passage])).toEqual([passage, shown]);
});

test('a passage in the middle of a tip has its name, too', () => {
  // The first place is inside a tip and counts as text. The second is inside an address, which
  // would lead elsewhere if its book were renamed.
  expect(values(strings`<a title="Open ${0}" href="/${1}">`, ['John 3', 'John 3'])).toEqual([
    'Juan 3',
    'John 3',
  ]);
});

test('what is marked as written stays, also in a tip or on a button', () => {
  const place = strings`<p title=${1}></p> <button class="hub-btn-text">${2}</button>`;
  expect(values(place, [{ written: 'Save' }, { written: '3 notes' }])).toEqual(['Save', '3 notes']);
});

test('every phrase has as many places in Spanish', () => {
  // This gives one more than the number of places, which doesn't matter for comparing. With a
  // place too few in Spanish, a number would vanish from the text without an error.
  const places = (said: string) => said.split('{}').length;
  expect(Object.entries(phrases).filter(([english, spanish]) => places(english) !== places(spanish))).toEqual(
    [],
  );
});

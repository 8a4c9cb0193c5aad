import { expect, test } from 'vitest';
import { addressOf, readAddress } from './address';

const at = (address: string) => new URL(address, 'http://localhost/atlas/');

test.each([
  ['#tool=PAUL&tour=1', { tool: 'PAUL', tour: true }],
  ['#tool=paul&tour=10', { tool: 'paul' }],
  ['#place=Red+Sea', { place: 'Red Sea' }],
  ['#tool=paul&place=Tyre%20%26%20Caesarea', { tool: 'paul', place: 'Tyre & Caesarea' }],
  ['#place=100%', { place: '100%' }],
  ['?q=John+3:16', { passage: 'John 3:16' }],
  ['?ref=Acts+8#ref=Acts%202', { passage: 'Acts 2' }],
  ['?ref=Acts+8#q=Ruth', { passage: 'Acts 8' }],
  ['#event=exodus_egypt', { event: 'exodus_egypt' }],
  ['#tool=kings&event=deborah', { tool: 'kings', event: 'deborah' }],
])('%s asks for %j', (address, asked) => {
  expect(readAddress(at(address))).toEqual({
    tool: '',
    place: '',
    passage: '',
    event: '',
    measurement: '',
    note: '',
    quiz: false,
    tour: false,
    ...asked,
  });
});

test('an address that has been used keeps only what says where the page is', () => {
  expect(addressOf(at('?q=Ruth&embed=split#event=ruth'), 'ane')).toBe('/atlas/?embed=split#tool=ane');
  expect(addressOf(at('?ref=Ruth'), 'paul', 'Tyre & Caesarea')).toBe(
    '/atlas/#tool=paul&place=Tyre%20%26%20Caesarea',
  );
});

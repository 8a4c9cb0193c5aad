/*
 * Lists the tourable journeys as plain data, grouped by map set, with no coordinates of their own.
 * Each entry names the dataset of its stops, which stands on the page's window under that name, so
 * importing this table loads no stops and a reader has to look them up when it needs them.
 * `satisfies` checks every entry yet keeps the set names in the type, so asking for a set that
 * isn't listed fails to compile.
 */
import type { JourneyName } from './page';
import { BLUE, C, GREEN } from './palette';
import type { RouteDef } from './records';

/**
 * A route with its points swapped for a dataset's name. The name has to be in `JourneyName`, so a
 * misspelt one is a type error, and a new dataset must be added to that union first. The window
 * declares these datasets as optional: code that follows the name has to allow for undefined.
 */
export interface Journey extends Omit<RouteDef, 'data'> {
  /** The dataset that has its stops. */
  stops: JourneyName;
}

/** The journeys on the built-in maps, by map set: what its panel names is also what can be toured. */
export const JOURNEYS = {
  paul: [
    { key: 'j1', label: '1st Journey', color: C.j1, ref: 'Acts 13–14', stops: 'J1' },
    { key: 'j2', label: '2nd Journey', color: C.j2, ref: 'Acts 15:36–18:22', stops: 'J2' },
    { key: 'j3', label: '3rd Journey', color: C.j3, ref: 'Acts 18:23–21:17', stops: 'J3' },
    { key: 'rome', label: 'Voyage to Rome', color: C.rome, ref: 'Acts 27–28', stops: 'ROME' },
  ],
  jesus: [
    {
      key: 'early',
      label: 'Birth & Beginnings',
      color: C.gold,
      ref: 'Matt. 1–2; Luke 1–4',
      stops: 'JESUS_EARLY',
    },
    {
      key: 'galilee',
      label: 'Galilean Ministry',
      color: GREEN,
      ref: 'Matt. 4–18; Mark 1–9',
      stops: 'JESUS_GALILEE',
    },
    { key: 'feasts', label: 'Journeys to Feasts', color: BLUE, ref: 'John 2–12', stops: 'JESUS_FEASTS' },
    {
      key: 'final',
      label: 'Final Journey to Jerusalem',
      color: C.brown,
      ref: 'Luke 9–19',
      stops: 'JESUS_FINAL',
    },
    {
      key: 'passion',
      label: 'Passion & Resurrection',
      color: C.burgundy,
      ref: 'Matt. 26–28; Luke 24; John 20–21; Acts 1',
      stops: 'JESUS_PASSION',
    },
  ],
  apostles: [
    { key: 'philip', label: 'Philip', color: BLUE, ref: 'Acts 8; 21', stops: 'AP_PHILIP' },
    { key: 'peter', label: 'Peter', color: C.burgundy, ref: 'Acts 1–11; Gal. 2', stops: 'AP_PETER' },
    { key: 'john', label: 'John', color: C.gold, ref: 'Acts 3; 8; Rev. 1', stops: 'AP_JOHN' },
    { key: 'thomas', label: 'Thomas', color: GREEN, ref: 'John 20; tradition', stops: 'AP_THOMAS' },
  ],
  exodus: [{ key: 'route', label: 'Exodus Route', color: C.brown, ref: 'Exod. 12–40', stops: 'EXODUS' }],
  abraham: [
    { key: 'journey', label: 'Abraham’s Journeys', color: C.gold, ref: 'Gen. 11–22', stops: 'ABRAHAM' },
  ],
  pentecost: [
    {
      key: 'spread',
      label: 'Acts 1:8 Gospel Spread',
      color: C.burgundy,
      ref: 'Acts 1:8',
      stops: 'GOSPEL_SPREAD',
    },
  ],
} satisfies Record<string, Journey[]>;

/*
 * Maps the seven churches of Revelation 2–3 and the line that joins them. One list feeds both the
 * stops and the route, so its order is also the course of the line.
 */
import { dotRow, type MapSet, route, stops, swatchRow, viewBetween } from '../core/map-set';
import { C } from '../core/palette';
import { jStop, via } from '../core/records';
import { at } from '../core/sites';

/**
 * The order is that of the letters, and moving an entry redraws the route. The two points before
 * Pergamum bend the leg from Smyrna, and the tests require the whole line to keep to the land.
 */
export const CHURCHES = [
  jStop(
    'Ephesus',
    at.ephesus,
    'Rev. 2:1–7',
    'Tireless and sound in doctrine, but it had left its first love.',
    "The church that began with baptism in Jesus' name and the Holy Ghost (Acts 19:5–6) is called back to its “first works”.",
  ),
  jStop(
    'Smyrna',
    at.smyrna,
    'Rev. 2:8–11',
    'Poor and persecuted, yet rich: “Be thou faithful unto death, and I will give thee a crown of life.”',
  ),
  via(
    '38.50 27.22, 38.80 27.12',
    jStop(
      'Pergamum',
      at.pergamum,
      'Rev. 2:12–17',
      "It held fast his name “where Satan's seat is”, but put up with the doctrine of Balaam.",
    ),
  ),
  jStop(
    'Thyatira',
    at.thyatira,
    'Rev. 2:18–29',
    'It grew in love and service, but suffered a false prophetess to teach.',
  ),
  jStop('Sardis', at.sardis, 'Rev. 3:1–6', 'It had a name that it lived, and was dead: “Be watchful.”'),
  jStop(
    'Philadelphia',
    at.philadelphia,
    'Rev. 3:7–13',
    'With little strength it had kept his word, and he set before it an open door.',
  ),
  jStop(
    'Laodicea',
    at.laodicea,
    'Rev. 3:14–22',
    'Lukewarm and content with its wealth: “Behold, I stand at the door, and knock.”',
  ),
];

/**
 * The route is a layer of its own, so that the toggle can hide it and leave the churches. The
 * toggle's key must equal the layer's key.
 */
export const churches: MapSet = {
  id: 'churches',
  label: 'Seven Churches',
  title: 'Seven Churches of Asia',
  desc: 'The seven churches of Asia addressed in Revelation 2–3.',
  places: CHURCHES,
  layers: {
    churches: stops(CHURCHES, C.burgundy),
    churchroute: route(CHURCHES, { color: C.gold, weight: 2.5, dashArray: '6 6' }),
  },
  legendHeading: 'Legend',
  legend: [
    dotRow('churches', C.burgundy, 'Church (Rev. 2–3)'),
    swatchRow('churchroute', C.gold, 'Postal route'),
  ],
  toggles: { churchroute: 'Show connecting route' },
  view: viewBetween([37.4, 26.8], [39.5, 29.4], 50),
};

/*
 * Maps the travels of Philip, Peter, John and Thomas, keeping what Scripture tells apart from what
 * tradition adds. Each route is an ordered list of stops, and a stop known from tradition alone is
 * flagged. The lists go together through `journeys`, which returns the places, layers and legend
 * rows that the exported set spreads into itself. The flag on a stop decides whether the legs that
 * touch it are dashed, so the order of stops and the flags together shape the drawing.
 */
import { JOURNEYS } from '../core/journeys';
import { legs, type MapSet, viewBetween } from '../core/map-set';
import { type AtlasPlace, jStop, type Point, via } from '../core/records';
import { at } from '../core/sites';
import { journeys } from './journeys';

/**
 * Makes an ordinary stop and copies it with the `tradition` flag added. The reference is a fixed
 * remark instead of a passage, so there is no verse to look up; the tests list that remark among
 * the few texts allowed to lead nowhere. Changing its wording means changing it there too.
 */
function byTradition(name: string, c: Point, note: string): AtlasPlace {
  return { ...jStop(name, c, '(church tradition)', note, 'tradition — not Scripture.'), tradition: true };
}

/**
 * The text given to `via` belongs to the leg that arrives at the wrapped stop. From Azotus at
 * 31.76 34.66 the line bends at 32.00 34.82 and 32.35 34.92 before it reaches Caesarea, instead of
 * running straight. Each pair is latitude, then longitude, with a comma between pairs.
 */
export const AP_PHILIP = [
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Acts 8:1–5',
    "One of the seven, Philip left the city in the persecution that followed Stephen's death.",
  ),
  jStop(
    'Samaria (Sebaste)',
    at.samaria,
    'Acts 8:5–17',
    'He preached Christ with many signs, and there was great joy in that city.',
    'They were “baptized in the name of the Lord Jesus” and afterwards received the Holy Ghost (Acts 8:16–17).',
  ),
  jStop(
    'Gaza road',
    [31.55, 34.65],
    'Acts 8:26–39',
    'He ran to the chariot of an Ethiopian who was reading Isaiah, and preached Jesus to him.',
    '“They went down both into the water” (Acts 8:38): faith was followed at once by baptism.',
  ),
  jStop(
    'Azotus',
    [31.76, 34.66],
    'Acts 8:40',
    'Caught away by the Spirit, he was found here, and preached his way up the coast.',
  ),
  via(
    '32.00 34.82, 32.35 34.92',
    jStop(
      'Caesarea',
      at.caesarea,
      'Acts 8:40; 21:8–9',
      "Some twenty years later the evangelist, with four daughters who prophesied, was Paul's host here.",
    ),
  ),
];

/**
 * Jerusalem stands twice because Peter returns there; without the second stop the line would run
 * from Caesarea directly to Antioch. The bracketed words keep the two names distinct. Of the six
 * legs only the last, to Rome, is dashed.
 */
export const AP_PETER = [
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Acts 1–5; 12:1–17',
    'Peter preached at Pentecost, healed the lame man at the temple, and answered the council.',
    '“Repent, and be baptized every one of you in the name of Jesus Christ for the remission of sins” (Acts 2:38).',
  ),
  jStop(
    'Lydda',
    [31.95, 34.89],
    'Acts 9:32–35',
    'Aeneas rose from the bed that he had kept for eight years.',
  ),
  jStop(
    'Joppa',
    [32.05, 34.76],
    'Acts 9:36–43; 10:5–23; 11:5; Jonah 1:3; Ezra 3:7',
    "He raised Tabitha, and on a tanner's roof saw the sheet let down from heaven.",
  ),
  via(
    '32.25 34.87',
    jStop(
      'Caesarea (Cornelius)',
      at.caesarea,
      'Acts 10:24–48',
      "In a centurion's house he opened the door of faith to the Gentiles.",
      'The Holy Ghost fell on them, they spoke with tongues, and Peter commanded them to be baptized (Acts 10:44–48).',
    ),
  ),
  jStop(
    'Jerusalem (report)',
    at.jerusalem,
    'Acts 11:1–18',
    'He told the church that God had given the Gentiles the same gift, and they glorified God.',
  ),
  via(
    '33.30 35.65, 34.50 36.40, 35.60 36.35',
    jStop(
      'Antioch (Syria)',
      at.antioch,
      'Gal. 2:11–14',
      "When he drew back from the Gentiles' table, Paul withstood him to the face.",
    ),
  ),
  byTradition('Rome (tradition)', at.rome, 'Early writers say that Peter was crucified here under Nero.'),
];

/**
 * Patmos is biblical, yet both its legs are dashed, because the stop at either side is Ephesus by
 * tradition. The four legs therefore come out as one solid and three dashed.
 */
export const AP_JOHN = [
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Acts 3:1–4:22',
    'With Peter he went up to the temple, and would not cease to speak in the name of Jesus.',
  ),
  jStop(
    'Samaria',
    at.samaria,
    'Acts 8:14–25',
    'The apostles sent Peter and John to those who had believed Philip.',
    '“Then laid they their hands on them, and they received the Holy Ghost” (Acts 8:17).',
  ),
  byTradition(
    'Ephesus (tradition)',
    at.ephesus,
    'Irenaeus says that John spent his later years here, and published his Gospel.',
  ),
  jStop(
    'Patmos',
    at.patmos,
    'Rev. 1:9–11',
    "Banished “for the word of God”, he was in the Spirit on the Lord's day and saw the Revelation.",
  ),
  byTradition(
    'Ephesus (return, tradition)',
    at.ephesus,
    "He is said to have come back after Domitian's death, and to have died here in old age.",
  ),
];

/**
 * Only the first stop rests on Scripture, so neither of the two legs is solid.
 */
export const AP_THOMAS = [
  jStop(
    'Jerusalem',
    at.jerusalem,
    'John 20:24–29',
    'Thomas would not believe until he saw the print of the nails.',
    'His confession is the height of the Gospel: “My Lord and my God” (John 20:28).',
  ),
  byTradition(
    'Edessa (tradition)',
    [37.0, 39.0],
    'The church of Edessa traced its beginning to Thomas, and honoured his tomb.',
  ),
  byTradition(
    'Parthia (tradition)',
    [33.1, 44.6],
    'Eusebius says that Parthia fell to him by lot. Other accounts take him on to India.',
  ),
];

/**
 * The shorthand object hands over each list under the name of its constant, so renaming a constant
 * also changes the key that `journeys` receives.
 */
const drawn = journeys('ap_', JOURNEYS.apostles, { AP_PHILIP, AP_PETER, AP_JOHN, AP_THOMAS }, legs);

/**
 * `legend` comes after the spread and replaces the one in `drawn`, so it has to repeat those rows
 * before adding its own. The added row explains line styles and names no layer, which is allowed.
 * The places number 20, the sum of the four lists: 5, 7, 5 and 3.
 */
export const apostles: MapSet = {
  id: 'apostles',
  label: 'Apostles & Disciples',
  desc: 'Routes of Philip, Peter, John, and Thomas — biblical journeys with church tradition marked separately.',
  ...drawn,
  legend: [
    ...drawn.legend,
    { mark: 'swatch', colour: '#888', text: 'solid = biblical · dashed = tradition', opacity: 0.7 },
  ],
  note: {
    text: "Philip's route is biblical (Acts 8). Peter's Rome, John's Ephesus and Thomas' eastward path are church tradition, not Scripture, and are shown dashed. Tradition carries Thomas on to India.",
    bold: ['church tradition'],
  },
  view: viewBetween([31.5, 12.0], [42.5, 45.0]),
};

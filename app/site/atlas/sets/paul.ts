/*
 * Draws Paul's three missionary journeys and his voyage to Rome as four coloured routes on one
 * map. The lists hold stops in travel order, and most legs carry bends, because straight lines
 * between these ports and cities would cut across islands, gulfs and mountains. `journeys` picks
 * up the lists by name and builds layers, legend and check boxes; the map set adds its titles and
 * a fixed view. Some cities come back in several lists, since a route has to be complete in
 * itself.
 */
import { JOURNEYS } from '../core/journeys';
import { type MapSet, viewBetween } from '../core/map-set';
import { jStop, via } from '../core/records';
import { at } from '../core/sites';
import { journeys } from './journeys';

/**
 * Paul went home through the cities he had already visited, and the last stop shows this with nine
 * bends instead of repeated stops, so that no city is numbered twice. The bends pass close to
 * Lystra, Iconium and Pisidian Antioch (38.25 31.20 beside the stop at 38.31 31.19), reach the
 * coast near 36.85 30.65 and go on by sea. The string is in backticks because it spans two lines,
 * so a line break and spaces follow one of its commas. “Return to Antioch” is labelled “Antioch”.
 */
export const J1 = [
  jStop(
    'Antioch (Syria)',
    at.antioch,
    'Acts 13:1–3',
    'After fasting and prayer the church laid hands on Barnabas and Saul, and sent them away.',
    'The mission began with the Holy Ghost: “Separate me Barnabas and Saul” (Acts 13:2).',
  ),
  jStop(
    'Seleucia',
    [36.12, 35.93],
    'Acts 13:4',
    "From Antioch's seaport they sailed for Cyprus, the home of Barnabas.",
  ),
  via(
    '35.45 34.95',
    jStop(
      'Salamis',
      [35.18, 33.9],
      'Acts 13:5',
      'They preached in the synagogues, with John Mark as their helper.',
    ),
  ),
  via(
    '34.95 33.45, 34.78 32.95',
    jStop(
      'Paphos',
      [34.76, 32.41],
      'Acts 13:6–12',
      'Elymas the sorcerer was struck blind, and the deputy Sergius Paulus believed.',
    ),
  ),
  via(
    '34.80 32.00, 35.70 31.10',
    jStop(
      'Perga',
      [36.96, 30.85],
      'Acts 13:13; 14:25',
      'Here John Mark left them and returned to Jerusalem.',
    ),
  ),
  via(
    '37.60 30.75',
    jStop(
      'Antioch (Pisidia)',
      [38.31, 31.19],
      'Acts 13:14–52; 14:21–24',
      'Paul preached in the synagogue; when many opposed him, he turned to the Gentiles.',
    ),
  ),
  via(
    '38.20 32.00',
    jStop(
      'Iconium',
      [37.87, 32.49],
      'Acts 14:1–6,21',
      'A great multitude believed, but a plot to stone them drove the apostles on.',
    ),
  ),
  jStop(
    'Lystra',
    [37.6, 32.34],
    'Acts 14:8–21',
    'A lame man walked. The crowd first hailed the apostles as gods, and then stoned Paul.',
  ),
  jStop(
    'Derbe',
    [37.35, 33.36],
    'Acts 14:20–21',
    'At the far end of the journey they preached the gospel and taught many.',
  ),
  via(
    `37.40 32.30, 37.90 32.30, 38.25 31.20, 37.50 30.95, 36.85 30.65, 36.30 31.40, 35.65 32.80,
    35.85 34.70, 36.10 35.90`,
    jStop(
      'Return to Antioch',
      at.antioch,
      'Acts 14:21–28',
      'They went back through the same cities, ordaining elders, and sailed home from Attalia.',
    ),
  ),
];

/**
 * “Derbe / Lystra” is one stop for two cities, set halfway between their positions in J1: 37.35
 * 33.36 and 37.60 32.34 give about 37.47 32.85. Its label keeps the slash. The leg to Athens
 * swings out to 25.00 east before it returns to 23.72, so that it rounds Euboea by sea rather than
 * crossing the land. The last stop names Caesarea and Antioch but has the position of Caesarea,
 * and there the line ends.
 */
export const J2 = [
  jStop(
    'Antioch (Syria)',
    at.antioch,
    'Acts 15:35–36',
    'Paul resolved to visit the new churches. Parted from Barnabas, he set out with Silas.',
  ),
  via(
    '36.60 36.35, 37.10 36.10, 36.90 34.90, 37.55 34.60, 37.40 33.40',
    jStop(
      'Derbe / Lystra',
      [37.47, 32.85],
      'Acts 16:1–5',
      'They came overland through Cilicia, and at Lystra Timothy joined them.',
    ),
  ),
  via(
    '38.20 32.60',
    jStop(
      'Phrygia & Galatia',
      [39.0, 31.2],
      'Acts 16:6–7',
      'The Spirit forbade them to preach in Asia, or to go into Bithynia.',
    ),
  ),
  via(
    '39.65 29.80, 39.85 27.60',
    jStop(
      'Troas',
      at.troas,
      'Acts 16:8–10',
      'In a vision a man called to Paul: “Come over into Macedonia, and help us.”',
    ),
  ),
  via(
    '39.95 25.60, 40.45 25.30, 40.50 24.40, 40.92 24.42',
    jStop(
      'Philippi',
      at.philippi,
      'Acts 16:11–40; 20:6',
      'Lydia believed by the river; at midnight an earthquake opened the prison.',
      'Lydia and the jailer were baptized at once, with their households (Acts 16:15, 33).',
    ),
  ),
  via(
    '40.88 23.85, 40.68 23.50',
    jStop(
      'Thessalonica',
      at.thessalonica,
      'Acts 17:1–9',
      'For three sabbaths Paul reasoned out of the scriptures, until a mob set the city in an uproar.',
    ),
  ),
  via(
    '40.78 22.55',
    jStop(
      'Berea',
      [40.52, 22.2],
      'Acts 17:10–14',
      'Its Jews “searched the scriptures daily, whether those things were so.”',
    ),
  ),
  via(
    `40.35 22.70, 39.50 23.30, 39.50 24.50, 38.90 25.00, 38.00 24.80, 37.90 24.50, 37.50 24.10,
    37.70 23.70`,
    jStop(
      'Athens',
      [37.97, 23.72],
      'Acts 17:15–34',
      "On Mars' hill Paul declared the God whom they worshipped as unknown.",
    ),
  ),
  via(
    '38.15 23.45, 37.98 23.10',
    jStop(
      'Corinth',
      at.corinth,
      'Acts 18:1–17',
      'Paul stayed eighteen months, making tents with Aquila and Priscilla.',
      '“Many of the Corinthians hearing believed, and were baptized” (Acts 18:8).',
    ),
  ),
  via(
    '37.85 23.15, 37.80 23.60, 37.45 24.00, 37.55 24.70, 37.25 25.30, 37.85 25.90, 37.92 26.90',
    jStop(
      'Ephesus (brief)',
      at.ephesus,
      'Acts 18:18–21',
      'Sailing from Cenchrea, he left Aquila and Priscilla here and promised to return, if God willed.',
    ),
  ),
  via(
    '37.88 26.55, 37.45 26.35, 36.75 26.65, 36.20 27.00, 35.55 27.90, 34.00 31.30',
    jStop(
      'Caesarea & Antioch',
      at.caesarea,
      'Acts 18:22',
      'He landed at Caesarea, went up to greet the church, and returned to Antioch.',
    ),
  ),
];

/**
 * Galatia and Phrygia have no stops of their own here; the eight bends before Ephesus carry the
 * line through them. Paul went down to Corinth and came back through Macedonia, so the two legs
 * run close together. Their bends are set apart on purpose: at 39.60 north the way down is at
 * 22.35 east and the way back at 22.10. If one is moved, check it against the other. In the last
 * leg the bend at 33.27 35.20 is Tyre, which the stop names though it lies at Caesarea.
 */
export const J3 = [
  jStop(
    'Antioch (Syria)',
    at.antioch,
    'Acts 18:23',
    'Paul set out again through Galatia and Phrygia, strengthening all the disciples.',
  ),
  via(
    `36.60 36.50, 37.25 36.25, 37.05 35.00, 37.75 34.70, 38.05 33.00, 38.65 31.30, 38.10 30.10,
    37.85 28.60`,
    jStop(
      'Ephesus',
      at.ephesus,
      'Acts 19:1–41',
      'In more than two years all Asia heard the word, until the silversmiths raised a riot.',
      'Twelve disciples of John were baptized in the name of the Lord Jesus, and the Holy Ghost came on them (Acts 19:5–6).',
    ),
  ),
  via(
    '38.60 27.40, 39.65 27.20, 39.85 26.10, 40.30 25.95, 40.75 25.60, 40.85 24.90, 41.20 24.30',
    jStop(
      'Macedonia',
      [41.25, 23.2],
      'Acts 20:1–2; 2 Cor. 7:5–7',
      'He gave the churches much exhortation, and was comforted by the coming of Titus.',
    ),
  ),
  via(
    '40.85 22.40, 39.60 22.35, 38.85 22.30, 38.35 23.20, 38.05 23.35',
    jStop(
      'Greece (Corinth)',
      at.corinth,
      'Acts 20:2–3; Rom. 16:23',
      'In three months here he wrote to the Romans. A plot made him return through Macedonia.',
    ),
  ),
  via(
    `38.10 23.20, 38.75 22.15, 39.60 22.10, 40.70 22.25, 40.85 23.30, 41.10 24.30, 40.85 24.85,
    40.25 25.15, 39.75 25.80`,
    jStop(
      'Troas',
      at.troas,
      'Acts 20:5–12',
      'Paul preached until midnight; Eutychus fell from a window, and was restored alive.',
    ),
  ),
  via(
    '39.45 25.95, 39.42 26.35, 39.35 26.65, 38.90 26.65, 38.55 26.22, 38.10 26.22, 37.70 26.50, 37.55 27.00',
    jStop(
      'Miletus',
      [37.53, 27.28],
      'Acts 20:15–38',
      'He sent for the elders of Ephesus, and took leave of them with tears.',
      'He charged them to feed “the church of God, which he hath purchased with his own blood” (Acts 20:28).',
    ),
  ),
  via(
    `37.20 27.05, 36.90 27.40, 36.55 27.30, 36.50 28.30, 36.20 29.30, 34.30 32.00, 33.35 34.80,
    33.27 35.20, 32.90 34.85`,
    jStop(
      'Tyre & Caesarea',
      at.caesarea,
      'Acts 21:1–14',
      "At Tyre and in Philip's house he was warned of bonds, and still went on to Jerusalem.",
    ),
  ),
];

/**
 * The bends follow the ship. From Sidon they climb to 35.95 north before turning west, which takes
 * the line behind Cyprus, and after 26.45 east they stay below 35 north to pass under Crete.
 * “Syracuse & Rhegium” has the position of Syracuse; Rhegium is touched on the next leg, at the
 * bend 38.10 15.60. Moving or dropping that bend would take the line away from a place the stop
 * names, and out of the strait.
 */
export const ROME = [
  jStop(
    'Caesarea',
    at.caesarea,
    'Acts 27:1; 23:23–26:32',
    'After two years in prison and an appeal to Caesar, Paul was handed to the centurion Julius.',
  ),
  via(
    '32.90 34.65, 33.40 34.95',
    jStop('Sidon', at.sidon, 'Acts 27:3', 'Julius let him go to his friends to refresh himself.'),
  ),
  via(
    '34.50 35.30, 35.95 35.10, 35.90 33.00, 36.10 31.00',
    jStop(
      'Myra',
      [36.26, 29.98],
      'Acts 27:4–6',
      'Having sailed in the lee of Cyprus, they changed to a grain ship of Alexandria.',
    ),
  ),
  via(
    '35.95 29.40, 36.60 28.40, 36.50 27.30, 35.70 26.65, 34.90 26.45, 34.75 25.30',
    jStop(
      'Fair Havens (Crete)',
      [34.94, 24.8],
      'Acts 27:7–13',
      "Against Paul's warning they left this bay, hoping to winter at Phenice.",
    ),
  ),
  via(
    '34.65 24.20, 34.50 22.50, 34.80 19.00, 35.70 15.80',
    jStop(
      'Malta (Melita)',
      [35.93, 14.4],
      'Acts 27:14–44; 28:1–10',
      'After fourteen days of storm the ship was wrecked, and all 276 came safe to land.',
    ),
  ),
  via(
    '36.45 15.35, 36.90 15.50',
    jStop(
      'Syracuse & Rhegium',
      [37.08, 15.27],
      'Acts 28:11–13',
      'After three months they sailed in the Castor and Pollux, and stayed three days at Syracuse.',
    ),
  ),
  via(
    '37.50 15.50, 38.10 15.60, 38.30 15.70, 39.20 15.25, 40.40 14.05',
    jStop(
      'Puteoli (Italy)',
      [40.83, 14.12],
      'Acts 28:13–14',
      'They landed, found brethren, and stayed with them seven days.',
    ),
  ),
  via(
    '41.15 14.15, 41.40 13.50, 41.50 13.00',
    jStop(
      'Rome',
      at.rome,
      'Acts 28:16,30–31',
      'Met by believers on the Appian Way, Paul lived two years under guard in his own hired house.',
      'Acts ends with the kingdom of God preached in the heart of the empire, “no man forbidding him” (Acts 28:31).',
    ),
  ),
];

/**
 * The result of `journeys` is spread at once, without a constant, because nothing else here needs
 * the places: the view is a fixed box. Its corners are south-west and north-east, so it reaches
 * from 31.0 to 42.5 north and from 12.0 to 38.0 east. The westernmost bend, at 13.00, and the
 * easternmost, at 36.50, both fit. A stop added outside these limits won't widen the box, so the
 * corners must then be changed by hand.
 */
export const paul: MapSet = {
  id: 'paul',
  label: "Paul's Journeys",
  desc: 'Three missionary journeys and the voyage to Rome (Acts 13–28).',
  ...journeys('paul_', JOURNEYS.paul, { J1, J2, J3, ROME }),
  view: viewBetween([31.0, 12.0], [42.5, 38.0]),
};

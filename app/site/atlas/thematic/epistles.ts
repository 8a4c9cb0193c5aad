/*
 * Maps the New Testament letters as four groups of places, with dashed lines from where a letter
 * was written to where it was sent. The grouped places supply the place list, the dots and the
 * view, while the letter links are kept apart and become lines when the layers are built. Those
 * lines are divided by label between the Pauline and the prison layer. A separate, shorter list of
 * places serves the tour.
 */
import { dotRow, dots, line, type MapSet, route, stops, viewOf } from '../core/map-set';
import { C, GREEN } from '../core/palette';
import { jStop, type LetterLink, type RouteDef, via } from '../core/records';
import { at } from '../core/sites';
import { dashed, withAll } from './common';

/**
 * The four keys become the four layers, and `withAll` supplies the joined list read later as
 * `all`. A town may stand in two groups with its own text in each: Ephesus is in `paul` and `rev`,
 * Rome in `paul` and `prison`. The order of `rev` counts, since a line is drawn through it; the
 * two extra points given to `via` bend the stretch from Smyrna to Pergamum.
 */
const lists = withAll({
  paul: [
    jStop(
      'Rome (Romans)',
      at.rome,
      'Rom. 1:7,15–17',
      'To a church that he had not yet seen, Paul set out the gospel of the righteousness of God.',
    ),
    jStop(
      'Corinth (1–2 Corinthians)',
      at.corinth,
      '1 Cor. 1:2; 2 Cor. 1:1',
      'Two letters to a gifted and divided church, on the cross, on love and on the resurrection.',
    ),
    jStop(
      'Galatia (Galatians)',
      at.galatia,
      'Gal. 1:2; 2:16',
      'An urgent defence of justification by faith, without the works of the law. (region, approximate)',
    ),
    jStop(
      'Ephesus (Ephesians; 1–2 Timothy)',
      at.ephesus,
      'Eph. 1:1; 1 Tim. 1:3; 2 Tim. 1:18',
      'One letter on the church as the body of Christ, and two to Timothy, who had the care of it here.',
    ),
    jStop(
      'Philippi (Philippians)',
      at.philippi,
      'Phil. 1:1; 4:4',
      'Thanks for a gift, and a call to rejoice, written in bonds.',
    ),
    jStop(
      'Colossae (Colossians; Philemon)',
      at.colossae,
      'Col. 1:2; 2:9; Phlm. 1:1–2',
      'A letter on the fulness of Christ, and a plea for the runaway Onesimus.',
    ),
    jStop(
      'Thessalonica (1–2 Thessalonians)',
      at.thessalonica,
      '1 Thess. 1:1; 2 Thess. 1:1',
      "Two of Paul's earliest letters, to a young church that waited for the Lord's coming.",
    ),
    jStop(
      'Crete (Titus)',
      at.crete,
      'Titus 1:4–5',
      'Titus was left on the island to set things in order, and to ordain elders.',
    ),
  ],
  prison: [
    jStop(
      'Rome — Prison Epistles',
      at.rome,
      'Acts 28:30–31; Eph. 3:1; Phil. 1:13; Col. 4:18; Phlm. 1:9',
      "Ephesians, Philippians, Colossians and Philemon are usually dated to Paul's two years under guard here.",
    ),
  ],
  general: [
    jStop(
      'Asia Minor (1 & 2 Peter)',
      [39.6, 31.8],
      '1 Pet. 1:1; 2 Pet. 3:1',
      'Peter wrote to scattered believers in five provinces, who suffered for the name of Christ. (region, approximate)',
    ),
    jStop(
      'Pontus',
      at.pontus,
      '1 Pet. 1:1',
      'The first of the five, where the bearer of the letter may have landed. (region, approximate)',
    ),
    jStop(
      'Cappadocia',
      at.cappadocia,
      '1 Pet. 1:1',
      'The easternmost of the provinces that Peter greets. (region, approximate)',
    ),
    jStop(
      'Bithynia',
      [40.6, 30.3],
      '1 Pet. 1:1; Acts 16:7',
      "The Spirit kept Paul from it, yet by Peter's day it had churches. (region, approximate)",
    ),
    jStop(
      'Jerusalem (James)',
      at.jerusalem,
      'Jas. 1:1; Acts 15:4–29; 21:17–18',
      'From here James wrote to the twelve tribes abroad, of a faith that works.',
    ),
    jStop(
      'Asia (1, 2 & 3 John; Jude)',
      [37.45, 28.35],
      '1 John 1:1–4; 2 John 1:1; 3 John 1:1; Jude 1:1–3',
      "Tradition places John's readers around Ephesus. Where Jude's lived is not known. (region, approximate)",
    ),
  ],
  rev: [
    jStop(
      'Ephesus',
      at.ephesus,
      'Rev. 2:1–7',
      'The first of the seven letters: “Thou hast left thy first love.”',
    ),
    jStop('Smyrna', at.smyrna, 'Rev. 2:8–11', 'A letter without reproach, to a church about to suffer.'),
    via(
      '38.50 27.22, 38.80 27.12',
      jStop(
        'Pergamum',
        at.pergamum,
        'Rev. 2:12–17',
        'To the church of the martyr Antipas, with the promise of a white stone.',
      ),
    ),
    jStop('Thyatira', at.thyatira, 'Rev. 2:18–29', 'The longest of the letters: “Hold fast till I come.”'),
    jStop('Sardis', at.sardis, 'Rev. 3:1–6', 'A call to wake, and to strengthen the things that remain.'),
    jStop(
      'Philadelphia',
      at.philadelphia,
      'Rev. 3:7–13',
      'To those who had not denied his name: they shall be pillars in the temple of God.',
    ),
    jStop(
      'Laodicea',
      at.laodicea,
      'Rev. 3:14–22',
      'The last letter, to a church that was neither cold nor hot.',
    ),
  ],
});

/**
 * Each entry is one line on the map, even where it stands for two letters. The origin does not
 * settle the group: the letters to Timothy start from Rome like the prison letters, yet are drawn
 * with the other Pauline ones. They also share both ends with Ephesians, so those two lines lie on
 * top of each other.
 */
const links: LetterLink[] = [
  { label: 'Romans', ref: 'Rom. 1:1–7', from: at.corinth, to: at.rome },
  { label: '1 & 2 Corinthians', ref: '1 Cor. 1:1–2', from: at.ephesus, to: at.corinth },
  { label: 'Galatians', ref: 'Gal. 1:1–2', from: at.antioch, to: at.galatia },
  { label: 'Ephesians', ref: 'Eph. 1:1', from: at.rome, to: at.ephesus },
  { label: 'Philippians', ref: 'Phil. 1:1', from: at.rome, to: at.philippi },
  { label: 'Colossians & Philemon', ref: 'Col. 1:1–2; Phlm. 1:1', from: at.rome, to: at.colossae },
  { label: '1 & 2 Thessalonians', ref: '1 Thess. 1:1', from: at.corinth, to: at.thessalonica },
  { label: '1 & 2 Timothy', ref: '1 Tim. 1:1–3', from: at.rome, to: at.ephesus },
  { label: 'Titus', ref: 'Titus 1:1–5', from: at.ephesus, to: at.crete },
];

/**
 * The links are added after `withAll` has run, so `all` covers the four groups of places and no
 * links. The place list and the view rest on that.
 */
export const DP = { ...lists, links };

/**
 * Has its own texts and shares only the coordinates with the groups above, so rewording a town
 * there changes nothing here. The map's layers do not draw this list.
 */
export const DP_ROUTE = [
  jStop(
    'Rome',
    at.rome,
    'Acts 28:16; Rom. 1:7',
    "From his hired house Paul's letters went out to the provinces.",
  ),
  jStop(
    'Corinth',
    at.corinth,
    '1 Cor. 1:2; Rom. 16:1–2',
    "Two of Paul's letters to it are kept. Phebe, of its port Cenchrea, probably carried the one to Rome.",
  ),
  jStop('Ephesus', at.ephesus, 'Eph. 1:1; 6:21–22', 'Tychicus brought the letter, with news of Paul.'),
  jStop('Colossae', at.colossae, 'Col. 1:2; 4:7–9,16', 'Its letter was to be read in Laodicea too.'),
  jStop(
    'Galatia',
    at.galatia,
    'Gal. 1:2; 6:11',
    "One letter went round all its churches, its closing lines in Paul's own hand.",
  ),
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Acts 15; Jas. 1:1',
    'The mother church, whose council sent the first letter to Gentile believers.',
  ),
];

/**
 * The flag is set because these stops are destinations of letters and not the stages of one
 * person's travels; their order is no itinerary.
 */
export const ROUTE_EPISTLES: RouteDef = {
  key: 'links',
  label: 'Rome → the Provinces',
  color: C.rome,
  ref: 'Rom.; Eph.; Phil.; Col.',
  data: DP_ROUTE,
  isNoJourney: true,
};

/**
 * Must match the labels in `links` character for character. If 'Colossians & Philemon' were
 * reworded in one place only, its line would move to the other layer without any error. Three
 * labels cover four letters.
 */
const FROM_PRISON = ['Ephesians', 'Philippians', 'Colossians & Philemon'];

/**
 * Called once with true and once with false, it shares out the nine links with none lost or
 * doubled: three go to the prison layer and six to the Pauline one.
 */
function linkLines(fromPrison: boolean, color: string) {
  // One style object serves all the lines of a call. The dash pattern draws six units and leaves
  // six blank.
  const style = { color, weight: 2.5, dashArray: '6 6' };
  // Comparing the two booleans lets one filter serve both groups. For 'Romans' the lookup gives
  // false, so it is kept when `fromPrison` is false and dropped when it is true; for 'Philippians'
  // it is the reverse.
  return links
    .filter(({ label }) => FROM_PRISON.includes(label) === fromPrison)
    .map(({ label, ref, from, to }) =>
      line([from, to], style, { name: label, ref, note: 'Link line: author to recipient.' }),
    );
}

/**
 * The link lines sit in the same layers as the dots of their group, so they have no toggle or
 * legend row of their own. The seven churches alone use `stops` with a route, because they are
 * read in sequence; the other groups are plain dots. Each legend row repeats the colour constant
 * of its layer, and the two must be changed together.
 */
export const epistles: MapSet = {
  id: 'epistles',
  label: 'NT Epistles & Churches',
  desc: "The New Testament letters and their destinations — Paul's letters, the prison epistles, the general epistles, and the seven churches of Revelation 2–3.",
  places: DP.all,
  layers: {
    epistles_paul: [...dots(DP.paul, C.rome), ...linkLines(false, C.rome)],
    epistles_prison: [...dots(DP.prison, C.burgundy), ...linkLines(true, C.burgundy)],
    epistles_general: dots(DP.general, GREEN),
    epistles_rev: [...stops(DP.rev, C.gold), route(DP.rev, dashed(C.gold))],
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    dotRow('epistles_paul', C.rome, "Paul's letters"),
    dotRow('epistles_prison', C.burgundy, 'Prison letters (from Rome)'),
    dotRow('epistles_general', GREEN, 'General epistles'),
    dotRow('epistles_rev', C.gold, 'Rev. 2–3 churches'),
  ],
  toggles: {
    epistles_paul: "Paul's letters",
    epistles_prison: 'Prison letters',
    epistles_general: 'General epistles',
    epistles_rev: 'Seven churches',
  },
  note: {
    text: 'The dashed lines mark letter links from author to recipient. Where several letters were written is debated, so their origins are representative.',
    bold: ['representative'],
  },
  view: viewOf(DP.all),
};

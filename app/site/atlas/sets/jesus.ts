/*
 * Five stretches of Jesus' travels, written as lists of stops and turned into one map set. Order
 * matters within a list, because one line is drawn through it from first stop to last. Where a
 * straight line would mislead, `via` wraps the later of two stops with bends, given as pairs of
 * degrees north and east. `journeys` looks the lists up by name and makes the places, layers,
 * legend and check boxes from them; the last object adds title, note and view. The lists are
 * constants read while the module loads, so they must stand above that call.
 */
import { JOURNEYS } from '../core/journeys';
import { type MapSet, viewOf } from '../core/map-set';
import { jStop, via } from '../core/records';
import { at } from '../core/sites';
import { journeys } from './journeys';

/**
 * Bends run from the stop before to the stop they wrap: after Nazareth the line passes 32.40 35.15
 * and 31.95 35.12, then reaches Bethlehem. The ways into and out of Egypt have different bends,
 * such as 30.92 33.80 and 31.02 33.75, so that one line doesn't cover the other. Nazareth and
 * Jerusalem each come twice at the same point. Brackets tell the visits apart in the full name,
 * but `shortName` cuts them from the label, so “Jerusalem (age 12)” reads “Jerusalem”.
 */
export const JESUS_EARLY = [
  jStop(
    'Nazareth',
    at.nazareth,
    'Luke 1:26–27',
    'Gabriel told Mary that she would bear a son, and call his name Jesus.',
  ),
  via(
    '32.40 35.15, 31.95 35.12',
    jStop(
      'Bethlehem',
      at.bethlehem,
      'Luke 2:1–20; Matt. 2:1–11; Mic. 5:2',
      'Jesus was born in the city of David and laid in a manger. Shepherds came, and later the wise men.',
      'The child is Emmanuel, “God with us” (Matt. 1:23): God manifest in the flesh.',
    ),
  ),
  jStop(
    'Jerusalem (presentation)',
    at.jerusalem,
    'Luke 2:22–38',
    'Simeon and Anna knew the infant who was brought to the temple.',
  ),
  via(
    '31.45 34.85, 30.92 33.80, 30.75 32.50',
    jStop(
      'Egypt',
      at.egypt,
      'Matt. 2:13–15; Hos. 11:1',
      'Joseph fled from Herod by night with the child and his mother. Where they stayed is not told.',
    ),
  ),
  via(
    '30.95 32.40, 31.02 33.75, 31.45 34.50, 32.45 35.00',
    jStop(
      'Nazareth (return)',
      at.nazareth,
      'Matt. 2:19–23; Luke 2:39–40',
      'Afraid of Archelaus in Judea, the family settled in Galilee, where the child grew up.',
    ),
  ),
  via(
    '32.50 35.50, 31.92 35.46',
    jStop(
      'Jerusalem (age 12)',
      at.jerusalem,
      'Luke 2:41–52',
      "His parents found him among the doctors in the temple, about his Father's business.",
    ),
  ),
  jStop(
    'Bethabara / beyond Jordan',
    at.bethabara,
    'John 1:28–34; Matt. 3:13–17; Mark 1:9–11; Luke 3:21–22',
    'Jesus was baptized by John, and the Spirit descended on him like a dove.',
    '“The same is he which baptizeth with the Holy Ghost” (John 1:33).',
  ),
  via(
    '31.78 35.42',
    jStop(
      'Wilderness (temptation)',
      at.judeanWilderness,
      'Matt. 4:1–11; Mark 1:12–13; Luke 4:1–13',
      'After forty days of fasting he answered the tempter three times: “It is written.”',
    ),
  ),
];

/**
 * The position in the array decides the route, not the chapter in the reference: the feeding of
 * the 4,000 (Matt. 15) comes after the Transfiguration (Matt. 17). Sorting by reference would
 * redraw the line. The leg from Tyre first climbs to 33.45 north and then turns east to 35.88, so
 * that it comes down into the Decapolis from above. “Gadara / Gergesenes” is labelled “Gadara”
 * because `shortName` names that very ending; “Tyre & Sidon” matches no rule and stays whole.
 */
export const JESUS_GALILEE = [
  jStop(
    'Nazareth',
    at.nazareth,
    'Luke 4:16–30; Matt. 13:54–58; Mark 6:1–6',
    'He read from Isaiah in the synagogue, and his own town thrust him out.',
  ),
  jStop(
    'Cana',
    [32.82, 35.3],
    'John 2:1–11; 4:46–54',
    'At a wedding he turned water into wine, the beginning of his miracles.',
  ),
  via(
    '32.86 35.49',
    jStop(
      'Capernaum',
      at.capernaum,
      'Matt. 4:13; 17:24–27; Mark 1:21–34; 2:1; 9:33; Luke 4:31–41; 7:1–10; John 6:24–59',
      'He made this town his home, and called fishermen and a publican to follow him.',
    ),
  ),
  via(
    '32.90 35.59',
    jStop(
      'Bethsaida',
      at.bethsaida,
      'Mark 8:22–26; Luke 9:10–17',
      'He healed a blind man here, and fed five thousand in a desert place nearby.',
    ),
  ),
  jStop('Chorazin', at.chorazin, 'Matt. 11:20–22', 'It saw many of his mighty works, and did not repent.'),
  via(
    '32.86 35.51',
    jStop(
      'Magdala',
      at.magdala,
      'Matt. 15:39; Luke 8:2',
      'Mary, out of whom went seven devils, followed him from here to the cross and the tomb.',
    ),
  ),
  jStop(
    'Nain',
    [32.63, 35.35],
    'Luke 7:11–17',
    'At the gate he met a funeral, and gave a widow back her only son.',
  ),
  via(
    '32.85 35.17, 33.10 35.20',
    jStop(
      'Tyre & Sidon',
      at.tyre,
      'Matt. 15:21–28; Mark 7:24–30',
      'In these coasts a woman of Canaan asked for the crumbs, and her daughter was healed.',
    ),
  ),
  via(
    '33.45 35.45, 33.05 35.88',
    jStop(
      'Decapolis',
      [32.55, 35.85],
      'Mark 5:20; 7:31–37',
      'Returning through the ten cities, he opened the ears of a deaf man: “Ephphatha.”',
    ),
  ),
  jStop(
    'Gadara / Gergesenes',
    [32.65, 35.68],
    'Matt. 8:28–34; Mark 5:1–20',
    'He freed the man who lived among the tombs, and the swine ran into the sea.',
  ),
  via(
    '32.95 35.76',
    jStop(
      'Caesarea Philippi',
      [33.25, 35.69],
      'Matt. 16:13–20; Mark 8:27–30',
      'Peter confessed: “Thou art the Christ, the Son of the living God.”',
      'Peter was given the keys of the kingdom, and used them at Pentecost (Matt. 16:19; Acts 2:38).',
    ),
  ),
  via(
    '33.10 35.50, 32.85 35.44',
    jStop(
      'Mt. of Transfiguration (tradition)',
      at.tabor,
      'Matt. 17:1–9; Mark 9:2–9; Luke 9:28–36',
      'His face shone as the sun, and Moses and Elijah talked with him.',
      'When the law and the prophets had spoken, “they saw no man, save Jesus only” (Matt. 17:8).',
    ),
  ),
  via(
    '32.67 35.55',
    jStop(
      'Feeding of 4,000 (region)',
      [32.7, 35.65],
      'Matt. 15:32–39; Mark 8:1–10',
      'Seven loaves and a few fishes fed a crowd that had stayed with him three days.',
    ),
  ),
];

/**
 * Jerusalem comes three times here, as stops 2, 5 and 6, all at the same point and all labelled
 * “Jerusalem”, so the full names must stay distinct. Between 5 and 6 the line has no length. The
 * first way south keeps near 35.5 east, from 32.86 down to 31.86 north, and so follows the Jordan
 * valley. The later one bends at 35.42 and 35.36, farther west, which keeps the two apart.
 */
export const JESUS_FEASTS = [
  jStop(
    'Capernaum',
    at.capernaum,
    'John 2:12',
    'He stayed a few days with his mother, his brethren and his disciples before the passover.',
  ),
  via(
    '32.86 35.49, 32.65 35.53, 32.20 35.52, 31.86 35.48',
    jStop(
      'Jerusalem (Passover)',
      at.jerusalem,
      'John 2:13–25; 3:1–21',
      'He cleansed the temple, and told Nicodemus by night that a man must be born again.',
    ),
  ),
  jStop(
    'Sychar (Samaria)',
    [32.22, 35.29],
    'John 4:4–42',
    "At Jacob's well he offered a woman of Samaria living water.",
    '“God is a Spirit: and they that worship him must worship him in spirit and in truth” (John 4:24).',
  ),
  jStop(
    'Galilee',
    at.galilee,
    'John 4:43–54',
    'The Galileans received him, having seen what he did at the feast.',
  ),
  via(
    '32.50 35.42, 32.05 35.36',
    jStop(
      'Jerusalem (feast)',
      at.jerusalem,
      'John 5:1–18',
      'At the pool of Bethesda he healed, on the sabbath, a man who had been ill thirty-eight years.',
    ),
  ),
  jStop(
    'Jerusalem (Tabernacles)',
    at.jerusalem,
    'John 7:2–39; 8:1–10:39',
    'On the last day of the feast he cried: “If any man thirst, let him come unto me, and drink.”',
    '“This spake he of the Spirit, which they that believe on him should receive” (John 7:39).',
  ),
  jStop(
    'Bethany',
    at.bethany,
    'John 11:1–44',
    'He wept at the grave of Lazarus, four days dead, and called him out.',
  ),
];

/**
 * Starts again in Galilee although the feasts end at Bethany. Lines are drawn for one list at a
 * time, so nothing joins the end of one to the start of the next, and a list has to bring its own
 * starting point. The bend at 32.42 35.65 takes the line across the Jordan before it turns south
 * to Perea, and the one at 31.86 35.62 holds it on the east side until it is level with Jericho.
 */
export const JESUS_FINAL = [
  jStop(
    'Galilee',
    at.galilee,
    'Luke 9:51',
    'When the time was come, “he stedfastly set his face to go to Jerusalem.”',
  ),
  jStop(
    'Samaria & Galilee borders',
    [32.5, 35.42],
    'Luke 17:11–19',
    'Ten lepers were cleansed. One, a Samaritan, turned back to give thanks.',
  ),
  via(
    '32.42 35.65',
    jStop(
      'Perea (beyond Jordan)',
      [32.05, 35.68],
      'Matt. 19:1–22; John 10:40–42',
      'He taught of marriage, blessed the children, and met the rich young man.',
    ),
  ),
  via(
    '31.86 35.62',
    jStop(
      'Jericho',
      at.jericho,
      'Luke 18:35–43; 19:1–10; Matt. 20:29–34; Mark 10:46–52',
      'A blind beggar received his sight, and Zacchaeus came down from the sycomore.',
    ),
  ),
  jStop(
    'Bethany',
    at.bethany,
    'John 12:1–8',
    'Six days before the passover, Mary anointed his feet with spikenard.',
  ),
  jStop(
    'Jerusalem (entry)',
    at.jerusalem,
    'Matt. 21:1–11; Mark 11:1–11; Luke 19:28–44; John 12:12–19',
    'He rode into the city on a colt, while the crowds cried Hosanna.',
  ),
];

/**
 * The road to Galilee and back uses the same two bends, but the second string has them in reverse,
 * since bends are listed in the direction of travel. Going south they must read 32.55 and then
 * 32.10; left in the first order, the line would run down to 32.10, up to 32.55 and down again.
 * “Bethany / Mt. Olivet” keeps its slash on the map, because `shortName` cuts only two endings
 * after a slash and this is neither.
 */
export const JESUS_PASSION = [
  jStop(
    'Bethany / Mt. Olivet',
    at.olivet,
    'Matt. 26:6–13; 26:30–56; Mark 13:3; 14:3–9; 14:26–50; Luke 22:39–46',
    'Anointed for his burial in Bethany, he prayed in Gethsemane: “Not my will, but thine, be done.”',
  ),
  jStop(
    'Jerusalem (trials)',
    at.jerusalem,
    'Matt. 26:57–68; 27:11–26; Mark 14:53–15:15; Luke 22:54–23:25; John 18:13–19:16',
    'He stood before Caiaphas, Pilate and Herod, and was delivered to be crucified.',
  ),
  jStop(
    'Golgotha (traditional)',
    at.golgotha,
    'Matt. 27:33–54; Mark 15:22–39; Luke 23:33–49; John 19:17–30',
    'He was crucified between two thieves, and said: “It is finished.”',
    '“God was in Christ, reconciling the world unto himself” (2 Cor. 5:19).',
  ),
  jStop(
    'Garden tomb (traditional)',
    [31.784, 35.23],
    'John 19:41–42; 20:1–18; Matt. 27:57–28:8; Mark 15:42–16:8; Luke 23:50–24:12',
    'On the first day of the week the stone was gone, and he called Mary by her name.',
  ),
  jStop(
    'Emmaus (traditional)',
    [31.84, 35.14],
    'Luke 24:13–35',
    'He opened the scriptures to two disciples on the road, and was known in the breaking of bread.',
  ),
  jStop(
    'Jerusalem (appearances)',
    at.jerusalem,
    'Luke 24:36–49; John 20:19–29',
    'He stood among the disciples behind shut doors, and showed them his hands and his side.',
    'He told them to tarry in the city until they were “endued with power from on high” (Luke 24:49).',
  ),
  via(
    '32.10 35.19, 32.55 35.25',
    jStop(
      'Galilee (commission)',
      at.galilee,
      'Matt. 28:16–20; John 21:1–17',
      'He met them by the lake and on a mountain, and sent them to teach all nations.',
      'The apostles kept this charge by baptizing in the name of Jesus Christ (Acts 2:38; 10:48).',
    ),
  ),
  via(
    '32.55 35.25, 32.10 35.19',
    jStop(
      'Mt. Olivet (ascension)',
      at.olivet,
      'Luke 24:50–51; Acts 1:9–12',
      'While he blessed them he was taken up, and a cloud received him.',
    ),
  ),
];

/**
 * The shorthand properties make each constant's name the key by which a journey's `stops` finds
 * its list, so renaming a constant also means changing that name in JOURNEYS. The order of places,
 * layers and legend follows JOURNEYS.jesus, not this object. With no fourth argument the lines are
 * solid, 3.5 wide. The result is kept in a constant because the view below needs its places.
 */
const drawn = journeys('jesus_', JOURNEYS.jesus, {
  JESUS_EARLY,
  JESUS_GALILEE,
  JESUS_FEASTS,
  JESUS_FINAL,
  JESUS_PASSION,
});

/**
 * The spread brings in places, layers, legend heading, legend and toggles; none of the keys
 * written out here overlaps with them. Labels lose their brackets, so “Golgotha (traditional)”
 * shows as “Golgotha”, and the note is where a reader of the map is told that such sites are
 * debated. Both phrases under `bold` stand word for word in `text`, so change them together. The
 * view is worked out from all the places, Egypt included.
 */
export const jesus: MapSet = {
  id: 'jesus',
  label: "Jesus' Travels",
  desc: "The Lord's journeys from Bethlehem to Galilee, the feasts, and the road to Calvary (Matthew–John).",
  ...drawn,
  note: {
    text: 'The Galilee, Judea and feast markers are approximate study locations. The sites of the Transfiguration, Golgotha, the tomb and Emmaus are traditional and debated.',
    bold: ['approximate study locations', 'traditional'],
  },
  view: viewOf(drawn.places),
};

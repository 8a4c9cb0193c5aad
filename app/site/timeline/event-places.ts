/** Where "Show on Atlas" leads: the name of a place, and the map set that is opened for it. */
export interface EventPlaceLink {
  /**
   * The name by which the atlas looks the place up. It needn't be spelled as on the map: "Mount
   * Carmel" finds "Carmel — Elijah's Contest", though a new name is best checked with the tests,
   * which list whatever is found outside its set. Nor need it sound like a place: hosea_prophecy
   * has "Hosea", and sodom_gomorrah has "Hebron / Mamre". Several events may share one name, as
   * five do with "Rameses / Goshen".
   */
  place: string;
  /**
   * The id of the set, taken from the outer key of the table below: ruth, in the row of david,
   * becomes { place: 'Bethlehem', tool: 'david' }. It says where to look first, not that the place
   * is there: conquest names tribes, but its Jericho is found in another set. As a plain string it
   * isn't checked by the compiler, so a set that gets a new id needs the same change in the table.
   * An event belongs under one set only, since a later row with the same id replaces the earlier
   * one.
   */
  tool: string;
}

/**
 * The place of each event, by map set. Where a set lacks the true site, its name stands here all the same: the atlas
 * goes on to a set that has it.
 */
const PLACES_BY_SET: Record<string, Record<string, string>> = {
  ane: {
    flood: 'Ararat',
    babel: 'Babylon',
    jacob_israel: 'Canaan',
    joseph_egypt: 'Memphis (Egypt)',
    judges_era: 'Canaan',
    samuel: 'Canaan',
    jonah: 'Nineveh',
    cyrus_decree: 'Babylon',
    temple_rebuilt: 'Jerusalem',
    esther: 'Susa',
    ezra_return: 'Jerusalem',
    nehemiah_walls: 'Jerusalem',
    ezra_law: 'Jerusalem',
  },
  abraham: {
    abraham_call: 'Ur',
    abrahamic_covenant: 'Hebron / Mamre',
    sodom_gomorrah: 'Hebron / Mamre',
    isaac_birth: 'Beersheba',
    isaac_offering: 'Mt. Moriah (Jerusalem)',
  },
  exodus: {
    jacob_egypt: 'Rameses / Goshen',
    israel_enslaved: 'Rameses / Goshen',
    moses_born: 'Rameses / Goshen',
    burning_bush: 'Sinai / Horeb',
    ten_plagues: 'Rameses / Goshen',
    passover: 'Rameses / Goshen',
    exodus_egypt: 'Red Sea',
    red_sea: 'Red Sea',
    sinai_law: 'Mount Sinai',
    tabernacle: 'Sinai / Horeb',
    golden_calf: 'Sinai / Horeb',
    wilderness: 'Kadesh-barnea',
    moses_death: 'Plains of Moab / Nebo',
  },
  tribes: { conquest: 'Jericho' },
  kings: {
    deborah: 'Jezreel',
    samson: 'Philistia',
    david_goliath: 'Valley of Elah',
    david_reign: "Jerusalem — Judah's Capital",
    davidic_covenant: "Jerusalem — Judah's Capital",
    kingdom_divides: 'Shechem — 1st Capital',
    fall_samaria: 'Samaria — 3rd Capital',
    hezekiah: "Jerusalem — Judah's Capital",
    josiah_reform: "Jerusalem — Judah's Capital",
    fall_jerusalem: "Jerusalem — Judah's Capital",
  },
  david: { ruth: 'Bethlehem', saul_reign: 'Gilboa (mountains)', david_anointed: 'Bethlehem' },
  solomon: { solomon_reign: 'Jerusalem — Temple Mount', temple_built: 'Jerusalem' },
  prophets: {
    elijah: 'Mount Carmel',
    elijah_taken: 'Elijah',
    elisha: 'Elisha',
    amos_prophecy: 'Amos',
    hosea_prophecy: 'Hosea',
    isaiah_ministry: 'Isaiah',
    micah_prophecy: 'Micah',
    nahum: 'Nahum',
    zephaniah: 'Jerusalem',
    habakkuk: 'Jerusalem',
    jeremiah_ministry: 'Jeremiah',
    first_exile: 'Daniel',
    daniel_babylon: 'Daniel',
    ezekiel_ministry: 'Ezekiel',
    obadiah: 'Edom',
    haggai: 'Second Temple',
    zechariah: 'Zechariah',
    malachi: 'Second Temple',
  },
  jesus: {
    john_baptist_birth: 'Judean Hill Country',
    jesus_birth: 'Bethlehem',
    flight_egypt: 'Egypt',
    jesus_temple_12: 'Jerusalem (age 12)',
    john_ministry: 'Bethabara / beyond Jordan',
    jesus_baptism: 'Bethabara / beyond Jordan',
    temptation: 'Wilderness (temptation)',
    lazarus: 'Bethany',
    triumphal_entry: 'Jerusalem (entry)',
    last_supper: 'Jerusalem (trials)',
    gethsemane: 'Bethany / Mt. Olivet',
    crucifixion: 'Golgotha (traditional)',
    resurrection: 'Garden tomb (traditional)',
    ascension: 'Mt. Olivet (ascension)',
    temple_destroyed: 'Jerusalem (entry)',
  },
  galilee: {
    disciples_called: 'Sea of Galilee',
    sermon_mount: 'Mt. of Beatitudes (trad.)',
    feeding_5000: 'Tabgha (loaves & fishes)',
    transfiguration: 'Mt. of Transfiguration (tradition)',
    great_commission: 'Galilee (commission)',
  },
  pentecost: { pentecost: 'Jerusalem' },
  apostles: { stephen_martyrdom: 'Jerusalem', peter_cornelius: 'Caesarea', james_martyrdom: 'Jerusalem' },
  paul: {
    paul_conversion: 'Damascus',
    paul_first_journey: 'Antioch (Syria)',
    jerusalem_council: 'Jerusalem',
    paul_missionary: 'Corinth',
    paul_letters: 'Ephesus',
    paul_rome: 'Rome',
  },
  churches: { john_letters: 'Ephesus', john_revelation: 'Patmos' },
};

/** The links to the atlas by the event's id. An event that has no one place has no row. */
export const EVENT_PLACES = new Map<string, EventPlaceLink>(
  Object.entries(PLACES_BY_SET).flatMap(([tool, places]) =>
    Object.entries(places).map(([id, place]) => [id, { place, tool }] as const),
  ),
);

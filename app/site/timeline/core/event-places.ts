/** Where "Show on Atlas" leads: the map set that is opened, and the place on it that tells of the event. */
export interface EventPlaceLink {
  tool: string;
  /** Empty where no place of the set tells of it: the atlas then marks the event by itself. */
  place: string;
}

/** The events by map set: those that have a place there, with its name, and the others. */
const MAPS: Record<string, { places: Record<string, string>; others?: string }> = {
  ane: {
    places: { babel: 'Babylon', esther: 'Susa' },
    others:
      'flood jacob_israel joseph_egypt jacob_egypt judges_era ruth samuel cyrus_decree temple_rebuilt ezra_return nehemiah_walls ezra_law',
  },
  abraham: {
    places: {
      abraham_call: 'Ur of the Chaldees',
      abrahamic_covenant: 'Hebron / Mamre',
      isaac_offering: 'Mt. Moriah (Jerusalem)',
    },
    others: 'sodom_gomorrah isaac_birth',
  },
  exodus: {
    places: {
      israel_enslaved: 'Rameses / Goshen',
      passover: 'Rameses / Goshen',
      exodus_egypt: 'Rameses / Goshen',
      red_sea: 'Red Sea',
      sinai_law: 'Mount Sinai',
      tabernacle: 'Sinai / Horeb',
      wilderness: 'Kadesh-barnea',
      moses_death: 'Plains of Moab / Nebo',
    },
    others: 'moses_born burning_bush ten_plagues golden_calf',
  },
  tribes: { places: {}, others: 'conquest' },
  kings: {
    places: {
      kingdom_divides: 'Shechem — 1st Capital',
      fall_samaria: 'Samaria — 3rd Capital',
      hezekiah: "Jerusalem — Judah's Capital",
      fall_jerusalem: "Jerusalem — Judah's Capital",
    },
    others:
      'deborah samson saul_reign david_anointed david_goliath david_reign davidic_covenant josiah_reform',
  },
  solomon: { places: { temple_built: 'Jerusalem — Temple Mount' }, others: 'solomon_reign' },
  prophets: {
    places: {
      elisha: 'Elisha',
      hosea_prophecy: 'Hosea',
      isaiah_ministry: 'Isaiah',
      micah_prophecy: 'Micah',
      nahum: 'Nahum',
      jeremiah_ministry: 'Jeremiah',
      first_exile: 'Daniel',
      daniel_babylon: 'Daniel',
      zechariah: 'Zechariah',
    },
    others:
      'elijah elijah_taken jonah amos_prophecy ezekiel_ministry zephaniah habakkuk obadiah haggai malachi',
  },
  jesus: {
    places: {
      jesus_birth: 'Bethlehem',
      flight_egypt: 'Egypt',
      jesus_temple_12: 'Jerusalem (age 12)',
      john_ministry: 'Bethabara / beyond Jordan',
      jesus_baptism: 'Bethabara / beyond Jordan',
      temptation: 'Wilderness (temptation)',
      lazarus: 'Bethany',
      triumphal_entry: 'Jerusalem (entry)',
      gethsemane: 'Bethany / Mt. Olivet',
      crucifixion: 'Golgotha (traditional)',
      resurrection: 'Garden tomb (traditional)',
      ascension: 'Mt. Olivet (ascension)',
    },
    others: 'john_baptist_birth last_supper temple_destroyed',
  },
  galilee: {
    places: {
      disciples_called: 'Sea of Galilee',
      sermon_mount: 'Mt. of Beatitudes (trad.)',
      feeding_5000: 'Tabgha (loaves & fishes)',
    },
    others: 'transfiguration great_commission',
  },
  pentecost: { places: { pentecost: 'Jerusalem — Upper Room / Temple' } },
  apostles: {
    places: { peter_cornelius: 'Caesarea (Cornelius)' },
    others: 'stephen_martyrdom james_martyrdom',
  },
  paul: {
    places: { paul_first_journey: 'Antioch (Syria)', paul_missionary: 'Corinth', paul_rome: 'Rome' },
    others: 'paul_conversion jerusalem_council paul_letters',
  },
  churches: { places: {}, others: 'john_letters john_revelation' },
};

/** The links to the atlas by the event's id. An event that has no one place has no row. */
export const EVENT_PLACES = new Map<string, EventPlaceLink>(
  Object.entries(MAPS).flatMap(([tool, { places, others = '' }]) => [
    ...Object.entries(places).map(([id, place]) => [id, { tool, place }] as const),
    ...(others.match(/\w+/g) ?? []).map((id) => [id, { tool, place: '' }] as const),
  ]),
);

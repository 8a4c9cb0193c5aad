import type { Point } from './records';

/** The sites that more than one map or event shows, so that all agree on where they are. */
export const at = {
  // Judah and the coast
  jerusalem: [31.78, 35.22],
  golgotha: [31.78, 35.23],
  olivet: [31.778, 35.245],
  bethany: [31.77, 35.26],
  bethlehem: [31.7, 35.2],
  hebron: [31.53, 35.09],
  beersheba: [31.24, 34.84],
  gibeon: [31.85, 35.18],
  jericho: [31.87, 35.43],
  bethabara: [31.84, 35.55],
  judeanWilderness: [31.45, 35.2],
  judea: [31.6, 35.05],
  tekoa: [31.55, 35.25],
  moresheth: [31.56, 34.85],
  lachish: [31.56, 34.85],
  libnah: [31.63, 34.87],
  elah: [31.69, 34.96],
  caesarea: [32.51, 34.89],
  // Samaria and Galilee
  bethel: [31.93, 35.22],
  shechem: [32.21, 35.28],
  samaria: [32.27, 35.2],
  megiddo: [32.58, 35.18],
  carmel: [32.67, 35.09],
  elijahsCountry: [32.46, 35.32],
  nazareth: [32.7, 35.3],
  tabor: [32.69, 35.39],
  galilee: [32.8, 35.4],
  magdala: [32.825, 35.515],
  beatitudes: [32.882, 35.555],
  capernaum: [32.88, 35.57],
  chorazin: [32.91, 35.56],
  bethsaida: [32.91, 35.63],
  hazor: [33.02, 35.57],
  dan: [33.25, 35.65],
  nebo: [31.77, 35.73],
  // Phoenicia and Syria
  tyre: [33.27, 35.21],
  sidon: [33.56, 35.38],
  damascus: [33.51, 36.29],
  tadmor: [34.55, 38.28],
  hamath: [35.13, 36.73],
  antioch: [36.2, 36.16],
  // Egypt and the wilderness
  rameses: [30.97, 31.78],
  egypt: [30.75, 31.45],
  redSea: [30.0, 32.5],
  kadesh: [30.62, 34.83],
  eziongeber: [29.56, 34.98],
  // The east
  haran: [36.86, 39.03],
  gozan: [36.83, 40.04],
  nineveh: [36.36, 43.14],
  babylon: [32.54, 44.42],
  chebar: [32.25, 45.05],
  ur: [31.0, 46.1],
  susa: [32.19, 48.26],
  ecbatana: [34.8, 48.52],
  // Asia Minor
  galatia: [38.7, 32.8],
  cappadocia: [38.72, 35.49],
  pontus: [40.65, 35.83],
  troas: [39.75, 26.17],
  ephesus: [37.94, 27.34],
  smyrna: [38.42, 27.14],
  pergamum: [39.13, 27.18],
  thyatira: [38.92, 27.84],
  sardis: [38.49, 28.04],
  philadelphia: [38.35, 28.52],
  laodicea: [37.83, 29.1],
  colossae: [37.78, 29.25],
  patmos: [37.31, 26.55],
  // The west
  philippi: [41.0, 24.28],
  thessalonica: [40.64, 22.94],
  corinth: [37.91, 22.88],
  crete: [35.3, 25.1],
  rome: [41.9, 12.5],
} satisfies Record<string, Point>;

/** The towns by which everybody finds their way, so that a map never lacks their names. */
const CAPITALS = new Set<Point>([at.jerusalem, at.samaria]);

export const isCapital = (site: Point) => CAPITALS.has(site);

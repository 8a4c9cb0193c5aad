/** Draws a text as a QR code: an SVG image that the camera of an authenticator app reads. */
export function qrCode(text: string): string {
  const rows = qrModules(Buffer.from(text));
  const side = rows.length + 8;
  const dark = rows.flatMap((row, y) => row.map((on, x) => (on ? `M${x} ${y}h1v1h-1z` : ''))).join('');
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-4 -4 ${side} ${side}" shape-rendering="crispEdges">` +
    `<path fill="white" d="M-4 -4h${side}v${side}h-${side}z"/><path d="${dark}"/></svg>`
  );
}

/** For each version, which sets the size: how many bytes guard a block against misreading, and the blocks. */
const GUARDS: [number, number][] = [
  [7, 1],
  [10, 1],
  [15, 1],
  [20, 1],
  [26, 1],
  [18, 2],
  [20, 2],
  [24, 2],
  [30, 2],
  [18, 4],
  [20, 4],
  [24, 4],
  [26, 4],
  [30, 4],
  [22, 6],
];

type Rows = (boolean | undefined)[][];

/** Rows of dark and light squares, without the margin. */
export function qrModules(text: Buffer): Rows {
  const version = GUARDS.findIndex((_, index) => text.length + 3 <= dataLength(index + 1)) + 1;
  if (version === 0) throw new RangeError('The text is too long for a QR code.');
  const size = 17 + 4 * version;
  const rows: Rows = Array.from({ length: size }, () => new Array(size).fill(undefined));
  drawMarks(rows, version);
  drawBytes(rows, withGuards(encodeText(text, version), version));
  return rows;
}

function totalLength(version: number): number {
  const marks = version === 1 ? 0 : Math.floor(version / 7) + 2;
  const aligning = version === 1 ? 0 : (25 * marks - 10) * marks - 55;
  return Math.floor(((16 * version + 128) * version + 64 - aligning - (version >= 7 ? 36 : 0)) / 8);
}

function guardsOf(version: number): [number, number] {
  return GUARDS[version - 1] as [number, number];
}

function dataLength(version: number): number {
  const [guard, blocks] = guardsOf(version);
  return totalLength(version) - guard * blocks;
}

/** The text with its length before it, filled up to the size. */
function encodeText(text: Buffer, version: number): number[] {
  const length = text.length.toString(2).padStart(version < 10 ? 8 : 16, '0');
  const content = [...text].map((byte) => byte.toString(2).padStart(8, '0')).join('');
  const bytes = (`0100${length}${content}0000`.match(/.{1,8}/g) ?? []).map((bits) =>
    parseInt(bits.padEnd(8, '0'), 2),
  );
  for (let filler = 0xec; bytes.length < dataLength(version); filler ^= 0xec ^ 0x11) bytes.push(filler);
  return bytes;
}

/** Splits the bytes into blocks, guards each, and deals them out so that a stain never hits one block alone. */
function withGuards(bytes: number[], version: number): number[] {
  const [guard, count] = guardsOf(version);
  const shortest = Math.floor(bytes.length / count);
  const firstLong = count - (bytes.length % count);
  const blocks: number[][] = [];
  for (let block = 0, start = 0; block < count; block++) {
    const end = start + shortest + (block >= firstLong ? 1 : 0);
    blocks.push(bytes.slice(start, end));
    start = end;
  }
  const deal = (parts: number[][], length: number) =>
    Array.from({ length }, (_, place) => parts.flatMap((part) => part.slice(place, place + 1))).flat();
  return [
    ...deal(blocks, shortest + 1),
    ...deal(
      blocks.map((block) => remainder(block, guard)),
      guard,
    ),
  ];
}

/** The Reed-Solomon guard of a block: what remains of it after division by the generator of that degree. */
function remainder(block: number[], degree: number): number[] {
  let generator = [1];
  for (let power = 0, root = 1; power < degree; power++, root = multiply(root, 2)) {
    const raised = [...generator, 0];
    generator = raised.map((factor, place) => factor ^ multiply(generator[place - 1] ?? 0, root));
  }
  const rest = [...block, ...new Array<number>(degree).fill(0)];
  for (let place = 0; place < block.length; place++) {
    const factor = rest[place] ?? 0;
    generator.forEach((value, offset) => {
      rest[place + offset] = (rest[place + offset] ?? 0) ^ multiply(value, factor);
    });
  }
  return rest.slice(block.length);
}

/** Multiplication in the field of 256 elements that QR codes use. */
export function multiply(a: number, b: number): number {
  let product = 0;
  for (let bit = 7; bit >= 0; bit--) {
    product = (product << 1) ^ ((product >> 7) * 0x11d);
    if ((b >> bit) & 1) product ^= a;
  }
  return product;
}

/** Everything by which a reader finds its way: corners, rulers, and how to read the rest. */
function drawMarks(rows: Rows, version: number): void {
  const size = rows.length;
  const set = (x: number, y: number, dark: boolean) => {
    const row = rows[y];
    if (row && x >= 0 && x < size) row[x] = dark;
  };
  const drawSquare = (x: number, y: number, reach: number, isDark: (distance: number) => boolean) => {
    for (let dy = -reach; dy <= reach; dy++) {
      for (let dx = -reach; dx <= reach; dx++) {
        set(x + dx, y + dy, isDark(Math.max(Math.abs(dx), Math.abs(dy))));
      }
    }
  };
  for (let place = 0; place < size; place++) {
    set(6, place, place % 2 === 0);
    set(place, 6, place % 2 === 0);
  }
  const places = alignmentPlaces(version, size);
  for (const x of places) {
    for (const y of places) {
      const inCorner = (x === 6 && (y === 6 || y === size - 7)) || (x === size - 7 && y === 6);
      if (!inCorner) drawSquare(x, y, 2, (distance) => distance !== 1);
    }
  }
  for (const [x, y] of [
    [3, 3],
    [size - 4, 3],
    [3, size - 4],
  ] as const) {
    drawSquare(x, y, 4, (distance) => distance !== 2 && distance !== 4);
  }
  // Low guard and the first mask: readers take any, and this one keeps the drawing simple.
  const format = 0b111011111000100;
  for (let bit = 0; bit < 15; bit++) {
    const dark = ((format >> bit) & 1) === 1;
    if (bit < 8) set(8, bit < 6 ? bit : bit + 1, dark);
    else set(bit === 8 ? 7 : 14 - bit, 8, dark);
    if (bit < 8) set(size - 1 - bit, 8, dark);
    else set(8, size - 15 + bit, dark);
  }
  set(8, size - 8, true);
  if (version < 7) return;
  let check = version;
  for (let bit = 0; bit < 12; bit++) check = (check << 1) ^ ((check >> 11) * 0x1f25);
  for (let bit = 0; bit < 18; bit++) {
    const dark = ((((version << 12) | check) >> bit) & 1) === 1;
    set(size - 11 + (bit % 3), Math.floor(bit / 3), dark);
    set(Math.floor(bit / 3), size - 11 + (bit % 3), dark);
  }
}

function alignmentPlaces(version: number, size: number): number[] {
  if (version === 1) return [];
  const count = Math.floor(version / 7) + 2;
  const step = Math.ceil((size - 13) / (count * 2 - 2)) * 2;
  return [6, ...Array.from({ length: count - 1 }, (_, place) => size - 7 - place * step)];
}

/** Fills what is free with the bytes, two columns at a time, up and down from the right. */
function drawBytes(rows: Rows, bytes: number[]): void {
  const size = rows.length;
  let bit = 0;
  for (let right = size - 1; right > 0; right -= 2) {
    if (right === 6) right = 5;
    const upwards = ((right + 1) & 2) === 0;
    for (let step = 0; step < size; step++) {
      const y = upwards ? size - 1 - step : step;
      for (const x of [right, right - 1]) {
        const row = rows[y];
        if (!row || row[x] !== undefined) continue;
        const dark = (((bytes[bit >> 3] ?? 0) >> (7 - (bit & 7))) & 1) === 1;
        row[x] = dark !== ((x + y) % 2 === 0);
        bit++;
      }
    }
  }
}

/** Where years, the axis and the rows of markers lie on a drawing of some size. Everything is in pixels. */
export interface Size {
  width: number;
  height: number;
}

const TIMELINE_START = -4100;
const TIMELINE_END = 110;
const TOTAL_YEARS = TIMELINE_END - TIMELINE_START;

export const MARKER_R = 6;
export const ERA_H = 38;
const NUM_ROWS = 7;
const ROW_GAP = 52;
const TICK_INTERVALS = [50, 100, 250, 500, 1000];
const TICK_GAP = 60;

export function chartWidth(windowWidth: number): number {
  return Math.max(2800, Math.round(windowWidth * 2.8));
}

export function yearToX(year: number, width: number): number {
  return Math.round(((year - TIMELINE_START) / TOTAL_YEARS) * width);
}

export const axisY = (height: number) => Math.round(height * 0.78);

export const bandY = (height: number) => axisY(height) - ERA_H - 6;

/** Row 0 lies in the eras' band, and the others above it. */
export function rowY(row: number, height: number): number {
  return axisY(height) - 28 - Math.floor((axisY(height) - 24) / NUM_ROWS) * row;
}

export function tickYears(width: number): number[] {
  const interval = TICK_INTERVALS.find((years) => (width / TOTAL_YEARS) * years > TICK_GAP) ?? 2000;
  const [first, last] = [Math.ceil(TIMELINE_START / interval), Math.floor(TIMELINE_END / interval)];
  return Array.from({ length: last - first + 1 }, (_, index) => (first + index) * interval);
}

export interface RowPlace {
  row: number;
  /** No row had room for it, so it stands in the lowest, among the others. */
  isCrowded: boolean;
}

/** Hands out rows, marker by marker: the lowest whose latest marker lies far enough to the left. */
export function rowFinder(): (x: number) => RowPlace {
  const latest: number[] = Array(NUM_ROWS).fill(-Infinity);
  return (x) => {
    const free = latest.findIndex((last) => x - last >= ROW_GAP);
    const row = Math.max(0, free);
    latest[row] = x;
    return { row, isCrowded: free < 0 };
  };
}

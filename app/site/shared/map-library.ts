/** The library that draws maps, for the pages that show one. */
import * as leaflet from 'leaflet';

export type MapLibrary = typeof leaflet;

declare global {
  interface Window {
    L?: MapLibrary;
  }
}

window.L ??= leaflet;

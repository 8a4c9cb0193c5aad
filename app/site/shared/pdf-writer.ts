/*
 * Puts jsPDF on `window.jspdf`, unless something is already there.
 */
import { jsPDF } from 'jspdf';

declare global {
  interface Window {
    jspdf?: { jsPDF: typeof jsPDF };
  }
}

window.jspdf ??= { jsPDF };

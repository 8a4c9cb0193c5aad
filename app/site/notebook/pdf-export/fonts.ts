import regular from '@expo-google-fonts/cardo/400Regular/Cardo_400Regular.ttf';
import italic from '@expo-google-fonts/cardo/400Regular_Italic/Cardo_400Regular_Italic.ttf';
import bold from '@expo-google-fonts/cardo/700Bold/Cardo_700Bold.ttf';
import type { jsPDF } from 'jspdf';
import { toBase64 } from '../../lib/basics/base64';
import type { Face } from './layouts';
import { isSign, letterFor } from './signs';

/** Chooses a document's font for a text, and gives the text as that font can draw it: undefined where it has other letters. */
export type Typeface = (text: string, face: Face) => string | undefined;

export function standardTypeface(pdf: jsPDF): Typeface {
  return (text, face) => {
    pdf.setFont('times', face);
    return text;
  };
}

const FAMILY = 'Cardo';

/** Adds the fonts that have Greek, Hebrew and the accents of their transliterations. */
export async function scholarlyTypeface(pdf: jsPDF): Promise<Typeface> {
  const add = async ([face, address]: [string, string]) => {
    const reply = await fetch(address);
    if (!reply.ok) throw new Error('Could not load PDF fonts');
    pdf.addFileToVFS(address, toBase64(new Uint8Array(await reply.arrayBuffer())));
    pdf.addFont(address, FAMILY, face);
  };
  await Promise.all(Object.entries({ normal: regular, bold, italic }).map(add));

  return (text, face) => {
    const drawable = (chosen: Face) => {
      const { metadata } = pdf.setFont(FAMILY, chosen).getFont();
      const has = (character: string) =>
        character === '\n' || metadata.characterToGlyph(character.codePointAt(0)) > 0;
      const drawn = (character: string) => {
        if (isSign(character) || (character.length === 1 && has(character))) return character;
        if (/[\p{L}\p{N}]/u.test(character)) return undefined;
        return /[\p{S}\p{P}]/u.test(character) ? letterFor(character) : '';
      };
      const characters = [...text].map(drawn);
      return characters.includes(undefined) ? undefined : characters.join('');
    };
    // Where a face lacks characters, the upright one takes its place: to be read matters more than to stand out.
    return face === 'normal' || drawable('normal') === drawable(face) ? drawable(face) : drawable('normal');
  };
}

/*
 * Holds a fixed sample report and sets it out in two ways: as lines for a text file, and as a page
 * for Word and print. Both forms read the same sample and take a citation style, which they pass
 * to citeVerse() for each reference, so the wording of a citation is decided in one place.
 */
import { html } from '../../lib/page/page';
import { citeVerse, paragraphsOf } from '../core/report';

/**
 * The date is worked out once, when the module loads, so exports made without a reload in between
 * agree. The fixed locale gives the form "March 1, 2026" whatever the browser's language.
 */
export const SAMPLE = {
  title: 'The Doctrine of Water Baptism in the Name of Jesus',
  date: new Date().toLocaleDateString('en-US', { month: 'long', day: 'numeric', year: 'numeric' }),
  sections: [
    {
      heading: 'Doctrinal Trace',
      body: 'The command of Matthew 28:19 is first carried out at Pentecost, where Peter calls for baptism in the name of Jesus Christ (Acts 2:38). Samaritans (Acts 8:16) and Gentiles (Acts 10:48) are then baptized in the same name.',
    },
    {
      heading: 'Key Passages',
      body: 'Acts 2:38 joins baptism to repentance and the remission of sins, and Colossians 2:12 explains it as burial with Christ.',
    },
    {
      heading: 'Thematic Chain',
      body: 'One name runs from the commission (Matthew 28:19), through the practice of the apostles (Acts 2:38; 8:16; 10:48), to the teaching of the epistles (Colossians 2:12).',
    },
  ],
  references: [
    {
      ref: 'Acts 2:38',
      text: 'Then Peter said unto them, Repent, and be baptized every one of you in the name of Jesus Christ for the remission of sins, and ye shall receive the gift of the Holy Ghost.',
    },
    {
      ref: 'Acts 8:16',
      text: '(For as yet he was fallen upon none of them: only they were baptized in the name of the Lord Jesus.)',
    },
    {
      ref: 'Acts 10:48',
      text: 'And he commanded them to be baptized in the name of the Lord. Then prayed they him to tarry certain days.',
    },
    {
      ref: 'Matthew 28:19',
      text: 'Go ye therefore, and teach all nations, baptizing them in the name of the Father, and of the Son, and of the Holy Ghost:',
    },
    {
      ref: 'Colossians 2:12',
      text: 'Buried with him in baptism, wherein also ye are risen with him through the faith of the operation of God, who hath raised him from the dead.',
    },
  ],
};

export function reportLines(style: string): string[] {
  // Each section gives its heading, its body and a blank line, and each reference its verse, its
  // citation and a blank line. With 3 sections and 5 references that makes 3 + 9 + 1 + 15 = 28
  // entries. Capitals set the headings off, as plain text has no other means.
  return [
    SAMPLE.title,
    `Date: ${SAMPLE.date}`,
    '',
    ...SAMPLE.sections.flatMap(({ heading, body }) => [heading.toUpperCase(), body, '']),
    'REFERENCES',
    ...SAMPLE.references.flatMap(({ ref, text }) => [`${ref} — ${text}`, citeVerse(ref, style), '']),
  ];
}

/**
 * Serves both the Word file and the printed page, so a change to this markup shows in both. The
 * citation stands in italics here, which the plain lines can't show.
 */
export function reportPage(style: string) {
  return html`<h1>${SAMPLE.title}</h1>
    <p class="meta"><strong>Date:</strong> ${SAMPLE.date}</p>
    <hr>
    ${SAMPLE.sections.map(({ heading, body }) => html`<h2>${heading}</h2>${paragraphsOf(body)}`)}
    <hr>
    <h2>References</h2>
    ${SAMPLE.references.map(
      ({ ref, text }) =>
        html`<p><strong>${ref}</strong> — ${text}<br><small><i>${citeVerse(ref, style)}</i></small></p>`,
    )}`;
}

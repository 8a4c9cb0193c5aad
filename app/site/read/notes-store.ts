/** The user's note on a verse ("JHN.3.16"); empty when there is none. */
export const getUserNote = (_canonical: string): string => '';

/** What a study without a name is called where it is stored. The top bar of every page needs to know it, and nothing else of studies. */
export const UNTITLED_STUDY = 'Untitled study';

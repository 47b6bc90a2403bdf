/** Only these have capitals of their own. All others take the plain way, which is fast and knows no invalid language. */
const OWN_CAPITALS = /^(tr|az|lt|el)(?![a-z])/i;
const GERMAN = /^de(?![a-z])/i;

/** What the language of the texts on show does otherwise than English. */
export const writing: { ownCapitals?: string; isGerman: boolean } = { isGerman: false };

/** Tells which language the texts on show are in: a Turkish i keeps its dot, but not in an English word. */
export const writeAs = (languageCode: string) => {
  writing.ownCapitals = OWN_CAPITALS.exec(languageCode)?.[0];
  writing.isGerman = GERMAN.test(languageCode);
};

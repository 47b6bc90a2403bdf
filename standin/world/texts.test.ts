import { buildTexts } from './texts';

const { en, ...others } = buildTexts();

/** What the client fills in or turns into bold letters. */
const marksOf = (text = '') => (text.match(/\{\{\w+\}\}|<<\/?\w+>>/g) ?? []).sort();

test.each(Object.entries(others))(
  'the texts in "%s" have the placeholders of the English ones',
  (_, texts) => {
    const marks = (of: typeof texts = {}) =>
      Object.fromEntries(Object.entries(of).map(([key, text]) => [key, marksOf(text)]));
    expect(marks(texts)).toEqual(marks(en));
  },
);

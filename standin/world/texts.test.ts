import { Backend } from '../Backend';
import { inGerman } from './germanRecords';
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

test('whatever records say has German words, except names and what is the same in both', () => {
  const { texts: _texts, ...world } = new Backend('').world;
  const named = [...Object.values(world.courses), ...Object.values(world.holes)];
  const names = new Set(named.map(({ displayName }) => displayName));
  const isRead =
    /^(name|displayName|description|obtainmentGuide|informationText|giftName|ticketDisplayString)$/;
  const untranslated = new Set<string>();
  JSON.stringify(world, (key, value) => {
    const isText = typeof value === 'string' && isRead.test(key) && !names.has(value.replace(/ \d$/, ''));
    if (isText && inGerman(value) === value) untranslated.add(value.replace(/^\d+/, '5'));
    return value;
  });
  expect([...untranslated].sort()).toEqual(['5 Tokens', 'Bronze', 'Gold', 'Otter']);
});

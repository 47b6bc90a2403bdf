/*
 * Checks the enum tables and the default texts at run time. Codes have to lead back to their names
 * and unlisted codes to undefined, while the text keys and the English defaults have to cover each
 * other exactly.
 */
import * as BackendEnums from './BackendEnums';
import { defaultServerText } from './defaultServerText';
import * as LocalEnums from './LocalEnums';
import { ServerTextKey } from './ServerTextKey';

test('backend codes read in both directions', () => {
  expect(BackendEnums.RoundType._2).toBe(2);
  expect(BackendEnums.PrizeType[404]).toBe('_404');
  expect(BackendEnums.UserPrizeSource[16]).toBeUndefined();
  expect(BackendEnums.RoundReplayCvReviewReason[131072]).toBe('_131072');
  expect(BackendEnums.RoundReplayCvReviewReason[3]).toBeUndefined();
});

test.each([
  [LocalEnums.MediaProviderMediaModeLocal, { 0: 'VideoOnly', 3: undefined, 99: 'Unknown' }],
  [LocalEnums.CancelRoundReasonEnumLocal, { 14: 'AdminCancelled', 15: undefined }],
  [LocalEnums.UserCurrencyTypeLocal, { 0: 'FreePlays', 2: 'Unknown', 4: undefined }],
  [LocalEnums.MultiplayerConfigUserCountLocal, { 0: 'Unkown', 1: undefined, 2: 'TwoPlayers' }],
  [LocalEnums.PrizeTypeLocal, { 15: undefined, 404: 'Placeholder' }],
  [LocalEnums.AimingDirection, { [-1]: 'Left', 1: 'Right' }],
])('a code gives its readable name, or none', (table, names) => {
  // Object keys are strings, so `Number` turns each one back into a code, "-1" included.
  for (const [code, name] of Object.entries(names)) expect(table[Number(code)]).toBe(name);
});

test('each text has its own wire key and an English default', () => {
  const wireKeys = Object.values(ServerTextKey);
  // A wire key used twice would shrink the set, and two texts would share one entry.
  expect(new Set(wireKeys).size).toBe(wireKeys.length);
  expect(new Set(Object.keys(defaultServerText))).toEqual(new Set(wireKeys));
  expect(Object.values(defaultServerText)).not.toContain('');
});

test('placeholders are spelled so that they can be filled', () => {
  const known = /\{\{placeholder[12]?\}\}/g;
  // Known placeholders are cut out first. A brace that is left, as in "{{placeholder3}}", marks a
  // spelling that `fillText` would not replace.
  const misspelled = Object.values(defaultServerText).filter((text) => /[{}]/.test(text.replace(known, '')));
  expect(misspelled).toEqual([]);
});

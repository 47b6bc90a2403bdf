import type { ServerTextDict } from './defaultServerText';
import { ServerTextKey } from './ServerTextKey';
import { lowerCase } from './utils/text';

type Value = string | number;

/**
 * Puts values into a text's placeholders, each once. `first` fills "{{placeholder}}" or "{{placeholder1}}",
 * whichever the text has. Values are literal: a player's name may hold "$&" or even a placeholder.
 */
export function fillText(text: string, first: Value, second?: Value) {
  const filled = new Set<string>();
  return text.replace(/\{\{placeholder[12]?\}\}/g, (placeholder) => {
    const value = placeholder === '{{placeholder2}}' ? second : first;
    if (value === undefined || filled.has(placeholder)) return placeholder;
    filled.add(placeholder);
    return String(value);
  });
}

/** Why the token shop opens in place of a game. */
export const missingTokensText = (texts: ServerTextDict, missing: number) =>
  fillText(
    texts[ServerTextKey.NEED_TOKENS_PLAY_TXT],
    missing,
    lowerCase(texts[missing === 1 ? ServerTextKey.TOKEN : ServerTextKey.TOKENS]),
  );

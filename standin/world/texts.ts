import { defaultServerText } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';

// The words that stand on every screen, so that a change of language shows. The rest stays English.
const KEYS = [
  'PLAY',
  'WIN',
  'PRIZES',
  'LEAGUES',
  'PROFILE',
  'FRIENDS',
  'LEADERS',
  'TOKENS',
  'POINTS',
  'SETTINGS',
  'PLAY_NOW',
  'CANCEL',
  'CONTINUE',
  'CLOSE',
  'RETRY',
] as const satisfies readonly (keyof typeof ServerTextKey)[];

const WORDS: Record<string, string> = {
  de: 'Spielen|Gewinnen|Preise|Ligen|Profil|Freunde|Beste|Tokens|Punkte|Einstellungen|Jetzt spielen|Abbrechen|Weiter|Schließen|Nochmal',
  fr: 'Jouer|Gagner|Prix|Ligues|Profil|Amis|Meilleurs|Jetons|Points|Réglages|Jouer|Annuler|Continuer|Fermer|Réessayer',
  ja: 'プレイ|勝つ|賞品|リーグ|プロフィール|友達|ランキング|トークン|ポイント|設定|今すぐプレイ|キャンセル|続ける|閉じる|再試行',
};

/** English comes along, or a change back to it would leave the other language's words standing. */
export function buildTexts(): Record<string, Record<string, string>> {
  const english = KEYS.map((key) => defaultServerText[ServerTextKey[key]]).join('|');
  return Object.fromEntries(
    Object.entries({ en: english, ...WORDS }).map(([language, words]) => [
      language,
      Object.fromEntries(words.split('|').map((word, i) => [ServerTextKey[KEYS[i] ?? 'PLAY'], word])),
    ]),
  );
}

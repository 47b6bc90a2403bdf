import { defaultServerText } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';

// The words that stand on every screen, and those of the language sheet. The rest stays English.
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

  'CHANGE_LANGUAGE',
  'SELECT_LANGUAGE',
  'SEARCH',
  'SUBMIT',
  'SUCCESS',
  'FINISH',
  'LANGUAGE_SUCCESS_MESSAGE',
  'LANGUAGE_FETCH_ERROR',
  'LANGUAGE_SELECT_ERROR',
  'LANGUAGE_UPDATE_ERROR',
] as const satisfies readonly (keyof typeof ServerTextKey)[];

const WORDS = {
  de: [
    'Spielen|Gewinnen|Preise|Ligen|Profil|Freunde|Beste|Tokens|Punkte|Einstellungen|Jetzt spielen|Abbrechen|Weiter|Schließen|Nochmal',
    'Sprache ändern|Sprache wählen|Suchen|Senden|Geschafft|Fertig|Die neue Sprache gilt jetzt für dein Konto.',
    'Die Sprachen konnten nicht geladen werden. Bitte versuche es noch einmal.|Bitte wähle deine Sprache|Die Sprache konnte nicht geändert werden. Bitte versuche es noch einmal.',
  ],
  fr: [
    'Jouer|Gagner|Prix|Ligues|Profil|Amis|Meilleurs|Jetons|Points|Réglages|Jouer|Annuler|Continuer|Fermer|Réessayer',
    'Changer de langue|Choisir la langue|Rechercher|Envoyer|Réussi|Terminer|Ton compte utilise maintenant la nouvelle langue.',
    'Impossible de charger les langues. Réessaie, s’il te plaît.|Choisis ta langue|Impossible de changer la langue. Réessaie, s’il te plaît.',
  ],
  ja: [
    'プレイ|勝つ|賞品|リーグ|プロフィール|友達|ランキング|トークン|ポイント|設定|今すぐプレイ|キャンセル|続ける|閉じる|再試行',
    '言語を変更|言語を選択|検索|送信|完了|終了|新しい言語がアカウントに適用されました。',
    '言語を読み込めませんでした。もう一度お試しください。|言語を選択してください|言語を変更できませんでした。もう一度お試しください。',
  ],
};

/** English comes along, or a change back to it would leave the other language's words standing. */
export function buildTexts(): Record<string, Record<string, string>> {
  const english = KEYS.map((key) => defaultServerText[ServerTextKey[key]]).join('|');
  return Object.fromEntries(
    Object.entries({ en: [english], ...WORDS }).map(([language, words]) => [
      language,
      Object.fromEntries(
        words
          .join('|')
          .split('|')
          .map((word, i) => [ServerTextKey[KEYS[i] ?? 'PLAY'], word]),
      ),
    ]),
  );
}

/*
 * Feeds the player's name, badge and text effect from atoms into the shared username display, in a
 * fixed size and font. The caller can set only the two layout props that the type picks.
 */
import { useAtomValue } from 'jotai';
import type { ComponentProps } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDisplayAtom, userHasSelectedUsernameAtom, usernameAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { emojiToCodePoint } from '@/domain/utils/text';
import { looksOf } from '@/ui/looksOf';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

/** The player's own name, as others see it. */
export function OwnName(
  place: Pick<ComponentProps<typeof UsernameDisplay>, 'justifyContent' | 'paddingRight'>,
) {
  const texts = useAtomValue(serverTextDictAtom);
  const username = useAtomValue(usernameAtom);
  // This flag decides, not whether a name is stored: while it is false, the guest text stands in
  // and the username is neither converted nor shown.
  const hasName = useAtomValue(userHasSelectedUsernameAtom);
  const { badgeImageUrl, textEffectType } = looksOf(useAtomValue(userDisplayAtom));
  return (
    <UsernameDisplay
      username={hasName ? emojiToCodePoint(username) : texts[ServerTextKey.GUEST]}
      badgeImageUrl={badgeImageUrl}
      textEffectType={textEffectType}
      baseTextColor={MyColors.white}
      fontFamily={MY_FONT_FAMILY_EXTRA_BOLD}
      fontSize={30}
      height={35}
      {...place}
    />
  );
}

import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { UsernameDisplay } from './UsernameDisplay';

type Props = { effect?: string | null; fontSize: number; height: number };

/** A text effect at work on a name that is nobody's. */
export function TextEffectSample({ effect, ...size }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <UsernameDisplay
      username={texts[ServerTextKey.TEXT_EFFECT_SAMPLE_NAME]}
      textEffectType={effect}
      fontFamily={MY_FONT_FAMILY_BOLD}
      justifyContent="center"
      {...size}
    />
  );
}

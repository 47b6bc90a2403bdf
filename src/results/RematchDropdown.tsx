import { useAtomValue } from 'jotai';
import type { ComponentProps } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { RoundContinueDropDown } from './RoundContinueDropDown';

type Props = Omit<ComponentProps<typeof RoundContinueDropDown>, 'title' | 'gapAbove'>;

/** The offer to play a friend again. */
export function RematchDropdown(offer: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return <RoundContinueDropDown {...offer} title={`${texts[ServerTextKey.REMATCH]}!`} gapAbove={10} />;
}

import { atom } from 'jotai';
import { completedTutorialsAtom, userAtom } from '@/domain/atoms/user';
import { UserTutorialEnumLocal } from '@/domain/LocalEnums';

/** Of the two records either may be the newer one; a tutorial is never undone. */
export const hasPlayedTutorialAtom = atom((get) =>
  [...(get(userAtom)?.completedTutorials ?? []), ...get(completedTutorialsAtom)].includes(
    UserTutorialEnumLocal.Gameplay,
  ),
);

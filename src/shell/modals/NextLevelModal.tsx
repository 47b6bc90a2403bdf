import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ErrorView } from '@/ui/ErrorView';
import { MyModal } from '@/ui/MyModal';

type Props = {
  isVisible: boolean;
  onFinish: () => void;
  userLevel?: number | null;
  userMadeXP: number;
  userNextLevelXP: number;
  prizes?: Prize[] | null;
};

/** How far the next level is. */
export function NextLevelModal({ isVisible, onFinish, userMadeXP, userNextLevelXP }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyModal visible={isVisible} onRequestClose={onFinish}>
      <ErrorView
        title={capitalizeEachWord(texts[ServerTextKey.NEXT_LEVEL_PRIZES])}
        desc={`${userMadeXP} / ${userNextLevelXP}`}
        onDismiss={onFinish}
      />
    </MyModal>
  );
}

import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { WaitingPanel } from './WaitingPanel';

export function ResumingView() {
  const texts = useAtomValue(serverTextDictAtom);
  return <WaitingPanel text={texts[ServerTextKey.RESUMING_ROUND]} />;
}

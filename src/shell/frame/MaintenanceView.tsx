/*
 * Shows the maintenance texts with the mascot, and leaves both ways on to the handlers of its
 * caller.
 */
import { useAtomValue } from 'jotai';
import FlexingMascotArt from '@/artwork/FlexingMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { CommonErrorWarningView } from '../CommonErrorWarningView';

type Props = { onSupport: () => void; onRetry: () => void };

export function MaintenanceView({ onSupport, onRetry }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // The first button is support and the second is retry; whoever swaps the texts has to swap the
  // handlers with them.
  return (
    <CommonErrorWarningView
      title={texts[ServerTextKey.MAINTENANCE_TITLE]}
      mainText={texts[ServerTextKey.MAINTENANCE_TEXT]}
      image={<FlexingMascotArt height={200} />}
      buttonText={texts[ServerTextKey.SEND_SUPPORT_TEXT]}
      onButtonPress={onSupport}
      button2Text={texts[ServerTextKey.RETRY]}
      onButton2Press={onRetry}
    />
  );
}

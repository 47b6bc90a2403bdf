/*
 * Shows a dialog whose one button leads to the store of the platform; `visible` is fixed, so
 * nothing here closes it, even after the store was opened.
 */
import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { CommonErrorModal } from '../CommonErrorModal';

/**
 * On iOS there is one link. Elsewhere the result of `openLink` decides: a falsy one for the deep
 * link leads on to the web page.
 */
async function goToStores(texts: ServerTextDict) {
  if (device.os === 'ios') {
    await openLink(texts[ServerTextKey.IOS_STORE_LINK]);
  } else if (!(await openLink(texts[ServerTextKey.PLAYSTORE_DEEP_LINK]))) {
    await openLink(texts[ServerTextKey.PLAYSTORE_WEB_PAGE]);
  }
}

/** The server no longer speaks to this build. */
export function ForcedUpdate() {
  const texts = useAtomValue(serverTextDictAtom);
  // Splits the platforms as `goToStores` does, so that the label names the store that opens.
  const button = device.os === 'ios' ? ServerTextKey.GO_TO_APPSTORE : ServerTextKey.GO_TO_PLAYSTORE;
  return (
    <CommonErrorModal
      visible
      title={capitalizeEachWord(texts[ServerTextKey.FORCE_UPDATE_TITLE])}
      mainText={texts[ServerTextKey.FORCE_UPDATE_DESC]}
      buttonText={capitalizeEachWord(texts[button])}
      onButtonPress={() => goToStores(texts)}
    />
  );
}

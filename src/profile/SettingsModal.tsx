import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { NotificationsPermissionModal } from '@/shell/NotificationsPermissionModal';
import { ModalTitle } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';
import { useFadingRoute } from '@/ui/useFadingRoute';
import { ChangeLanguageModal } from './settings/ChangeLanguageModal';
import { MenuButton } from './settings/MenuButton';
import { ToggleSoundSwitches } from './settings/ToggleSoundSwitches';
import { useNotificationsSetting } from './settings/useNotificationsSetting';

/** What this device should do, and the game's pages that never change. */
export function SettingsModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const canChangeLanguage = useAtomValue(appConfigAtom)?.allowUserLanguageChange === true;
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { style, close, leave } = useFadingRoute();
  const notifications = useNotificationsSetting();
  const [isLanguageShown, setIsLanguageShown] = useState(false);

  const row = (key: ServerTextKey, onPress: () => void) => (
    <MenuButton title={capitalizeEachWord(texts[key])} onPress={onPress} />
  );
  const link = (key: ServerTextKey) => () => {
    if (texts[key]) void openLink(texts[key]);
  };
  return (
    <Animated.View style={style}>
      <PanelLayer dim={0.3} onClose={() => close()} style={styles.panel}>
        <LinearGradient
          colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
          style={styles.card}
        >
          <ScrollView contentContainerStyle={styles.rows}>
            <ModalTitle title={texts[ServerTextKey.SETTINGS]} />
            <ToggleSoundSwitches />
            <MenuButton title={texts[ServerTextKey.FAQ]} onPress={link(ServerTextKey.HELP_LINK)} />
            {canChangeLanguage && row(ServerTextKey.CHANGE_LANGUAGE, () => setIsLanguageShown(true))}
            {notifications.isForbidden && row(ServerTextKey.ALLOW_NOTIFICATIONS, notifications.ask)}
            {row(ServerTextKey.PRIVACY_POLICY, link(ServerTextKey.PRIVACY_POLICY_LINK))}
            {row(ServerTextKey.TNC, link(ServerTextKey.TNC_LINK))}
            {row(ServerTextKey.TOURNAMENT_RULES_TXT, () =>
              close(() => navigation.navigate('ContestRulesModal')),
            )}
            {row(ServerTextKey.MANAGE_ACCOUNT, () => leave(() => navigation.navigate('ManageAccountScreen')))}
            <MyText style={styles.version}>
              {`Travik Golf V${device.appVersion}, Build ${device.buildNumber}`}
            </MyText>
          </ScrollView>
        </LinearGradient>
      </PanelLayer>
      <ChangeLanguageModal visible={isLanguageShown} onRequestClose={() => setIsLanguageShown(false)} />
      <NotificationsPermissionModal {...notifications.prompt} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { maxWidth: 500, maxHeight: '80%', marginTop: 60 },
  card: { flexShrink: 1, borderRadius: 15, overflow: 'hidden' },
  rows: { gap: 12, padding: 20 },
  version: { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
});

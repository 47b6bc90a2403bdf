import { useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { CloseCross } from '@/ui/CloseCross';
import { RibbonSky } from '@/ui/RibbonSky';
import { TabView } from '@/ui/TabView';
import { AvatarsTab, BadgesTab, TextEffectsTab } from './cosmetics/CosmeticTabs';
import { CustomizeModalTabRoutes, useCosmetics } from './cosmetics/useCosmetics';
import { useNewItems } from './cosmetics/useNewItems';

/** The badges, avatars and text effects that the player owns, to wear and to take off. */
export function CustomizeModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const navigation = useNavigation();
  const { loading, errors, updateErrorMessage, ...owned } = useCosmetics();
  const { newItemIds, newKinds, onCosmeticPress } = useNewItems();

  const page = (route: CustomizeModalTabRoutes) => ({
    loading,
    error: errors[route],
    setError: (text: string) => updateErrorMessage(route, text),
    newItemIds,
    onCosmeticPress,
  });
  const routes = [
    {
      routeName: CustomizeModalTabRoutes.Badges,
      title: upperCase(texts[ServerTextKey.CUSTOMIZE_BADGES_TITLE]),
      showRedDotIndicator: newKinds.includes('badges'),
      component: <BadgesTab userAchievementDtos={owned.userAchievementDtos} {...page('Badges')} />,
    },
    {
      routeName: CustomizeModalTabRoutes.Avatars,
      title: upperCase(texts[ServerTextKey.CUSTOMIZE_AVATAR_TITLE]),
      showRedDotIndicator: newKinds.includes('avatar'),
      component: <AvatarsTab avatarCosmetics={owned.avatarCosmetics} {...page('Avatars')} />,
    },
    {
      routeName: CustomizeModalTabRoutes.TextEffects,
      title: upperCase(texts[ServerTextKey.CUSTOMIZE_TEXT_EFFECT_TITLE]),
      showRedDotIndicator: newKinds.includes('textEffect'),
      component: <TextEffectsTab textEffectCosmetics={owned.textEffectCosmetics} {...page('TextEffects')} />,
    },
  ];
  return (
    <View style={styles.screen}>
      <RibbonSky title={texts[ServerTextKey.CUSTOMIZE_TITLE]}>
        <View style={styles.gap} />
      </RibbonSky>
      <TabView
        routes={routes}
        tabContainerStyle={styles.strip}
        tabStyle={styles.tab}
        activeTabStyle={[styles.tab, styles.activeTab]}
        titleStyle={styles.title}
        activeTitleStyle={styles.activeTitle}
      />
      <CloseCross onPress={() => navigation.goBack()} />
    </View>
  );
}

const title = { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.hillGreen },
  gap: { height: 15 },
  strip: { gap: 4, paddingHorizontal: 4, backgroundColor: MyColors.skyBlue },
  tab: { borderTopLeftRadius: 10, borderTopRightRadius: 10, backgroundColor: '#7daa5f' },
  activeTab: { backgroundColor: MyColors.hillGreen },
  title: { ...title, fontFamily: MY_FONT_FAMILY_BOLD, opacity: 0.5 },
  activeTitle: { ...title, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD },
});

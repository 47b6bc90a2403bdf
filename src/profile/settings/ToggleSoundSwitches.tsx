import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { StorageHelper } from '@/services/storage';
import { MyText } from '@/ui/MyText';
import { MutingType } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';

export function ToggleSoundSwitches() {
  const texts = useAtomValue(serverTextDictAtom);
  const { setSoundMuteStatusByMutingType } = useSoundPlayer();
  const [isMusicMuted, setIsMusicMuted] = useState(StorageHelper.getMuteMusicAndNav);
  const [isInGameMuted, setIsInGameMuted] = useState(StorageHelper.getMuteInGameSound);

  const toggleMusicMute = (muted: boolean) => {
    if (muted === isMusicMuted) return;
    setIsMusicMuted(muted);
    StorageHelper.setMuteMusicAndNav(muted);
    setSoundMuteStatusByMutingType(MutingType.Nav, muted);
  };
  const toggleInGameMute = (muted: boolean) => {
    if (muted === isInGameMuted) return;
    setIsInGameMuted(muted);
    StorageHelper.setMuteInGameSound(muted);
    setSoundMuteStatusByMutingType(MutingType.InGame, muted);
  };
  return (
    <>
      <SoundSwitch title={texts[ServerTextKey.MUSIC]} isSoundMuted={isMusicMuted} toggle={toggleMusicMute} />
      <SoundSwitch
        title={texts[ServerTextKey.IN_GAME_SOUND]}
        isSoundMuted={isInGameMuted}
        toggle={toggleInGameMute}
      />
    </>
  );
}

type Props = { title: string; isSoundMuted: boolean; toggle: (muted: boolean) => void };

function SoundSwitch({ title, isSoundMuted, toggle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const option = (label: string, muted: boolean) => (
    <TouchableOpacity
      accessibilityRole="radio"
      accessibilityLabel={`${title}: ${label}`}
      aria-checked={muted === isSoundMuted}
      style={[styles.option, muted !== isSoundMuted && styles.other]}
      onPress={() => toggle(muted)}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
        {label}
      </MyText>
    </TouchableOpacity>
  );
  return (
    <View style={styles.row}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {`${title}:`}
      </MyText>
      {option(texts[ServerTextKey.ON], false)}
      {option(texts[ServerTextKey.OFF], true)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1.3, color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  option: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 10,
    backgroundColor: MyColors.green,
  },
  label: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  other: { opacity: 0.5 },
});

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { BlueButton, GreenButton, RedButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { MutingType, type SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';

export function SoundTable() {
  const { playSound, stopSoundById, unloadBackgroundMusic, backgroundMusic } = useSoundPlayer();
  const [last, setLast] = useState<SoundId>();
  return (
    <View style={styles.table}>
      {Object.values(Sounds).map((sound) => {
        const isMusic = sound.mutingType === MutingType.Music;
        const Button = isMusic ? BlueButton : GreenButton;
        return (
          <Button
            key={sound.id}
            title={sound.id}
            containerStyle={styles.button}
            titleStyle={styles.title}
            onPress={() => {
              if (last) stopSoundById(last);
              setLast(sound.id);
              void playSound(sound);
            }}
          />
        );
      })}
      <RedButton
        title="Stop music"
        containerStyle={styles.button}
        titleStyle={styles.title}
        onPress={unloadBackgroundMusic}
      />
      <MyText style={{ color: MyColors.darkBlue }}>Music: {backgroundMusic?.id ?? 'none'}</MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  button: { width: 118, height: 40, marginHorizontal: 0 },
  title: { fontSize: 12 },
});

import { type ComponentProps, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AvatarView } from './AvatarView';
import { LevelView } from './LevelView';

type Props = ComponentProps<typeof LevelView> & { radius: number; avatarImage?: string | null };

/** A player's picture with the level over its lower edge. */
export const AvatarLevel = memo(function AvatarLevel({ radius, avatarImage, ...level }: Props) {
  return (
    <View>
      <View style={{ width: 1.8 * radius, height: 1.8 * radius, top: radius / 10 }}>
        <AvatarView radius={radius} avatarImage={avatarImage} />
      </View>
      <View style={styles.level}>
        <View style={styles.shadow}>
          <LevelView {...level} />
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  level: { position: 'absolute', right: 0, bottom: -25, left: 0, alignItems: 'center' },
  shadow: { filter: 'drop-shadow(0 2px 2px rgba(0, 0, 0, 0.4))' },
});

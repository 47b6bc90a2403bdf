import { BlurMask, Path } from '@shopify/react-native-skia';
import { type ComponentProps, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AvatarView } from './AvatarView';
import { Drawing } from './Drawing';
import { LevelView } from './LevelView';
import { hexagon } from './polygon';

// Room for the shadow to fade out in.
const MARGIN = 8;

type Props = ComponentProps<typeof LevelView> & { radius: number; avatarImage?: string | null };

/** A player's picture with the level over its lower edge. */
export const AvatarLevel = memo(function AvatarLevel({ radius, avatarImage, ...level }: Props) {
  return (
    // As wide as the picture, so that the level stays in its middle.
    <View style={{ width: 1.8 * radius }}>
      <View style={{ height: 1.8 * radius, top: radius / 10 }}>
        <AvatarView radius={radius} avatarImage={avatarImage} />
      </View>
      <View style={styles.level}>
        <View>
          <Drawing style={styles.shadow}>
            <Path path={hexagon(MARGIN, MARGIN + 2, level.width, level.height)} color="rgba(0, 0, 0, 0.5)">
              <BlurMask blur={2} style="normal" />
            </Path>
          </Drawing>
          <LevelView {...level} />
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  level: { position: 'absolute', right: 0, bottom: -25, left: 0, alignItems: 'center' },
  shadow: { position: 'absolute', top: -MARGIN, right: -MARGIN, bottom: -MARGIN, left: -MARGIN },
});

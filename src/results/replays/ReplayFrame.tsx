/*
 * Shows one replay in a rounded frame, with buttons to send and to save it on a bar over its lower
 * edge. Until there is a replay with a URL, a loading message stands in the frame and the bar is
 * left out. The frame starts at a height guessed from the window and takes the clip's own once the
 * video reports its size. Sending and saving are the parent's work: the buttons just hand the
 * replay back.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { StyleSheet, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { StorageHelper } from '@/services/storage';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ReplayVideo } from '@/ui/ReplayVideo';
import { clipHeight } from './holes';

/** Until the clip says how high it is; a small phone needs the room for the holes' buttons. */
const firstHeight = (windowHeight: number) => Math.min(350, 0.42 * windowHeight);

type Props = {
  /**
   * Missing while it is still being loaded.
   */
  replay?: UserVideoReplay;
  isPlaying: boolean;
  isSaved: boolean;
  /**
   * Disables both buttons at once.
   */
  isBusy: boolean;
  onSend: (replay: UserVideoReplay) => void;
  onSave: (replay: UserVideoReplay) => void;
  /**
   * Drawn between the video and the bar, and only once there is a replay to play.
   */
  children?: ReactNode;
};

/** The replay in front with its two buttons. */
export function ReplayFrame({ replay, isPlaying, isSaved, isBusy, onSend, onSave, children }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const window = useWindowDimensions();
  // Read once when the frame mounts; a setting changed later shows at the next mount.
  const [isMuted] = useState(() => StorageHelper.getMuteInGameSound());
  // A window 844 high gives the cap of 350, as 0.42 of it would be 354; one of 667 gives about
  // 280.
  const [height, setHeight] = useState(() => firstHeight(window.height));

  // Used in three places: without a replay, while iOS holds the video back, and as the video's
  // poster. The player sees the same message from the first request until the clip shows.
  const waiting = (
    <View style={styles.waiting}>
      <MyText style={styles.text}>{`${capitalizeEachWord(texts[ServerTextKey.LOADING_REPLAY])}...`}</MyText>
      <MySpinner color={MyColors.white} />
    </View>
  );
  // The key gives each replay a video of its own, so no state of the last clip carries over. The
  // height isn't reset with it: the frame keeps the last clip's height until the new one reports,
  // and falls back to the first guess if clipHeight has no answer.
  return (
    <View style={[styles.frame, { height }]}>
      {replay?.replayUrl ? (
        <>
          {/* An iPhone on silent is loud as soon as there is a video, even one that waits. */}
          {isPlaying || device.os !== 'ios' ? (
            <ReplayVideo
              key={replay.id}
              url={replay.replayUrl}
              muted={isMuted}
              isPlaying={isPlaying}
              poster={waiting}
              onSize={(size) => setHeight(clipHeight(size, window) ?? firstHeight(window.height))}
            />
          ) : (
            waiting
          )}
          {children}
          <View style={styles.bar}>
            <BarButton
              icon="paper-plane-outline"
              title={texts[ServerTextKey.SEND]}
              disabled={isBusy}
              onPress={() => onSend(replay)}
            />
            <BarButton
              icon={isSaved ? 'heart' : 'heart-outline'}
              color={isSaved ? MyColors.red : undefined}
              title={texts[ServerTextKey.SAVE]}
              isChecked={isSaved}
              disabled={isBusy}
              onPress={() => onSave(replay)}
            />
          </View>
        </>
      ) : (
        waiting
      )}
    </View>
  );
}

type ButtonProps = {
  icon: 'paper-plane-outline' | 'heart' | 'heart-outline';
  color?: string;
  title: string;
  /**
   * Left out for a button that can't be checked, such as the one that sends.
   */
  isChecked?: boolean;
  disabled: boolean;
  onPress: () => void;
};

/**
 * Disabled is set twice: the prop stops the taps, the accessibility state tells a screen reader.
 */
const BarButton = ({ icon, color = MyColors.white, title, isChecked, disabled, onPress }: ButtonProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={title}
    accessibilityState={{ disabled, checked: isChecked }}
    disabled={disabled}
    style={styles.button}
    onPress={onPress}
  >
    <Ionicons name={icon} size={24} color={color} />
    <MyText style={styles.buttonText}>{title}</MyText>
  </TouchableOpacity>
);

/**
 * The bar lies over the clip and takes no height from it. The hidden overflow makes the video and
 * the bar follow the frame's rounded corners.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    overflow: 'hidden',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: MyColors.darkOrange,
  },
  waiting: { alignItems: 'center', gap: 15 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    flexDirection: 'row',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
  },
  buttonText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { MatchRequest } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { PlayerRow } from './PlayerRow';
import { RestOfList } from './RestOfList';
import { SectionTitle } from './SectionTitle';

const FIRST_ROWS = 3;

type Props = {
  challenges: MatchRequest[];
  selectedId?: string;
  declining: string[];
  onToggle: (challenge: MatchRequest) => void;
  onDecline: (challenge: MatchRequest) => void;
};

/** The players who want a match with this one. */
export function Challenges({ challenges, selectedId, declining, onToggle, onDecline }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [showsAll, setShowsAll] = useState(false);
  const shown = challenges.slice(0, showsAll ? undefined : FIRST_ROWS);
  const order = shown.map(({ id }) => id).join();
  return (
    <>
      <SectionTitle icon="alert-circle" title={texts[ServerTextKey.CHALLENGE_REQUESTS]} />
      {shown.map((challenge) => {
        const { id, userDisplay } = challenge;
        const isSelected = id === selectedId;
        const isDeclining = declining.includes(id);
        const toggle = texts[isSelected ? ServerTextKey.RESET : ServerTextKey.SELECT];
        return (
          <PlayerRow key={id} username={userDisplay?.username} display={userDisplay} isSelected={isSelected}>
            {/* A challenge that comes or goes moves the rows, and a tap would decline another one. */}
            <TapGuard key={order} style={styles.buttons}>
              <SmallButton
                title={texts[ServerTextKey.DECLINE]}
                color={MyColors.red}
                disabled={isDeclining}
                isBusy={isDeclining}
                onPress={() => onDecline(challenge)}
              />
              <SmallButton
                title={toggle}
                color={isSelected ? MyColors.orange : MyColors.green}
                disabled={isDeclining}
                onPress={() => onToggle(challenge)}
              />
            </TapGuard>
          </PlayerRow>
        );
      })}
      <RestOfList
        hidden={challenges.length - FIRST_ROWS}
        isShown={showsAll}
        onToggle={() => setShowsAll(!showsAll)}
      />
    </>
  );
}

type ButtonProps = { title: string; color: string; disabled: boolean; isBusy?: boolean; onPress: () => void };

function SmallButton({ title, color, disabled, isBusy = false, onPress }: ButtonProps) {
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityState={{ disabled, busy: isBusy }}
      disabled={disabled}
      style={[styles.button, { backgroundColor: color }]}
      onPress={onPress}
    >
      {isBusy ? (
        <MySpinner size="small" color={MyColors.white} />
      ) : (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {title}
        </MyText>
      )}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 6 },
  button: { alignItems: 'center', justifyContent: 'center', width: 74, height: 36, borderRadius: 8 },
  title: {
    paddingHorizontal: 4,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
  },
});

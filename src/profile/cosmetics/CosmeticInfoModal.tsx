/*
 * Shows one item in a dialog and lets its owner wear it or take it off. The outer component
 * handles visibility and the panel; Item lays out the picture, level, milestone progress and
 * guide, leaving out what the data lacks. The button sends the request, and after success works
 * out the new looks locally and passes them to tellAccount, so no second fetch is made here.
 * Failure goes to the caller through setError. In both cases the card closes if it is still shown.
 */
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDisplayAtom, userIdAtom } from '@/domain/atoms/user';
import type { UserAchievement, UserDisplay } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import {
  MY_FONT_FAMILY_BOLD,
  MY_FONT_FAMILY_EXTRA_BOLD,
  MyColors,
  scaledFontSize,
  ThemeFontSizes,
} from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { tellAccount } from '@/services/justTold';
import { UsersAPI } from '@/services/UsersAPI';
import { DialogLayer } from '@/ui/DialogLayer';
import { GameButton } from '@/ui/GameButton';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';
import { SoundId, Sounds } from '@/ui/Sounds';
import { TextEffectSample } from '@/ui/TextEffectSample';
import { useIsShown } from '@/ui/useIsShown';
import { useOneAtATime } from '@/ui/useOneAtATime';
import type { ItemKind } from './CosmeticItem';
import { milestoneProgress } from './milestoneProgress';
import { ProgressBar } from './ProgressBar';

const log = new ZbqLogger('CosmeticInfoModal');

type Props = {
  cosmeticType?: ItemKind;
  cosmeticId?: string | null;
  name?: string | null;
  /** The picture's address, or the name of the text effect. */
  displayData?: string | null;
  obtainmentGuide?: string | null;
  userAchievement?: UserAchievement;
  /** The player wears it now. */
  selected: boolean;
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
  /** Whose item it is; only one's own can be selected. */
  userId?: string | null;
  setError?: (text: string) => void;
};

/** One badge, avatar or text effect, and the button that wears it or takes it off. */
export function CosmeticInfoModal({ isVisible, setIsVisible, ...item }: Props) {
  // One way out for the system's close request, the panel's onClose and a finished choice.
  const close = () => setIsVisible(false);
  return (
    <DialogLayer visible={isVisible} animationType="fade" onRequestClose={close}>
      <PanelLayer
        dim={0.5}
        onClose={close}
        style={[styles.card, item.cosmeticType === 'textEffect' && styles.lowCard]}
      >
        <Item {...item} onDone={close} />
      </PanelLayer>
    </DialogLayer>
  );
}

/**
 * The contents know nothing of visibility; they just report through onDone that they are finished.
 */
type ItemProps = Omit<Props, 'isVisible' | 'setIsVisible'> & { onDone: () => void };

function Item(item: ItemProps) {
  const { cosmeticType, cosmeticId, name, displayData, obtainmentGuide, userAchievement, selected, userId } =
    item;
  const texts = useAtomValue(serverTextDictAtom);
  const isOwn = useAtomValue(userIdAtom) === userId;
  // An achievement with a missing or empty milestone list counts as none, which hides both the
  // level label and the progress section.
  const milestones = userAchievement?.achievement?.milestones?.length ? userAchievement : undefined;
  // A worn badge keeps its button, since a badge can be taken off. A worn avatar or text effect
  // has none: it can be replaced by another but not removed here.
  const canSelect = isOwn && (!selected || cosmeticType === 'badges');

  return (
    <>
      <View style={styles.top}>
        <MyText numberOfLines={2} adjustsFontSizeToFit accessibilityRole="header" style={styles.name}>
          {name}
        </MyText>
        {cosmeticType === 'textEffect' ? (
          <View style={styles.preview}>
            <TextEffectSample effect={displayData} fontSize={44} height={46} />
          </View>
        ) : (
          !!displayData && <Image source={{ uri: displayData }} resizeMode="contain" style={styles.preview} />
        )}
        {milestones?.milestonesPassed != null && (
          <MyText style={styles.level}>
            {`${upperCase(texts[ServerTextKey.LVL])} ${milestones.milestonesPassed}`}
          </MyText>
        )}
      </View>
      {milestones && (
        <Section title={capitalizeEachWord(texts[ServerTextKey.NEXT_MILESTONE_PROGRESS])}>
          <Milestone achievement={milestones} />
        </Section>
      )}
      {!!obtainmentGuide && (
        <Section title={texts[ServerTextKey.HOW_TO_EARN]}>
          <View style={styles.guide}>
            <MyText numberOfLines={10} adjustsFontSizeToFit style={styles.guideText}>
              {obtainmentGuide}
            </MyText>
          </View>
        </Section>
      )}
      {canSelect && <SelectButton key={cosmeticId} {...item} />}
    </>
  );
}

/**
 * The two rules share the free width but keep at least 15 each; a long title shrinks its letters
 * to stay on one line.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <View style={styles.sectionHeader}>
        <View style={styles.rule} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.sectionTitle}>
          {title}
        </MyText>
        <View style={styles.rule} />
      </View>
      {children}
    </View>
  );
}

function Milestone({ achievement }: { achievement: UserAchievement }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The percentage sets both the bar and the text. Below 100, amounts of 7 and 10 read "7/10", and
  // a missing amount reads as 0; at exactly 100 the "maxed" text replaces the numbers.
  const progress = milestoneProgress(achievement);
  const { totalAmount, nextMilestone } = achievement;
  return (
    <ProgressBar
      progress={progress}
      text={progress === 100 ? texts[ServerTextKey.MAXED] : `${totalAmount ?? 0}/${nextMilestone ?? 0}`}
      height={38}
      containerStyle={styles.bar}
      animationDelay={150}
    />
  );
}

/** The player's looks once the item is chosen, or a worn badge taken off. */
function changeLooks(looks: UserDisplay | undefined, item: ItemProps): UserDisplay {
  const { cosmeticType, cosmeticId: id, displayData: data, name, obtainmentGuide, selected } = item;
  // May be undefined when no looks are known yet; spreading undefined adds nothing, so the result
  // is still valid.
  const worn = looks?.cosmeticTypeAndCosmeticDataDict;
  if (cosmeticType === 'badges') {
    const badge = { id, displayName: name, imageUrl: data, obtainmentGuide };
    // The badge lies directly in the looks, not in the cosmetics dictionary. Pressing on a worn
    // badge sets null, pressing on another one replaces it, and the rest of the looks is copied
    // unchanged.
    return { ...looks, badge: selected ? null : badge };
  }
  // Holds a single key, so spreading it after the worn cosmetics replaces that one and keeps the
  // other: a new avatar leaves the text effect as it was. Any kind but 'badges' and 'avatar' is
  // taken as a text effect.
  const choice =
    cosmeticType === 'avatar'
      ? { avatarImage: { id, imageUrl: data } }
      : { textEffect: { id, textEffectType: data } };
  return { ...looks, cosmeticTypeAndCosmeticDataDict: { ...worn, ...choice } };
}

/**
 * Item gives this button the cosmetic's id as its key, so another item gets a fresh button and
 * does not inherit the running state of the last one.
 */
function SelectButton(item: ItemProps) {
  const { cosmeticType, cosmeticId, selected, userId, setError, onDone } = item;
  const texts = useAtomValue(serverTextDictAtom);
  const { run, isRunning } = useOneAtATime();
  // The player may close the card and open another while the answer is on its way; that one stays open.
  const isShown = useIsShown();

  // Starts the request at once and pairs it with the text to show if it fails. Avatars and text
  // effects return first, so the test of selected concerns badges: worn ones are removed, others
  // are set.
  const change = (ownerId: string, id: string): [Promise<unknown>, ServerTextKey] => {
    if (cosmeticType === 'avatar')
      return [UsersAPI.setSelectedCosmeticByUserId(ownerId, id), ServerTextKey.SELECT_AVATAR_ERROR];
    if (cosmeticType === 'textEffect')
      return [UsersAPI.setSelectedCosmeticByUserId(ownerId, id), ServerTextKey.SELECT_TEXT_EFFECT_ERROR];
    if (selected) return [UsersAPI.removeSelectedBadgeByUserId(ownerId), ServerTextKey.REMOVE_BADGE_ERROR];
    return [UsersAPI.setSelectedBadgeByUserId(ownerId, id), ServerTextKey.SELECT_BADGE_ERROR];
  };
  const onPress = () =>
    run(async () => {
      // Both ids are optional in the props, and no request can be made without them; the press
      // then does nothing.
      if (!userId || !cosmeticId) return;
      // Clears the message of an earlier attempt before the new one starts.
      setError?.('');
      const [request, failureText] = change(userId, cosmeticId);
      try {
        await inTime(request);
        // Reached only if the wait did not throw. The looks are read from the store now, not at
        // the press, so a change that came in during the wait is kept and the new choice is laid
        // over it.
        tellAccount({ userDisplay: changeLooks(appStore.get(userDisplayAtom), item) });
      } catch (error) {
        log.error('the choice could not be changed', errorRecord(error));
        setError?.(texts[failureText]);
      }
      // Runs after success and failure alike. The error text belongs to the caller's screen, so
      // the card gives way to it.
      if (isShown()) onDone();
    });

  // While a request runs, the button is disabled and shows a spinner. Red and the alert sound mark
  // taking off, green and the reward sound mark putting on.
  return (
    <GameButton
      disabled={isRunning}
      colorPrimary={selected ? MyColors.red : MyColors.greenBottomGradient}
      colorShadow={selected ? MyColors.redPressed : MyColors.greenPressed}
      pressSound={Sounds[selected ? SoundId.Alert : SoundId.ClaimReward]}
      backdropSize={0}
      shadowHeight={5}
      style={styles.button}
      onPress={onPress}
    >
      {isRunning ? (
        <MySpinner size="small" color={MyColors.white} />
      ) : (
        <MyText style={styles.buttonText}>
          {texts[selected ? ServerTextKey.DESELECT : ServerTextKey.SELECT]}
        </MyText>
      )}
    </GameButton>
  );
}

/**
 * lowCard follows card in the style array, so its minimum of 275 replaces the 60% for text
 * effects, whose sample needs less height than a picture.
 */
const styles = StyleSheet.create({
  card: {
    width: '80%',
    minHeight: '60%',
    maxHeight: '70%',
    padding: 12,
    borderWidth: 7,
    borderColor: MyColors.darkOrange,
    borderRadius: 15,
    backgroundColor: MyColors.lightOrange,
  },
  lowCard: { minHeight: 275 },
  top: { flex: 1, minHeight: 140, alignItems: 'center' },
  name: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: scaledFontSize(20),
    textAlign: 'center',
  },
  preview: { flex: 1, width: '100%', marginVertical: 8, justifyContent: 'center' },
  level: {
    position: 'absolute',
    bottom: 0,
    paddingVertical: 4,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.3)',
    borderRadius: 15,
    overflow: 'hidden',
    color: MyColors.white,
    backgroundColor: MyColors.darkOrange,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  section: { marginTop: 12 },
  sectionHeader: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8, opacity: 0.8 },
  sectionTitle: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
  },
  rule: { flex: 1, height: 1, minWidth: 15, backgroundColor: MyColors.white },
  bar: { borderRadius: 15 },
  guide: { padding: 10, borderRadius: 10, backgroundColor: MyColors.darkOrange },
  guideText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: scaledFontSize(15),
    textAlign: 'center',
  },
  button: { height: 40, margin: 0, marginTop: 18 },
  buttonText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});

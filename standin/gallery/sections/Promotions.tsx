/*
 * Opens the promotion and achievement modals from buttons, with sample content. Promotions pass
 * their content as props when the modal is opened. Achievements take another way: they are written
 * as unread notifications into the shared app store, and the modal is then opened without props.
 */
import { StyleSheet, View } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { openModal } from '@/shell/modalStack';
import { BlueButton } from '@/ui/Buttons';

/**
 * The base for the other promotions. Its description has a web address in the middle of the text,
 * with words on both sides of it.
 */
const promo = {
  id: 'promo',
  title: 'Summer Of Putts',
  description: 'Double points all week. See https://news.example.com/summer for the rules.',
  detailImageUrl: '/pictures/course/sunny-meadow',
};
const followUs = { ...promo, title: 'Follow Us For Sweet Bonus Prizes!', description: 'Tell your friends.' };
/**
 * Repeats the description thirty times, with a space after each copy so that sentences do not run
 * together. The address in it is repeated as well.
 */
const longPromo = { ...promo, description: `${promo.description} `.repeat(30) };

const sibling = {
  description: 'Play real marble runs from your sofa, by the makers of this game.',
  actionText: 'Get it now',
  actionValue: 'https://sibling.example.com',
  topGradientValue: '#7b3ff2',
  bottomGradientValue: '#2b1a6b',
  imageUrl: '/pictures/prize/golden-ball',
};

/**
 * Builds a notification whose content is a JSON string, not an object, with capitalised keys that
 * must be kept as they are for whoever parses it. The name is the notification's id too, so
 * achievements celebrated together need different names.
 */
const achievement = (name: string, level: number) => ({
  id: name,
  notificationType: NotificationTypeLocal.Achievement,
  isRead: false,
  content: JSON.stringify({
    Badge: { Id: name, DisplayName: name, ImageUrl: `/pictures/badge/${name.replace(' ', '-')}` },
    UserAchievement: { MilestonesPassed: level },
  }),
});
const celebrate = (...achievements: ReturnType<typeof achievement>[]) => {
  // Replaces the whole list of unread notifications, so any that were there before are gone from
  // the store. It happens before the modal opens, so the achievements are already in place by
  // then.
  appStore.set(unreadNotificationsAtom, achievements);
  openModal(ModalKeys.AchievementEarnedModal);
};

/**
 * Each promotion button differs only in the object it passes, except the last, which opens another
 * modal and hands its content over as coursePromos instead of eventPromo.
 */
export function Promotions() {
  return (
    <View style={styles.column}>
      <BlueButton
        title="A promotion"
        onPress={() => openModal(ModalKeys.PromotionModal, { eventPromo: promo })}
      />
      <BlueButton
        title="With channels to follow"
        onPress={() => openModal(ModalKeys.PromotionModal, { eventPromo: followUs })}
      />
      <BlueButton
        title="With much to read"
        onPress={() => openModal(ModalKeys.PromotionModal, { eventPromo: longPromo })}
      />
      <BlueButton
        title="The sibling app"
        onPress={() => openModal(ModalKeys.QuorviPromotionModal, { coursePromos: sibling })}
      />
    </View>
  );
}

/**
 * The passed levels are 3, 1 and 12, so the group of three includes both a first milestone and a
 * two-digit one.
 */
export function Achievements() {
  return (
    <View style={styles.column}>
      <BlueButton title="One achievement" onPress={() => celebrate(achievement('Hole In One', 3))} />
      <BlueButton
        title="Three achievements"
        onPress={() =>
          celebrate(
            achievement('Hole In One', 3),
            achievement('Early Bird', 1),
            achievement('Sand Master', 12),
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 10 } });

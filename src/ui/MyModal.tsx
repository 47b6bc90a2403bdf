/*
 * Puts a title and a body on a card in the middle of a dimmed `DialogLayer`, clear of the
 * keyboard. The body either scrolls and is as high as its content, or stands still in a card of
 * fixed height. In both cases the loading overlay is a sibling of the content, so it covers the
 * body but not the title. Remaining props go to `DialogLayer` and may replace the slide animation.
 */
import { useAtomValue } from 'jotai';
import type { ComponentProps, ReactNode } from 'react';
import { type DimensionValue, KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MyColors } from '@/domain/Theme';
import { DialogLayer } from './DialogLayer';
import { LoadingOverlayView } from './LoadingOverlayView';
import { MyText } from './MyText';

type Props = ComponentProps<typeof DialogLayer> & {
  title?: string;
  /**
   * Missing or 0 gives 30.
   */
  titleFontSize?: number;
  /** The body fills the card and does not scroll. */
  renderInStaticView?: boolean;
  /** How high the scrolling body may grow. */
  nestedViewMaxHeight?: DimensionValue;
  isLoading?: boolean;
  loadingText?: string;
  children?: ReactNode;
};

/** The card that most dialogs stand in. */
export function MyModal({
  title,
  titleFontSize,
  renderInStaticView = false,
  nestedViewMaxHeight = '100%',
  isLoading = false,
  loadingText,
  children,
  ...modal
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // An empty `loadingText` also falls back to the translated word. Without `isLoading` this is
  // false, which renders nothing.
  const overlay = isLoading && (
    <LoadingOverlayView loadingText={loadingText || `${texts[ServerTextKey.LOADING]}...`} />
  );
  // The overlay stands outside the `ScrollView`; inside it, it would scroll away with the content.
  return (
    <DialogLayer animationType="slide" {...modal}>
      <View style={styles.backdrop}>
        <KeyboardAvoidingView behavior="padding" style={styles.area}>
          <View style={[styles.card, renderInStaticView && styles.fullCard]}>
            {!!title && <MyText style={[styles.title, { fontSize: titleFontSize || 30 }]}>{title}</MyText>}
            {renderInStaticView ? (
              <View style={styles.staticBody}>
                {children}
                {overlay}
              </View>
            ) : (
              <View style={[styles.body, { maxHeight: nestedViewMaxHeight }]}>
                <ScrollView
                  alwaysBounceVertical={false}
                  keyboardShouldPersistTaps="handled"
                  style={styles.scroll}
                >
                  {children}
                </ScrollView>
                {overlay}
              </View>
            )}
          </View>
        </KeyboardAvoidingView>
      </View>
    </DialogLayer>
  );
}

/**
 * `body` may shrink, so long content stays within the card's 90% and scrolls, while `scroll` does
 * not grow, so short content keeps the card low. `staticBody` takes its height from the card,
 * which is why it needs `fullCard`.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  area: { flex: 1, width: '90%', alignSelf: 'center', justifyContent: 'center' },
  card: { maxHeight: '90%', borderRadius: 10, justifyContent: 'center', backgroundColor: MyColors.orange },
  fullCard: { height: '90%' },
  title: { marginTop: 10, color: MyColors.white, textAlign: 'center', fontFamily: MY_FONT_FAMILY },
  body: { flexShrink: 1 },
  scroll: { flexGrow: 0 },
  staticBody: { flex: 1 },
});

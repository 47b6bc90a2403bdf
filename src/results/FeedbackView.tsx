import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  serverTextDict: ServerTextDict;
  feedbackComment: string;
  setFeedbackComment: (comment: string) => void;
  starRating?: number;
  setStarRating: (rating: number) => void;
  submitting: boolean;
  error: string;
  lastRoundWasCancelled: boolean;
  userHasEmail: boolean;
  hasRoundAggregateError?: boolean;
  isCancelledByServer?: boolean;
};

/** A comment and stars; the pager sends them. */
export function FeedbackView(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.FEEDBACK_TITLE_TEXT]}
    </MyText>
  );
}

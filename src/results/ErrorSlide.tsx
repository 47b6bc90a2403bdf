import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  message?: string;
  /** How long it stays, in ms. */
  delay?: number;
};

/** Slides in for a moment when some results are missing. */
export function ErrorSlide({ message }: Props) {
  if (!message) return null;
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {message}
    </MyText>
  );
}

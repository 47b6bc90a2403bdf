import { MyColors } from '@/domain/Theme';
import { imageColors } from '@/platform/imageColors';
import { inTime } from '@/services/inTime';

export type LeagueColors = {
  primaryLightColor: string;
  primaryDarkColor: string;
  outerColor: string;
  background: string;
};

/** For a league whose picture tells no colours. */
export const greenLeagueColors: LeagueColors = {
  primaryLightColor: MyColors.lightGreen,
  primaryDarkColor: MyColors.hillGreen,
  outerColor: MyColors.greenTopGradient,
  background: MyColors.greenPressed,
};

const LONGEST_WAIT_MS = 3000;
const unless = (missing: string, color: string, other: string) => (color === missing ? other : color);

/** Four colours that go with a picture; green when it cannot be read, none without a picture. Never rejects. */
export async function getLeagueColors(
  imageUrl: string | null | undefined,
): Promise<LeagueColors | undefined> {
  if (!imageUrl) return undefined;
  try {
    const colors = await inTime(imageColors.read(imageUrl), LONGEST_WAIT_MS);
    switch (colors?.platform) {
      case 'android':
        return {
          primaryLightColor: colors.lightVibrant,
          primaryDarkColor: colors.lightVibrant,
          outerColor: unless(MyColors.black, colors.muted, colors.vibrant),
          background: unless(MyColors.black, colors.darkVibrant, colors.darkMuted),
        };
      case 'ios':
        return {
          primaryLightColor: colors.detail,
          primaryDarkColor: colors.secondary,
          outerColor: colors.primary,
          background: colors.background,
        };
      default:
        return undefined;
    }
  } catch {
    return greenLeagueColors;
  }
}

/** The same where something has to be drawn in any case. */
export const getLeaguePalette = async (imageUrl: string | null | undefined) =>
  (await getLeagueColors(imageUrl)) ?? greenLeagueColors;

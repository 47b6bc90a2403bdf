import { MyColors } from '@/domain/Theme';

/** Of the outcome on the left and of the one on the right. */
export const OUTCOME_COLORS = ['#0556DF', MyColors.red] as const;
export const OUTCOME_SHADOWS = ['#03327F', '#7E1712'] as const;

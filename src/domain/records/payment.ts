/** Something that the player pays for, and what shows later whether it went through. */
export type Purchase = {
  /** The same whenever the same is paid for. */
  what: string;
  /** What the player reads if that turns out only later. */
  success: string;
  tokenPrice?: number | null;
  pointPrice?: number | null;
  /** What grows with it: the prizes that the player redeemed, or their entries in a draw. */
  count?: 'prizes' | { drawId: string };
  /** That many there were before, as far as anybody knows. */
  counted?: number;
};

/** A purchase that was sent, with the balances before. */
export type Payment = Purchase & { userId: string; tokens: number; points: number; sentAt: number };

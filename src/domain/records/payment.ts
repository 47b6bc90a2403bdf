/** A payment that nobody knows the outcome of, as the device keeps it. */
export type OpenPayment = {
  userId: string;
  /** The same whenever the same is paid for. */
  what: string;
  /** What the player reads if it turns out only later that it went through. */
  success: string;
  /** What grows with it, and how much that makes once it went through. */
  evidence: string;
  count: number;
};

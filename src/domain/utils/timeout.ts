/**
 * Resolves once `ms` milliseconds have passed; it cannot be cancelled.
 */
export const timeout = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

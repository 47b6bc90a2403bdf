/** What must be ready before any screen is loaded: nothing on phones. */
export async function boot(): Promise<void> {}

/** What follows when a message begins by addressing the viewer; undefined when it doesn't. */
export function mentionOf(text: string | null | undefined, username: string) {
  const mention = `@${username.toLowerCase()} `;
  const lowerCased = text?.toLowerCase();
  return username && lowerCased?.startsWith(mention) ? lowerCased.slice(mention.length) : undefined;
}

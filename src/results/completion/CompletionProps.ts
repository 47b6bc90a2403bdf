/** What both pages at the end of a round get: the course's board, or the round's own score card. */
export type CompletionProps = {
  /** The player is a guest, whose round counts only once they pick a username. */
  hasSavePoints: boolean;
  profileImageUrl?: string | null;
  courseName: string;
  /** The guest plays on as a guest. */
  onContinue: () => void;
  onSelectUsername: () => void;
  /** The first prize-draw ticket waits to be explained: the page ends in a button for it. */
  shouldRenderTutorial: boolean;
  onComplete: () => void;
};

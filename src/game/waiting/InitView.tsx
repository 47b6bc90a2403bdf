import { WaitingPanel } from './WaitingPanel';

/** Most rounds start at once: only a longer wait gets a text. */
export const InitView = ({ text }: { text?: string }) => !!text && <WaitingPanel text={text} />;

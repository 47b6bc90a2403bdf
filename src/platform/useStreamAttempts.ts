import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { NodePlayerStatusTypes } from './NodePlayerStatusTypes';

export type LiveStreamHandle = { start(): void; stop(): void };

export type LiveStreamProps = {
  ref?: Ref<LiveStreamHandle>;
  url: string;
  muted?: boolean;
  onStatus: (code: NodePlayerStatusTypes) => void;
  style?: StyleProp<ViewStyle>;
};

const RETRY_MS = 3000;
/** Each attempt of a phone keeps some threads until the app ends, so a stream that stays dead is tried less often. */
const LONGEST_RETRY_MS = 30_000;
/** Without a new picture for so long a stream has gone, whatever its connection says. */
const STALL_MS = 10_000;
/** A player whose buffer has run empty falls silent. */
const EMPTY_MS = 2000;

/** The players play a stream once. This opens it again and again for as long as it is wanted. */
export function useStreamAttempts({ ref, onStatus }: Pick<LiveStreamProps, 'ref' | 'onStatus'>) {
  const [isOpen, setIsOpen] = useState(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef(onStatus);
  useEffect(() => {
    latest.current = onStatus;
  }, [onStatus]);

  const [player] = useState(() => {
    // What is left in a buffer plays on for a moment after the stream has gone.
    let isRunning = false;
    let retryMs = RETRY_MS;
    const wait = (ms: number, then: () => void) => {
      clearTimeout(timer.current);
      timer.current = setTimeout(then, ms);
    };
    const report = (code: NodePlayerStatusTypes) => latest.current(code);
    const fail = (code: NodePlayerStatusTypes) => {
      if (!isRunning) return;
      isRunning = false;
      report(code);
      setIsOpen(false);
      wait(retryMs, () => {
        report(NodePlayerStatusTypes.Reconnect_Started);
        setIsOpen(true);
      });
      retryMs = Math.min(2 * retryMs, LONGEST_RETRY_MS);
    };
    const expectPicture = (ms: number) =>
      wait(ms, () => fail(NodePlayerStatusTypes.Network_Timeout_Reconnecting));
    /** Every sign of life. */
    const live = () => {
      if (!isRunning) return;
      retryMs = RETRY_MS;
      report(NodePlayerStatusTypes.Buffering);
      wait(EMPTY_MS, () => {
        report(NodePlayerStatusTypes.Buffer_Empty);
        expectPicture(STALL_MS - EMPTY_MS);
      });
    };
    const open = () => {
      isRunning = true;
      report(NodePlayerStatusTypes.Connecting);
      expectPicture(STALL_MS);
      return () => {
        isRunning = false;
      };
    };
    const stop = () => {
      retryMs = RETRY_MS;
      clearTimeout(timer.current);
      setIsOpen(false);
    };
    return { report: (code: NodePlayerStatusTypes) => isRunning && report(code), fail, live, open, stop };
  });

  useEffect(() => (isOpen ? player.open() : undefined), [isOpen, player]);
  useEffect(() => () => clearTimeout(timer.current), []);

  useImperativeHandle(ref, () => ({ start: () => setIsOpen(true), stop: player.stop }));
  return { isOpen, player };
}

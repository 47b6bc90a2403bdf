import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { AppRegistry } from 'react-native';
import { iceServersAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import { type MediaStream, StreamView } from '@/platform/rtc';
import { useWebRtcContext, WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { TokenHelper } from '@/services/TokenHelper';
import { PICTURE } from '../green';
import { readTimeCode, timeCode } from '../timeCode';

type Watched = {
  /** From asking for the channel to the first frame on the screen. */
  firstFrameMs?: number;
  frames: number;
  /** For each frame, from its drawing at the green to its showing here. */
  delaysMs: number[];
};

declare global {
  interface Window {
    watched: Watched;
    watch(channel: string): Promise<void>;
    /** The picture goes with its screen, and the next screen shows it anew. */
    changeScreen(): void;
  }
}

const code = { width: timeCode.columns * timeCode.cell, height: timeCode.rows * timeCode.cell };
const canvas = Object.assign(document.createElement('canvas'), code);
const context = canvas.getContext('2d', { willReadFrequently: true });
let joinedAt = 0;

function follow(video: HTMLVideoElement) {
  video.requestVideoFrameCallback((now, { expectedDisplayTime }) => {
    const { watched } = window;
    watched.firstFrameMs ??= performance.now() - joinedAt;
    watched.frames += 1;
    context?.drawImage(video, -timeCode.left, -timeCode.top);
    const drawnAt = context && readTimeCode(context.getImageData(0, 0, code.width, code.height).data);
    if (drawnAt !== undefined && drawnAt !== null) {
      const shownAt = Date.now() + Math.max(now, expectedDisplayTime) - performance.now();
      watched.delaysMs.push((shownAt - drawnAt + timeCode.modulo) % timeCode.modulo);
    }
    follow(video);
  });
}

function Screen({ stream }: { stream: MediaStream }) {
  const [screen, setScreen] = useState(0);
  useEffect(() => {
    window.changeScreen = () => setScreen((number) => number + 1);
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each screen has a video element of its own.
  useEffect(() => {
    const video = document.querySelector('video');
    if (video) follow(video);
  }, [stream, screen]);
  return <StreamView key={screen} stream={stream} style={PICTURE} />;
}

function Picture() {
  const { startWebRtcSignallingHub, updateChannels } = useWebRtcContext();
  const stream = useAtomValue(webRtcChannelsDetailsAtom, { store: appStore })[0]?.mediaStream;
  useEffect(() => {
    window.watch = async (channel) => {
      await TokenHelper.GetToken(true);
      await startWebRtcSignallingHub();
      window.watched = { frames: 0, delaysMs: [] };
      joinedAt = performance.now();
      await updateChannels([{ channel, mediaMode: MediaProviderMediaModeLocal.VideoOnly }]);
    };
  }, [startWebRtcSignallingHub, updateChannels]);
  return stream && <Screen stream={stream} />;
}

// As the stand-in's app configuration has it.
appStore.set(iceServersAtom, []);
document.body.style.margin = '0';
AppRegistry.registerComponent('watch', () => () => (
  <WebRtcContextProvider>
    <Picture />
  </WebRtcContextProvider>
));
AppRegistry.runApplication('watch', { rootTag: document.body.appendChild(document.createElement('main')) });

import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { PICTURE } from '../hole/green';

type Options = {
  framesPerSecond: number;
  /** So many frames may lie between two that a player can jump to. */
  keyframeEvery?: number;
};

/** Encodes what the painter of greens drew. Needs ffmpeg, which the backend itself does not. */
export async function encodeClip(
  path: string,
  frames: Iterable<{ data: Uint8Array }>,
  { framesPerSecond, keyframeEvery }: Options,
) {
  const raw = ['-f', 'rawvideo', '-pix_fmt', 'yuv420p', '-s', `${PICTURE.width}x${PICTURE.height}`];
  const input = [...raw, '-r', `${framesPerSecond}`, '-i', '-'];
  // One fineness for all: where it changes from keyframe to keyframe, the grass flickers.
  const coding = ['-c:v', 'libx264', '-profile:v', 'baseline', '-qp', '29', '-preset', 'veryslow'];
  const jumps = keyframeEvery ? ['-g', `${keyframeEvery}`] : [];
  const container = path.endsWith('.mp4')
    ? ['-movflags', '+faststart']
    : ['-flvflags', 'no_duration_filesize'];
  const args = ['-y', '-v', 'error', ...input, ...coding, ...jumps, ...container, path];
  const encoder = spawn('ffmpeg', args, { stdio: ['pipe', 'inherit', 'inherit'] });
  for (const { data } of frames)
    if (!encoder.stdin.write(Buffer.from(data))) await once(encoder.stdin, 'drain');
  encoder.stdin.end();
  await once(encoder, 'close');
}

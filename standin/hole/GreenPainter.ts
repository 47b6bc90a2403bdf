import { createCanvas } from '@napi-rs/canvas';
import wrtc from '@roamhq/wrtc';
import type { GreenPicture } from './HoleView';
import { lightSquares, timeCode } from './timeCode';

const WIDTH = 360;
const HEIGHT = 640;

export class GreenPainter {
  private readonly canvas = createCanvas(WIDTH, HEIGHT);
  private readonly context = this.canvas.getContext('2d');
  private readonly frame = { width: WIDTH, height: HEIGHT, data: new Uint8Array(WIDTH * HEIGHT * 1.5) };

  paint({ layout, aim, putt }: GreenPicture, now: number) {
    const { context } = this;
    context.fillStyle = '#2f8f4a';
    context.fillRect(0, 0, WIDTH, HEIGHT);
    context.fillStyle = '#111';
    context.beginPath();
    context.arc(layout.cup.x * WIDTH, layout.cup.y * HEIGHT, 14, 0, 7);
    context.fill();
    const at = putt?.path.findLast(({ atMs }) => atMs <= now - putt.startedAt) ?? layout.tee;
    context.save();
    context.translate(layout.tee.x * WIDTH, layout.tee.y * HEIGHT);
    context.rotate((-aim * 0.3 * Math.PI) / 180);
    context.fillStyle = '#ddd';
    context.fillRect(-30, 12, 60, 14);
    context.fillRect(-5, 20, 10, 90);
    context.restore();
    context.fillStyle = '#fff';
    context.beginPath();
    context.arc(at.x * WIDTH, at.y * HEIGHT, 8, 0, 7);
    context.fill();
    const { left, top, cell, columns, rows } = timeCode;
    context.fillStyle = '#000';
    context.fillRect(left - 2, top - 2, columns * cell + 4, rows * cell + 4);
    context.fillStyle = '#fff';
    for (const { x, y } of lightSquares(now)) context.fillRect(x, y, cell, cell);
    const data = new Uint8Array(this.canvas.data());
    wrtc.nonstandard.rgbaToI420({ width: WIDTH, height: HEIGHT, data }, this.frame);
    return this.frame;
  }
}

import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { drawPrize } from './objects';
import { letter } from './poster';

type Banner = { colours: [string, string]; prize: string; lines: [string, string] };

const BANNERS: Record<string, Banner> = {
  'summer-of-putts': { colours: ['#2fa8f0', '#1668b8'], prize: 'points', lines: ['Summer', 'Of Putts'] },
  'weekend-bundle': { colours: ['#b45cf0', '#6420a8'], prize: 'tokens', lines: ['Weekend', 'Bundle'] },
  'prize-pool': { colours: ['#b45cf0', '#6420a8'], prize: 'trophy', lines: ['', ''] },
  'daily-gift': { colours: ['#ff9a2e', '#e0521c'], prize: 'box', lines: ['Daily', 'Gift'] },
};

/** A background: whoever shows it writes over it. */
const WORDLESS = 'prize-pool';
const OTHER: Banner = { colours: ['#4cc46a', '#1b7a48'], prize: 'box', lines: ['Special', 'Offer'] };
const RAYS = 14;

// Narrow enough to leave the corners of the home's sky to what floats there.
export const BANNER_SIZE = [800, 440] as const;
const [W, H] = BANNER_SIZE;

/** An offer's poster: words and prize before a burst of light, all clear of the sides that narrow phones cut off. */
export function drawBanner(c: SKRSContext2D, name: string) {
  const { colours, prize: won, lines } = (Object.hasOwn(BANNERS, name) && BANNERS[name]) || OTHER;
  c.beginPath();
  c.roundRect(0, 0, W, H, 44);
  c.clip();
  const ground = c.createLinearGradient(0, 0, 0, H);
  ground.addColorStop(0, colours[0]);
  ground.addColorStop(1, colours[1]);
  c.fillStyle = ground;
  c.fillRect(0, 0, W, H);
  c.fillStyle = '#ffffff22';
  for (let i = 0; i < RAYS; i++) {
    c.beginPath();
    c.moveTo(587, 220);
    c.arc(587, 220, W, (2 * Math.PI * i) / RAYS, (2 * Math.PI * (i + 0.5)) / RAYS);
    c.fill();
  }
  const prize = createCanvas(512, 512);
  drawPrize(prize.getContext('2d'), won);
  if (name === WORDLESS) {
    c.drawImage(prize, 60, 110, 190, 190);
    c.drawImage(prize, 560, 150, 190, 190);
    return;
  }
  c.drawImage(prize, 462, 95, 250, 250);

  lines.forEach((text, i) => {
    letter(c, text, {
      x: 282,
      y: 168 + i * 106,
      size: 102,
      maxWidth: 360,
      colour: i ? '#ffd23f' : '#ffffff',
    });
  });
}

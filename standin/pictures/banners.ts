import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { drawPrize } from './objects';
import { letter } from './poster';

type Banner = {
  colours: [string, string];
  /** Without a prize and words it is a background to write on. */
  offer?: { prize: string; lines: [string, string] };
};

const BANNERS: Record<string, Banner> = {
  'summer-of-putts': {
    colours: ['#2fa8f0', '#1668b8'],
    offer: { prize: 'points', lines: ['Summer', 'Of Putts'] },
  },
  'weekend-bundle': {
    colours: ['#b45cf0', '#6420a8'],
    offer: { prize: 'tokens', lines: ['Weekend', 'Bundle'] },
  },
  'prize-pool': { colours: ['#b45cf0', '#6420a8'] },
  'daily-gift': { colours: ['#ff9a2e', '#e0521c'], offer: { prize: 'box', lines: ['Daily', 'Gift'] } },
};

const OTHER: Banner = {
  colours: ['#4cc46a', '#1b7a48'],
  offer: { prize: 'box', lines: ['Special', 'Offer'] },
};
const RAYS = 14;

// Narrow enough to leave the corners of the home's sky to what floats there.
export const BANNER_SIZE = [800, 440] as const;
const [W, H] = BANNER_SIZE;

/** An offer's poster: words and prize before a burst of light, all clear of the sides that narrow phones cut off. */
export function drawBanner(c: SKRSContext2D, name: string) {
  const { colours, offer } = (Object.hasOwn(BANNERS, name) && BANNERS[name]) || OTHER;
  c.beginPath();
  c.roundRect(0, 0, W, H, 44);
  c.clip();
  const ground = c.createLinearGradient(0, 0, 0, H);
  ground.addColorStop(0, colours[0]);
  ground.addColorStop(1, colours[1]);
  c.fillStyle = ground;
  c.fillRect(0, 0, W, H);
  c.fillStyle = '#ffffff22';
  const sun = offer ? 587 : W / 2;
  for (let i = 0; i < RAYS; i++) {
    c.beginPath();
    c.moveTo(sun, 220);
    c.arc(sun, 220, W, (2 * Math.PI * i) / RAYS, (2 * Math.PI * (i + 0.5)) / RAYS);
    c.fill();
  }
  // The app's own words take the whole width.
  if (!offer) return;
  const prize = createCanvas(512, 512);
  drawPrize(prize.getContext('2d'), offer.prize);
  c.drawImage(prize, 462, 95, 250, 250);

  offer.lines.forEach((text, i) => {
    letter(c, text, {
      x: 282,
      y: 168 + i * 106,
      size: 102,
      maxWidth: 360,
      colour: i ? '#ffd23f' : '#ffffff',
    });
  });
}

// The short sounds of the game and of its buttons, by file name.
import {
  bell,
  brass,
  breeze,
  cheer,
  coin,
  glide,
  hz,
  kick,
  marimba,
  modes,
  pluck,
  Recording,
  shaker,
  whistle,
} from './synth.mjs';

/**
 * Plays notes one after another at equal steps: 'E6 G6 C7' with a step of 0.09 from 0.3 starts
 * them at 0.3, 0.39 and 0.48 s. `play` turns a frequency into samples. A note may ring on over the
 * next, since a step sets only where notes start. There is no sign for a rest here: hz must be
 * able to read each word.
 */
const sequence = (track, notes, stepSeconds, play, gain = 0.6, start = 0) => {
  for (const [step, note] of notes.split(' ').entries())
    track.add(start + step * stepSeconds, play(hz(note)), gain);
  return track;
};

/** The putter meets the ball: a short hard knock; a heavier stroke is darker, longer and rolls further. */
function putt({ weight, roll }) {
  // Weight runs from 0 to 1. At 0.1 the knock sits at 1685 Hz, at 1 at 1100 Hz with a main decay
  // twice as long as at weight 0; the low partial at 0.32 times the pitch comes in only with
  // weight.
  const click = modes(
    1750 - 650 * weight,
    [
      [1, 0.9, 0.012 + 0.012 * weight],
      [2.31, 0.5, 0.008],
      [3.87, 0.3, 0.005],
      [0.32, 0.5 * weight, 0.04],
    ],
    0.25,
    0.0004,
  );
  const grass = breeze(roll, {
    frequency: (x) => 900 - 500 * x,
    width: 0.9,
    // Full after a twelfth of the roll, then falling to nothing at its end.
    loudness: (x) => Math.min(1, x * 12) * (1 - x) ** 2,
  });
  // The grass starts at 0.03 s and lasts `roll`, so the extra 0.1 s holds all of it and a little
  // of the room. A recording that is no loop drops whatever passes its end.
  return new Recording(roll + 0.1)
    .add(0.004, click, 0.9)
    .add(0.03, grass, 0.16 + 0.12 * weight)
    .room(0.08, 0.25);
}

/** A ball rattling at the bottom of the cup: knocks that come ever closer, in a hollow that rings. */
function drop({ pitch, knocks, first, circle = 0 }) {
  // The gaps between knocks add up to less than first / 0.26. With `first` at 0.2 all knocks start
  // before 0.78 s, and the last still has its 0.3 s within the 1.15. A longer `first` or a slower
  // shrinking of the gap needs more room here.
  const track = new Recording(circle + 1.15);
  if (circle) {
    // Round the rim first, faster and faster.
    const rim = breeze(circle, {
      // The pitch sways between 1000 and 2000 Hz. The squared term speeds the sway up, to 2.6
      // times its first rate by the end of the rim.
      frequency: (x) => 1500 + 500 * Math.sin(30 * x + 24 * x * x),
      width: 0.25,
      loudness: (x) => 0.25 + 0.6 * x,
    });
    track.add(0, rim, 0.35);
  }
  let at = circle + 0.01;
  let gap = first;
  let loud = 1;
  for (let knock = 0; knock < knocks; knock++) {
    // Sines of the knock's number vary pitch by up to 7 % and shift the place, so knocks differ
    // without drawing on the shared noise.
    const height = pitch * (1 + 0.07 * Math.sin(knock * 2.4));
    const cup = modes(
      height,
      [
        [1, 0.8, 0.06],
        [1.62, 0.4, 0.035],
        [3.4, 0.35, 0.012],
        [6.1, 0.2, 0.005],
      ],
      0.3,
      0.0005,
    );
    track.add(at, cup, loud, 0.15 * Math.sin(knock * 3));
    at += gap;
    // From a first gap of 0.15 s the next are 0.111 and 0.082 s, while loudness goes 1, 0.78,
    // 0.61.
    gap *= 0.74;
    loud *= 0.78;
  }
  return track.room(0.15, 0.3);
}

/**
 * Scatters small bells 45 ms apart, fading evenly to nothing over `seconds`. Stepping by 5 through
 * six notes reaches each of them before repeating: C7, D7, C8, A7, G7, E7. The last bell rings up
 * to 0.4 s beyond `seconds`, so the track needs that space.
 */
const glitter = (track, from, seconds, gain) => {
  const scale = ['C7', 'E7', 'G7', 'A7', 'C8', 'D7'];
  for (let i = 0; i * 0.045 < seconds; i++)
    track.add(
      from + i * 0.045,
      bell(hz(scale[(i * 5) % 6]), 0.4),
      gain * (1 - (i * 0.045) / seconds),
      Math.sin(i * 2),
    );
  return track;
};

/**
 * Starts all notes together and spreads them from left to right in the order written: three notes
 * stand at -0.4, -0.07 and 0.27. The order of a chord's notes therefore changes its stereo
 * picture, not its harmony.
 */
const chord = (track, at, notes, play, gain) => {
  const voices = notes.split(' ');
  for (const [voice, note] of voices.entries())
    track.add(at, play(hz(note)), gain, voice / voices.length - 0.4);
  return track;
};

/** Falling muted brass that gives up on the last note. */
function sadBrass(notes, lengths) {
  // The sum starts at 0.25 to leave that much time for the room after the last note. `lengths`
  // needs one entry for each note.
  const track = new Recording(lengths.reduce((sum, length) => sum + length, 0.25));
  let at = 0;
  notes.split(' ').forEach((note, i, all) => {
    const last = i === all.length - 1;
    // The last note sinks by 7 %, a little more than a semitone, and shakes five times as widely
    // as the others.
    const pitch = last ? glide(hz(note), hz(note) * 0.93) : hz(note);
    track.add(
      at,
      brass(pitch, lengths[i] * 0.96, { wah: 0.85, brightness: 6, vibrato: last ? 0.02 : 0.004 }),
      0.7,
    );
    at += lengths[i];
  });
  return track.room(0.15, 0.5);
}

/**
 * Noise swept from one pitch to another. The power of 1.4 moves the loudest point past the middle,
 * to about 61 % of the way.
 */
const swoosh = (seconds, from, to) =>
  breeze(seconds, {
    frequency: glide(from, to),
    width: 0.5,
    loudness: (x) => Math.sin(Math.PI * x ** 1.4) ** 1.5,
  });

/**
 * Each key is the file name, the name to ask for on the command line and the key into the loudness
 * table of build.mjs. The values are functions, so a sound is rendered only when wanted, and after
 * the noise is reseeded; that way its result doesn't depend on which others were built.
 */
export const effects = {
  alert: () => {
    const track = new Recording(1.3);
    sequence(track, 'E5 B5', 0.14, (f) => bell(f, 0.9), 0.6);
    return sequence(track, 'E5 B5', 0.14, (f) => bell(f, 0.9), 0.6, 0.36).room(0.15, 0.6);
  },
  purchase_success: () => {
    const track = new Recording(1.6);
    // The drawer, the coins, and something to be happy about.
    track
      .add(
        0,
        modes(
          420,
          [
            [1, 0.8, 0.03],
            [2.7, 0.4, 0.02],
          ],
          0.15,
        ),
        0.6,
      )
      .add(0.02, shaker(0.12), 0.4);
    // The coins ring at 2300, 2920, 3540 and 2610 Hz, moving from left to right.
    for (const [i, at] of [0.1, 0.16, 0.21, 0.29].entries())
      track.add(at, coin(2300 + 310 * ((i * 2) % 5), 0.5), 0.4, i / 4 - 0.4);
    return sequence(track, 'E6 G6 C7', 0.09, (f) => bell(f, 1), 0.45, 0.3).room(0.2, 0.7);
  },
  up_next: () => {
    const track = new Recording(1.5);
    // The three short notes lead up to the chord, which comes at 0.4 s where a fourth step would
    // fall.
    sequence(track, 'G4 G4 C5', 0.13, (f) => brass(f, 0.12, { attack: 0.012 }), 0.45);
    chord(track, 0.4, 'E5 C5 G4', (f) => brass(f, 0.65), 0.35);
    return track.add(0.4, kick(), 0.5).room(0.22, 0.8);
  },
  putt_original: () => putt({ weight: 0.45, roll: 0.5 }),
  putt_light: () => putt({ weight: 0.1, roll: 0.35 }),
  putt_medium: () => putt({ weight: 0.6, roll: 0.65 }),
  putt_heavy: () => putt({ weight: 1, roll: 0.85 }),
  goal_tada: () => {
    const track = new Recording(3.2);
    chord(track, 0, 'G4 B4 D5', (f) => brass(f, 0.14, { attack: 0.015 }), 0.34);
    // The long chord, the heavier kick and the hiss share 0.19 s so that they land as one blow;
    // move them together.
    chord(track, 0.19, 'C4 G4 C5 E5 G5', (f) => brass(f, 1.25, { brightness: 11 }), 0.28);
    track
      .add(0, kick(), 0.4)
      .add(0.19, kick(), 0.7)
      .add(0.19, breeze(1.2, { frequency: () => 6500, loudness: (x) => (1 - x) ** 4 }), 0.25);
    glitter(track, 0.3, 1.1, 0.08);
    return track.add(0.25, cheer(2.8), 0.55).room(0.2, 0.9);
  },
  goal_chime: () => {
    const track = new Recording(2.2);
    sequence(track, 'C5 E5 G5 C6 E6 G6', 0.085, (f) => bell(f, 1.4), 0.42);
    chord(track, 0.55, 'C6 E6 C7', (f) => bell(f, 1.6), 0.3);
    return glitter(track, 0.6, 0.8, 0.06).room(0.3, 1.1);
  },
  goal_jackpot: () => {
    const track = new Recording(3);
    // Two bells in turn, on opposite sides, for about a second and a half. The coins overlap them,
    // and the closing run begins as they stop.
    for (let i = 0; i < 22; i++)
      track.add(i * 0.07, bell(hz(i % 2 ? 'E6' : 'C6'), 0.35), 0.3, i % 2 ? 0.3 : -0.3);
    for (let i = 0; i < 30; i++) {
      // The sine moves each coin by up to 20 ms, so they don't fall in a strict beat.
      const at = 0.35 + i * 0.062 + 0.02 * Math.sin(i * 7);
      track.add(at, coin(1900 + 240 * ((i * 7) % 9), 0.35), 0.24, Math.sin(i * 3));
    }
    sequence(track, 'G5 C6 E6 G6', 0.09, (f) => bell(f, 1.1), 0.35, 1.55);
    return chord(track, 1.92, 'C5 E5 G5 C6', (f) => bell(f, 1.1), 0.35).room(0.2, 0.8);
  },
  golfball_original: () => drop({ pitch: 620, knocks: 9, first: 0.15 }),
  golfball_2: () => drop({ pitch: 480, knocks: 6, first: 0.2 }),
  golfball_3: () => drop({ pitch: 700, knocks: 8, first: 0.12, circle: 0.55 }),
  result_bad_short: () => sadBrass('Bb3 F3', [0.24, 0.5]),
  result_bad_1: () => sadBrass('D4 C#4 C4 B3', [0.3, 0.3, 0.3, 1.05]),
  result_bad_2: () => {
    const track = new Recording(1.5);
    track.add(0, whistle(glide(1250, 300), 1.25, { trill: 0.035 }), 0.6);
    return track
      .add(
        1.2,
        modes(
          150,
          [
            [1, 1, 0.05],
            [2.2, 0.3, 0.03],
          ],
          0.25,
        ),
        0.8,
      )
      .room(0.15, 0.5);
  },
  result_bad_negative: () => {
    // Of the two low buzzes below, 139 and 141 Hz, the basic tones beat twice a second and the
    // higher partials faster, which makes the sound rough.
    const buzz = (f, seconds) => brass(f, seconds, { brightness: 3, vibrato: 0, attack: 0.01 });
    const track = new Recording(0.85);
    return track
      .add(0, buzz(185, 0.17), 0.6)
      .add(0.22, buzz(139, 0.42), 0.6)
      .add(0.22, buzz(141, 0.42), 0.4)
      .room(0.08, 0.3);
  },
  result_bad_out_of_time: () => {
    const track = new Recording(2.2);
    const tick = (f) =>
      modes(
        f,
        [
          [1, 0.7, 0.015],
          [2.6, 0.4, 0.008],
        ],
        0.1,
        0.0005,
      );
    for (const [i, at] of [0, 0.2, 0.4, 0.6].entries()) track.add(at, tick(i % 2 ? 1150 : 1500), 0.7);
    // An alarm clock's hammer between its two bells, running down.
    for (let i = 0; i < 17; i++)
      track.add(0.8 + i * 0.043, bell(i % 2 ? 1480 : 1568, 0.3), 0.42 * (1 - i / 26), i % 2 ? 0.3 : -0.3);
    return sequence(track, 'E4 C4', 0.17, (f) => marimba(f, 0.5), 0.6, 1.58).room(0.15, 0.5);
  },
  change_subtab: () =>
    new Recording(0.14).add(0, marimba(hz('G5'), 0.08), 0.5).add(0.035, marimba(hz('C6'), 0.1), 0.5),
  tab_click: () =>
    new Recording(0.1).add(
      0,
      modes(
        980,
        [
          [1, 0.8, 0.014],
          [2.4, 0.35, 0.006],
          [0.5, 0.4, 0.02],
        ],
        0.09,
        0.0008,
      ),
      0.8,
    ),
  round_start: () => {
    const track = new Recording(1.7);
    // The ticks grow from 0.15 to 0.47 in gain, and the last starts at 0.44 s, just before the
    // brass run.
    for (let i = 0; i < 9; i++)
      track.add(
        i * 0.055,
        breeze(0.09, { frequency: () => 2300, width: 1.2, loudness: (x) => (1 - x) ** 3 }),
        0.15 + 0.04 * i,
      );
    sequence(track, 'C5 E5 G5', 0.1, (f) => brass(f, 0.1, { attack: 0.012 }), 0.4, 0.5);
    chord(track, 0.82, 'C6 G5 E5', (f) => brass(f, 0.6), 0.3);
    return track.add(0.82, kick(), 0.7).room(0.2, 0.7);
  },
  matchmaking_start: () => {
    // The sweep lasts exactly until the kick and bell at 0.75 s; change its length and those two
    // times together.
    const track = new Recording(1.6).add(0, swoosh(0.75, 300, 4200), 0.7);
    sequence(track, 'A4 C5 E5 A5 C6 E6', 0.075, (f) => pluck(f, 0.7, 0.99), 0.6, 0.3);
    return track
      .add(0.75, kick(), 0.7)
      .add(0.75, bell(hz('A5'), 0.8), 0.35)
      .room(0.25, 0.8);
  },
  opponent_found: () => new Recording(0.45).add(0, swoosh(0.4, 700, 3800), 0.8),
  match_starting: () => {
    const track = new Recording(2.1);
    // whistle calls its frequency as a function, so even a steady tone has to be wrapped in one.
    const beep = (f, seconds) => whistle(() => f, seconds);
    for (const at of [0, 0.4, 0.8]) track.add(at, beep(hz('A4'), 0.16), 0.55).add(at, kick(), 0.4);
    track.add(1.2, beep(hz('A5'), 0.6), 0.5).add(1.2, kick(), 0.7);
    return chord(track, 1.2, 'A4 C#5 E5', (f) => brass(f, 0.6), 0.2).room(0.15, 0.6);
  },
  claim_reward: () => {
    const track = new Recording(1.5);
    // Four steps of 0.07 s end at 0.28, where the chord takes over.
    sequence(track, 'G5 C6 E6 G6', 0.07, (f) => marimba(f, 0.5), 0.5);
    chord(track, 0.28, 'C6 G6 C7', (f) => bell(f, 1.1), 0.34);
    return glitter(track, 0.3, 0.6, 0.09).room(0.25, 0.9);
  },
};

// The three music tracks. Bars stand between "|"; each holds equally long steps, "." lets the last note ring.
import { bass, bell, breeze, clap, hz, kick, marimba, pad, pluck, Recording, shaker } from './synth.mjs';

/**
 * Four notes for each chord, close enough together that changes move the voices little. The order
 * counts: browsing strums along it, waiting picks by index and uses the first three for its pad,
 * and inGame takes time and stereo place from it.
 */
const CHORDS = {
  C: ['C4', 'E4', 'G4', 'C5'],
  Em: ['B3', 'E4', 'G4', 'B4'],
  Am: ['C4', 'E4', 'A4', 'C5'],
  F: ['C4', 'F4', 'A4', 'C5'],
  G: ['B3', 'D4', 'G4', 'B4'],
  Dm: ['D4', 'F4', 'A4', 'D5'],
  Dm7: ['C4', 'F4', 'A4', 'D5'],
  Fmaj7: ['C4', 'E4', 'A4', 'F4'],
  Bbmaj7: ['D4', 'F4', 'A4', 'Bb3'],
  Am7: ['C4', 'E4', 'G4', 'A4'],
  Gm7: ['D4', 'F4', 'G4', 'Bb3'],
  C7: ['C4', 'E4', 'G4', 'Bb4'],
};
/**
 * 'Bbmaj7' gives 'Bb' and 'Am7' gives 'A'; with a "2" added this is the bass note that hz reads.
 */
const root = (chord) => /^[A-G][#b]?/.exec(chord)[0];

/**
 * Each bar is divided by its own number of steps, so the third of four steps and the fifth of
 * eight both fall on its middle. `play` gets frequency, time in seconds and track. No "|" may
 * follow the last bar: it would make an empty note, which hz cannot read.
 */
function melody(track, bar, bars, play) {
  bars
    .split('|')
    .map((text) => text.trim().split(/\s+/))
    .forEach((steps, at) => {
      steps.forEach((note, step) => {
        if (note !== '.') play(hz(note), (at + step / steps.length) * bar, track);
      });
    });
}

/** Sunny afternoon on the course: plucked strings, a marimba tune, a light beat. */
function browsing() {
  // Four beats at 108 a minute, about 2.22 s. The tune below must have as many bars as there are
  // chords, here 16.
  const bar = (4 * 60) / 108;
  const chords = 'C Am F G C Em F G Am F C G F G C G'.split(' ');
  const track = new Recording(chords.length * bar, { loop: true });
  const eighth = bar / 8;
  chords.forEach((chord, at) => {
    const start = at * bar;
    // Down, down-up, up-down-up, as a hand strums.
    for (const [step, up, loud] of [
      [0, 0, 1],
      [2, 0, 0.8],
      [3, 1, 0.55],
      [5, 1, 0.7],
      [6, 0, 0.8],
      [7, 1, 0.5],
    ]) {
      // reverse changes an array in place, so the upstroke turns a copy and leaves the shared
      // chord alone. Strings follow each other by 11 ms, which makes a strum of it.
      const strings = up ? [...CHORDS[chord]].reverse() : CHORDS[chord];
      strings.forEach((note, string) => {
        track.add(start + step * eighth + string * 0.011, pluck(hz(note), 0.8, 0.99), 0.2 * loud, -0.3);
      });
    }
    const low = hz(`${root(chord)}2`);
    track.add(start, bass(low, 0.6), 0.42).add(start + 3 * eighth, bass(low, 0.25), 0.26);
    // Half as high again is the fifth above the root: G2 over C2.
    track.add(start + 4 * eighth, bass(low * 1.5, 0.55), 0.36);
    for (let step = 0; step < 8; step++)
      track.add(start + step * eighth, shaker(), step % 2 ? 0.1 : 0.05, 0.4);
    track.add(start, kick(), 0.3).add(start + 4 * eighth, kick(), 0.25);
    track.add(start + 2 * eighth, clap(), 0.07, 0.2).add(start + 6 * eighth, clap(), 0.07, 0.2);
  });
  const tune = `
    E5 . G5 . . E5 D5 C5 | E5 . . . A4 . C5 . | A4 . C5 . F5 . E5 C5 | D5 . . . . . G4 B4 |
    E5 . G5 . . C6 B5 G5 | B5 . G5 . E5 . . . | A5 . G5 F5 . E5 C5 . | D5 . . . . . . . |
    C5 C5 . E5 . A5 . G5 | F5 . . A4 C5 . F5 . | E5 E5 . G5 . E5 . C5 | D5 . . . B4 . D5 . |
    F5 . A5 . . G5 F5 E5 | D5 . G5 . . F5 D5 B4 | C5 . E5 . G5 . E5 . | C5 . . . . . . .`;
  melody(track, bar, tune, (frequency, at) => track.add(at, marimba(frequency), 0.34, 0.2));
  // The room works on what is already in the track, so it must come after the last add.
  return track.room(0.16, 0.7);
}

/** Somebody is being found: a running line over a heartbeat that keeps promising more. */
function waiting() {
  const bar = (4 * 60) / 116;
  const chords = 'Am Am F F C C G G Am Am F F Dm Dm Em Em'.split(' ');
  const track = new Recording(chords.length * bar, { loop: true });
  const sixteenth = bar / 16;
  chords.forEach((chord, at) => {
    const start = at * bar;
    const notes = CHORDS[chord];
    for (let step = 0; step < 16; step += 1) {
      // For Am this picks C4 A4 E4 C5 A4 E4 C5 A4, twice a bar; doubling the frequency then lifts
      // it an octave.
      const note = notes[[0, 2, 1, 3, 2, 1, 3, 2][step % 8]];
      const accent = step % 4 === 0 ? 1 : 0.6;
      track.add(
        start + step * sixteenth,
        pluck(hz(note) * 2, 0.35, 0.975),
        0.3 * accent,
        Math.sin(step * 0.8) * 0.5,
      );
    }
    const low = hz(`${root(chord)}2`);
    // Groups of 3, 3 and 2 sixteenths, pulling against the kick on every fourth.
    for (const step of [0, 3, 6, 8, 11, 14]) track.add(start + step * sixteenth, bass(low, 0.26), 0.4);
    for (const step of [0, 4, 8, 12]) track.add(start + step * sixteenth, kick(), 0.42);
    for (const step of [2, 6, 10, 14]) track.add(start + step * sixteenth, shaker(0.09), 0.13, 0.3);
    track.add(start + 4 * sixteenth, clap(), 0.1).add(start + 12 * sixteenth, clap(), 0.1);
    // Each pad lasts a tenth longer than its bar and so overlaps the next chord; the last one runs
    // on into the loop's beginning.
    for (const note of notes.slice(0, 3)) track.add(start, pad(hz(note), bar * 1.1, 0.2, 0.4), 0.06);
  });
  const call = `
    . . . . | A5 . E5 . | . . . . | A5 . C6 . | . . . . | G5 . E5 . | . . . . | B5 . D6 . |
    . . . . | A5 . E5 . | . . . . | A5 . C6 . | D6 . A5 . | F5 . A5 . | B5 . G5 . | E5 . G#5 .`;
  melody(track, bar, call, (frequency, at) => track.add(at, bell(frequency, 1.3), 0.14, -0.2));
  // A rush of noise through the last bar, rising from 500 to 4500 Hz. It is loudest at about 85 %
  // and silent at the very end, so it leads back into the first bar without a click.
  track.add(
    (chords.length - 1) * bar,
    breeze(bar, { frequency: (x) => 500 * 9 ** x, loudness: (x) => x ** 2 * (1 - x ** 12) }),
    0.1,
  );
  return track.room(0.2, 0.9);
}

/** Quiet enough to aim by: wide chords, a few far bells, no drums. */
function inGame() {
  const bar = (4 * 60) / 84;
  const chords = 'Fmaj7 Am7 Bbmaj7 C7 Fmaj7 Dm7 Gm7 C7 Bbmaj7 Am7 Gm7 C7'.split(' ');
  const track = new Recording(chords.length * bar, { loop: true });
  chords.forEach((chord, at) => {
    const start = at * bar;
    // Pads last 1.25 bars and begin to let go just before the next chord swells. The voices are
    // plucked on eighths 1, 3, 5 and 7, counted from 0, on the side opposite their pads.
    CHORDS[chord].forEach((note, voice) => {
      track.add(start, pad(hz(note), bar * 1.25, 0.7, 0.9), 0.13, voice / 2 - 0.75);
      track.add(start + ((voice * 2 + 1) * bar) / 8, pluck(hz(note), 1.6, 0.994), 0.16, 0.4 - voice / 4);
    });
    const low = hz(`${root(chord)}2`);
    track.add(start, bass(low, 1.6), 0.3).add(start + (bar * 5) / 8, bass(low, 0.9), 0.18);
  });
  const bells = `
    . . C5 . A5 . . . | . . G5 . E5 . . . | . . D5 . F5 . A5 . | G5 . . . . . . . |
    . . A5 . C6 . . . | . . A5 . F5 . . . | . . D5 . G5 . F5 . | E5 . . . . . . . |
    . . F5 . A5 . D6 . | C6 . . . G5 . . . | . . Bb5 . A5 . F5 . | G5 . . . E5 . . .`;
  melody(track, bar, bells, (frequency, at) =>
    track.add(at, marimba(frequency, 0.9), 0.2, 0.15).add(at, bell(frequency, 1.6), 0.07, -0.15),
  );
  return track.room(0.35, 1.6);
}

/**
 * build.mjs encodes whatever is listed here as a loop, so each of these must return a recording
 * made with `loop: true`.
 */
export const music = { browsing_music: browsing, waiting_for_match: waiting, in_game_music: inGame };

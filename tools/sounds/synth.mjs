// Instruments and effects of the sound generator. Everything is deterministic, so a rebuild changes nothing.
export const RATE = 44100;
/** Samples that the encoder packs together. */
export const PACKET = 1024;
const TAU = 2 * Math.PI;

let seed = 1;
/** Even noise in [-1, 1). */
function random() {
  seed = (Math.imul(seed, 1664525) + 1013904223) | 0;
  return seed / 0x80000000;
}
export const reseed = () => {
  seed = 1;
};

const NOTES = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
/** Frequency of a note such as "C4", "F#3" or "Bb5". */
export function hz(note) {
  const [, name, sign, octave] = /^([A-G])([#b]?)(\d)$/.exec(note);
  const semitone = NOTES[name] + (sign === '#') - (sign === 'b') + 12 * (Number(octave) + 1);
  return 440 * 2 ** ((semitone - 69) / 12);
}

/** A straight line in pitch from `from` to `to`, as heard. */
export const glide = (from, to) => (x) => from * (to / from) ** x;

function render(seconds, sample) {
  const out = new Float32Array(Math.round(seconds * RATE));
  for (let i = 0; i < out.length; i++) out[i] = sample(i / RATE, i / out.length);
  return out;
}

/** Rises in `attack` seconds, then falls exponentially, and reaches silence at the end of the note. */
const struck = (t, x, attack, decay) =>
  Math.min(1, t / attack) * Math.exp(-t / decay) * Math.min(1, (1 - x) * 12);
/** Rises, stays and lets go. */
const held = (t, seconds, attack, release) =>
  Math.min(1, t / attack, Math.max(0, (seconds - t) / release)) ** 1.5;

/** Sines struck together: `[ratio, loudness, decay in seconds]` each. */
export const modes = (frequency, partials, seconds, attack = 0.001) =>
  render(seconds, (t, x) => {
    let sum = 0;
    for (const [ratio, gain, decay] of partials)
      sum += gain * Math.sin(TAU * frequency * ratio * t) * struck(t, x, attack, decay);
    return sum;
  });

export const marimba = (frequency, seconds = 0.7) =>
  modes(
    frequency,
    [
      [1, 0.8, 0.22],
      [3.93, 0.22, 0.06],
      [9.2, 0.06, 0.02],
    ],
    seconds,
    0.002,
  );
export const bell = (frequency, seconds = 1.4) =>
  modes(
    frequency,
    [
      [1, 0.6, seconds / 3.5],
      [2.003, 0.22, seconds / 5],
      [3.01, 0.14, seconds / 8],
      [5.43, 0.08, seconds / 14],
    ],
    seconds,
  );
export const coin = (frequency, seconds = 0.5) =>
  modes(
    frequency,
    [
      [1, 0.5, 0.12],
      [1.483, 0.35, 0.09],
      [2.37, 0.2, 0.05],
      [3.61, 0.12, 0.03],
    ],
    seconds,
  );
export const bass = (frequency, seconds) =>
  render(seconds, (t, x) => {
    const phase = TAU * frequency * t;
    const body = Math.sin(phase) + 0.35 * Math.sin(2 * phase) + 0.12 * Math.sin(3 * phase);
    return 0.6 * body * struck(t, x, 0.008, seconds * 0.6);
  });

/** A soft organ-like bed: two slightly detuned voices. */
export const pad = (frequency, seconds, attack = 0.4, release = 0.6) =>
  render(seconds, (t) => {
    const voice = (f) =>
      Math.sin(TAU * f * t) + 0.3 * Math.sin(TAU * 2 * f * t) + 0.1 * Math.sin(TAU * 3 * f * t);
    return 0.3 * (voice(frequency * 0.9985) + voice(frequency * 1.0015)) * held(t, seconds, attack, release);
  });

/** A plucked string: a delay line that loses its treble as it rings, and an all-pass that tunes it between samples. */
export function pluck(frequency, seconds = 1.2, damping = 0.996) {
  const period = RATE / frequency - 0.5;
  const line = Float32Array.from({ length: Math.floor(period) }, random);
  // A soft finger: the burst that sets the string going has little treble.
  for (let pass = 0; pass < 3; pass++)
    for (let i = 1; i < line.length; i++) line[i] = (line[i] + line[i - 1]) / 2;
  const rest = period - line.length;
  const tuning = (1 - rest) / (1 + rest);
  let at = 0;
  let previous = 0;
  let before = 0;
  let tuned = 0;
  return render(seconds, (t, x) => {
    const heard = line[at];
    const softened = damping * 0.5 * (heard + previous);
    previous = heard;
    tuned = tuning * (softened - tuned) + before;
    before = softened;
    line[at] = tuned;
    at = (at + 1) % line.length;
    return heard * Math.min(1, t / 0.002, (1 - x) * 12);
  });
}

/** Brass: a sawtooth whose treble opens with the breath. `frequency` may be a function of the place in the note. */
export function brass(frequency, seconds, { wah = 0, brightness = 9, vibrato = 0.004, attack = 0.03 } = {}) {
  const pitch = typeof frequency === 'function' ? frequency : () => frequency;
  let phase = 0;
  return render(seconds, (t, x) => {
    const shake = 1 + vibrato * Math.min(1, t * 2) * Math.sin(TAU * 5.5 * t);
    phase += (TAU * pitch(x) * shake) / RATE;
    const breath = held(t, seconds, attack, 0.08);
    const mute = wah ? 1 - wah * Math.cos(Math.PI * Math.min(1, x * 1.6)) ** 2 : 1;
    const open = 1 + brightness * breath * mute;
    let sum = 0;
    for (let n = 1; n <= 14; n++) sum += (Math.sin(n * phase) / n) * Math.exp(-n / open);
    return 0.55 * sum * breath;
  });
}

/** A whistle: nearly a pure tone, with a little breath. */
export function whistle(frequency, seconds, { trill = 0, trillHz = 11 } = {}) {
  let phase = 0;
  return render(seconds, (t, x) => {
    phase += (TAU * frequency(x) * (1 + trill * Math.sin(TAU * trillHz * t))) / RATE;
    return (
      (0.6 * Math.sin(phase) + 0.08 * Math.sin(2 * phase) + 0.015 * random()) * held(t, seconds, 0.03, 0.08)
    );
  });
}

/** Noise through a resonant filter; `frequency` and `loudness` follow the place in the sound. */
export function breeze(seconds, { frequency, width = 1, loudness = (x) => Math.sin(Math.PI * x) }) {
  let low = 0;
  let band = 0;
  return render(seconds, (_t, x) => {
    // Two steps a sample keep the filter stable at high frequencies.
    const f = 2 * Math.sin((Math.PI * Math.min(frequency(x), 12000)) / (2 * RATE));
    const input = random();
    for (let step = 0; step < 2; step++) {
      low += f * band;
      band += f * (input - low - width * band);
    }
    return band * width * loudness(x);
  });
}

export const shaker = (seconds = 0.07) =>
  breeze(seconds, { frequency: () => 7500, width: 0.7, loudness: (x) => Math.min(1, x * 8) * (1 - x) ** 3 });
export const clap = () =>
  breeze(0.16, {
    frequency: () => 1500,
    width: 0.6,
    loudness: (x) => (x < 0.2 ? 1 - ((x * 15) % 1) : 0.8 * ((1 - x) / 0.8) ** 4),
  });
export function kick(seconds = 0.28) {
  let phase = 0;
  return render(seconds, (t, x) => {
    phase += (TAU * (48 + 110 * Math.exp(-t / 0.025))) / RATE;
    return Math.sin(phase) * struck(t, x, 0.002, 0.09);
  });
}

/** People cheering: many voices on open vowels, each coming in and going up in its own way, over applause. */
export function cheer(seconds, people = 26) {
  const out = breeze(seconds, {
    frequency: () => 1900,
    width: 1.4,
    loudness: (x) => 0.3 * Math.sin(Math.PI * x ** 0.6),
  });
  for (let person = 0; person < people; person++) {
    const start = 0.1 + 0.25 * Math.abs(random()) * seconds * 0.5;
    const length = (seconds - start) * (0.7 + 0.3 * Math.abs(random()));
    const base = 190 + 260 * Math.abs(random());
    const [first, second] = [700 + 180 * random(), 1200 + 250 * random()];
    const rise = 0.2 + 0.2 * random();
    let phase = random();
    const voice = render(length, (t, x) => {
      const pitch =
        base *
        (1 + rise * Math.sin(Math.PI * Math.min(1, x * 1.4))) *
        (1 + 0.02 * Math.sin(TAU * 6 * t + person));
      phase += (TAU * pitch) / RATE;
      let sum = 0;
      for (let n = 1; n <= 9; n++) {
        const near = (formant, span) => Math.exp(-(((n * pitch - formant) / span) ** 2));
        sum += Math.sin(n * phase) * (near(first, 220) + 0.6 * near(second, 260) + 0.04);
      }
      return sum * Math.sin(Math.PI * Math.min(1, x * 1.02)) ** 0.7;
    });
    const at = Math.round(start * RATE);
    for (let i = 0; i < voice.length && at + i < out.length; i++) out[at + i] += (voice[i] * 1.5) / people;
  }
  return out;
}

/** A stereo recording. In a loop, whatever rings past the end goes on at the beginning. */
export class Recording {
  constructor(seconds, { loop = false } = {}) {
    this.loop = loop;
    // Whole packets of the encoder, so that no silence has to fill up the last one.
    this.length = Math.ceil((seconds * RATE) / PACKET) * PACKET;
    this.channels = [new Float32Array(this.length), new Float32Array(this.length)];
  }

  /** `pan`: -1 left to 1 right. */
  add(at, sound, gain = 1, pan = 0) {
    const start = Math.round(at * RATE);
    const sides = [Math.cos(((pan + 1) * Math.PI) / 4), Math.sin(((pan + 1) * Math.PI) / 4)];
    for (const [side, share] of sides.entries()) {
      const channel = this.channels[side];
      for (let i = 0; i < sound.length; i++) {
        const place = start + i;
        if (place >= this.length && !this.loop) break;
        channel[place % this.length] += sound[i] * gain * share * Math.SQRT2;
      }
    }
    return this;
  }

  /** A room: `amount` of reverberation that fades in about `seconds`. */
  room(amount, seconds = 0.8) {
    const combs = [
      [1557, 1617, 1491, 1422],
      [1580, 1640, 1514, 1445],
    ];
    this.channels = this.channels.map((dry, side) => {
      const wet = new Float32Array(this.length);
      // A loop is run through twice, so that its beginning hears the end.
      const runs = this.loop ? 2 : 1;
      for (const delay of combs[side]) {
        const line = new Float32Array(delay);
        const back = 10 ** ((-3 * delay) / RATE / seconds);
        let soft = 0;
        for (let i = 0; i < runs * this.length; i++) {
          const heard = line[i % delay];
          soft = 0.7 * heard + 0.3 * soft;
          line[i % delay] = dry[i % this.length] + soft * back;
          if (i >= (runs - 1) * this.length) wet[i % this.length] += heard / combs[side].length;
        }
      }
      return dry.map((value, i) => value + amount * wet[i]);
    });
    return this;
  }

  /** How loud its loudest moment is, as ears hear it (a mean over 0.4 s), and its highest sample. */
  measure(channels) {
    const span = Math.min(this.length, Math.round(0.4 * RATE));
    let peak = 0;
    let power = 0;
    let loudest = 0;
    for (let i = 0; i < this.length; i++) {
      for (const channel of channels) {
        peak = Math.max(peak, Math.abs(channel[i]));
        power += channel[i] ** 2 - (i >= span ? channel[i - span] ** 2 : 0);
      }
      loudest = Math.max(loudest, power);
    }
    return { peak, loudness: Math.sqrt(loudest / span / channels.length) };
  }

  /**
   * A 16-bit WAV file of the given loudness (decibels below full), unless its peaks would clip.
   * `runUp` repeats that many samples of a loop's end before it, and of its beginning after it.
   */
  wav(decibels, { mono = false, runUp = 0 } = {}) {
    let channels = this.channels;
    if (mono) channels = [channels[0].map((value, i) => (value + channels[1][i]) / 2)];
    const { peak, loudness } = this.measure(channels);
    const gain = Math.min(0.75 / peak, 10 ** (decibels / 20) / loudness);
    const fade = this.loop ? 0 : 0.02 * RATE;
    const frames = this.length + 2 * runUp;
    const data = Buffer.alloc(44 + frames * channels.length * 2);
    data.write('RIFF', 0);
    data.writeUInt32LE(data.length - 8, 4);
    data.write('WAVEfmt ', 8);
    data.writeUInt32LE(16, 16);
    data.writeUInt16LE(1, 20);
    data.writeUInt16LE(channels.length, 22);
    data.writeUInt32LE(RATE, 24);
    data.writeUInt32LE(RATE * channels.length * 2, 28);
    data.writeUInt16LE(channels.length * 2, 32);
    data.writeUInt16LE(16, 34);
    data.write('data', 36);
    data.writeUInt32LE(data.length - 44, 40);
    for (let i = 0; i < frames; i++) {
      const from = (i - runUp + this.length) % this.length;
      const end = fade ? Math.min(1, (this.length - from) / fade) : 1;
      for (const [c, channel] of channels.entries())
        data.writeInt16LE(Math.round(channel[from] * gain * end * 32767), 44 + (i * channels.length + c) * 2);
    }
    return data;
  }
}

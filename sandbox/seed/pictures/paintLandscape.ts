import { Random } from "../Random";
import { limit, makeNoise, mix } from "./mixing";
import { type Color, encodePng, height, width } from "./png";

type Mood = { top: Color; horizon: Color; sun: Color; far: Color; near: Color };

const moods: Mood[] = [
  {
    top: [70, 92, 140],
    horizon: [255, 190, 130],
    sun: [255, 238, 200],
    far: [214, 140, 124],
    near: [38, 32, 54],
  },
  {
    top: [88, 150, 205],
    horizon: [226, 238, 240],
    sun: [255, 252, 238],
    far: [150, 182, 196],
    near: [30, 66, 54],
  },
  {
    top: [44, 52, 96],
    horizon: [244, 150, 140],
    sun: [255, 220, 180],
    far: [196, 116, 136],
    near: [28, 24, 50],
  },
  {
    top: [150, 196, 214],
    horizon: [250, 232, 196],
    sun: [255, 250, 232],
    far: [186, 192, 170],
    near: [62, 78, 42],
  },
  {
    top: [104, 170, 190],
    horizon: [255, 226, 178],
    sun: [255, 246, 220],
    far: [176, 178, 158],
    near: [40, 70, 66],
  },
];

const ridgeCount = 5;

/** Hills behind a lake, in the light of some hour. */
export function paintLandscape(seed: number): Buffer {
  const random = new Random(seed * 7919);
  const mood = moods[seed % moods.length]!;
  const shore = Math.round(height * (0.62 + random.next() * 0.12));
  const sun = { x: width * (0.2 + random.next() * 0.6), y: shore - height * (0.16 + random.next() * 0.18) };

  const ridges = Array.from({ length: ridgeCount }, (_, index) => {
    const closeness = index / (ridgeCount - 1);
    const noise = makeNoise(random);
    const scale = 2.2 + random.next() * 1.4 + closeness * 2;
    const line = Float64Array.from({ length: width }, (_, x) => {
      let relief = 0;
      for (let octave = 0; octave < 6; octave += 1) {
        relief += noise((x / width) * scale * 2.1 ** octave + octave * 31) * 0.48 ** octave;
      }
      const trees = closeness > 0.7 ? (noise(x * 0.5 + 90) * 0.6 + noise(x * 1.2 + 40) * 0.4) ** 2 * 11 : 0;
      return (
        shore -
        height * (0.26 - 0.24 * closeness) -
        (relief - 0.8) * height * (0.2 - 0.08 * closeness) -
        trees
      );
    });
    return { line, color: mix(mood.far, mood.near, closeness ** 1.25) };
  }).reverse();

  const [wide, flat] = [makeNoise(random), makeNoise(random)];
  const skyAt = (x: number, y: number): Color => {
    const sky = mix(mood.top, mood.horizon, (y / shore) ** 1.4);
    const distance = Math.hypot(x - sun.x, y - sun.y) / width;
    const lit = mix(sky, mood.sun, distance < 0.028 ? 1 : Math.exp(-distance * 9) * 0.9);
    const cloud = wide((x / width) * 5 + (y / height) * 2) * flat((y / height) * 22 + (x / width) * 1.6);
    return mix(lit, mood.sun, limit(cloud * 1.1 - 0.35) * 0.55);
  };
  const landAt = (x: number, y: number): Color => {
    const ridge = ridges.find(({ line }) => y > line[x]!);
    if (!ridge) return skyAt(x, y);
    return mix(ridge.color, mood.horizon, 0.45 * limit((y - ridge.line[x]!) / (height * 0.22)));
  };
  const land = Array.from({ length: shore }, (_, y) => Array.from({ length: width }, (_, x) => landAt(x, y)));

  const waves = makeNoise(random);
  return encodePng((x, y) => {
    if (y < shore) return land[Math.floor(y)]![Math.floor(x)]!;
    const depth = (y - shore) / (height - shore);
    const shift = (waves((y * 1.7) / (1 + depth * 3) + waves(x / 70) * 3) - 0.5) * (5 + depth * 36);
    const mirrored = shore - 1 - (y - shore) * 0.85 + (waves(x / 20 + y / 3) - 0.5) * depth * 8;
    const row = land[Math.round(limit(mirrored / (shore - 1)) * (shore - 1))]!;
    const water = mix(
      row[Math.round(limit((x + shift) / (width - 1)) * (width - 1))]!,
      mix(mood.near, mood.top, 0.45),
      0.22 + depth * 0.3,
    );
    const path = Math.exp(-Math.abs(x + shift * 1.4 - sun.x) / (14 + depth * 54));
    return mix(water, mood.sun, path * limit(waves(y * 0.9 + x / 30) * 1.6 - 0.5) * 0.75);
  });
}

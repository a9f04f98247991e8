/*
 * Paints a wooden table with things on it, pixel by pixel, and returns it as PNG bytes. A layout
 * function lists the things, each with a signed distance, a colour and a lift for its shadow. For
 * each pixel, `paintTable` starts from the wood and blends the things over it in list order, so
 * later ones cover earlier ones. One generator made from the seed is handed first to the grain and
 * then to the layout, so a changed draw or a swapped order changes the picture.
 */
import { Random } from "../Random";
import { limit, makeNoise, mix } from "./mixing";
import { type Color, encodePng, height, width } from "./png";

/** Something that lies on the table, within `reach` px of its middle. */
type Thing = {
  x: number;
  y: number;
  reach: number;
  /** Below 0 inside, in px. */
  distance: (x: number, y: number) => number;
  /** Its colour there; `depth` is the way to its edge. */
  color: (x: number, y: number, depth: number) => Color;
  /** How far its shadow reaches. */
  lift: number;
};

const woods: Color[] = [
  [186, 142, 102],
  [206, 196, 182],
  [104, 84, 72],
  [150, 164, 160],
];
const foods: Color[] = [
  [214, 82, 52],
  [122, 158, 66],
  [240, 186, 74],
  [150, 80, 58],
  [246, 226, 190],
  [176, 44, 66],
  [92, 130, 58],
];

const round =
  (x: number, y: number, size: number): Thing["distance"] =>
  (px, py) =>
    Math.hypot(px - x, py - y) - size;

const sheet =
  (x: number, y: number, w: number, h: number, turn: number): Thing["distance"] =>
  (px, py) => {
    const [dx, dy] = [px - x, py - y];
    const across = Math.abs(dx * Math.cos(turn) + dy * Math.sin(turn)) - w / 2;
    const along = Math.abs(dy * Math.cos(turn) - dx * Math.sin(turn)) - h / 2;
    // Outside, this is the way to the nearest edge or corner; inside, the larger of two negative
    // values. Taking off 8 rounds the corners and widens each side by 8 px, so a `w` of 330 covers
    // 346 px.
    return Math.hypot(Math.max(across, 0), Math.max(along, 0)) + Math.min(Math.max(across, along), 0) - 8;
  };

/** Things are darker at their edge, where they turn away from the light. */
const shaded =
  (color: Color, roundness: number): Thing["color"] =>
  (_x, _y, depth) =>
    mix(color, [40, 26, 20], 0.35 * Math.exp(-depth / roundness));

const disc = (x: number, y: number, size: number, color: Color, roundness: number, lift: number): Thing => ({
  x,
  y,
  reach: size,
  distance: round(x, y, size),
  color: shaded(color, roundness),
  lift,
});

const cup = (x: number, y: number): Thing[] => [
  disc(x, y, 74, [250, 248, 244], 9, 26),
  disc(x, y, 52, [238, 234, 226], 8, 12),
  disc(x, y, 44, [112, 66, 38], 14, 0),
];

/** Four kinds of food, each in a handful of pieces. */
function plate(random: Random): Thing[] {
  const [x, y] = [width * (0.4 + random.next() * 0.1), height * 0.52];
  const pieces = random.some(foods, 4).flatMap((color, kind) => {
    const size = random.between(15, 34);
    // Small pieces come in greater number: size 16 gives 20 of them, size 32 gives 10.
    return Array.from({ length: Math.round(320 / size) }, () => {
      // Each kind keeps to its own quarter of the plate, with a tenth left free at both ends: kind
      // 1 lies between 99 and 171 degrees.
      const angle = ((kind + 0.1 + random.next() * 0.8) * Math.PI) / 2;
      const away = 24 + random.next() * 96;
      const tone = mix(color, random.chance(0.5) ? [255, 240, 200] : [60, 30, 20], random.next() * 0.22);
      return disc(x + Math.cos(angle) * away, y + Math.sin(angle) * away, size, tone, size / 3, 7);
    });
  });
  return [
    disc(x, y, 206, [246, 244, 238], 12, 34),
    disc(x, y, 158, [252, 251, 247], 5, 0),
    ...pieces,
    ...cup(width * 0.86, height * 0.2),
  ];
}

function desk(random: Random): Thing[] {
  const turn = (random.next() - 0.5) * 0.4;
  const [x, y] = [width * 0.42, height * 0.55];
  const line = (px: number, py: number) => (py - y) * Math.cos(turn) - (px - x) * Math.sin(turn);
  // A line every 26 px along the turned sheet. Adding 520, which is 20 × 26, keeps the left side
  // of `%` positive; a negative remainder would leave the upper half without lines.
  const ruled: Thing["color"] = (px, py) =>
    mix([250, 247, 238], [150, 170, 196], Math.abs(((line(px, py) + 520) % 26) - 13) < 1.2 ? 0.5 : 0);
  const pen = { x: x + 210, y: y + 40 };
  return [
    {
      x,
      y,
      reach: 280,
      distance: sheet(x, y, 330, 400, turn),
      color: shaded(random.pick(foods), 8),
      lift: 30,
    },
    { x, y, reach: 280, distance: sheet(x + 4, y, 308, 384, turn), color: ruled, lift: 0 },
    {
      ...pen,
      reach: 130,
      distance: sheet(pen.x, pen.y, 8, 230, turn + 0.35),
      color: shaded([44, 62, 92], 5),
      lift: 12,
    },
    ...cup(width * 0.83, height * 0.24),
  ];
}

function paintTable(seed: number, lay: (random: Random) => Thing[]): Buffer {
  const random = new Random(seed * 6007);
  const wood = woods[seed % woods.length]!;
  const grain = makeNoise(random);
  const things = lay(random);
  return encodePng((x, y) => {
    // Each board is 135 px high and moves the inner noise by another 40, so the grain does not run
    // on across a gap.
    const vein =
      grain(y / 9 + grain(x / 160 + Math.floor(y / 135) * 40) * 4) * 0.6 + grain(x / 50 + y * 1.3) * 0.2;
    const gap = y % 135 < 2 ? 0.5 : 0;
    let color = mix(wood, [52, 34, 26], vein * 0.32 + gap);
    for (const thing of things) {
      // The room must hold the shadow too: it fades out 0.8 lifts from the shape and is moved by
      // at most 0.6, which makes 1.4 and stays under 2.
      const room = thing.reach + thing.lift * 2;
      if (Math.abs(x - thing.x) > room || Math.abs(y - thing.y) > room) continue;
      // Measuring up and to the left puts the shadow at the lower right. A lift of 0 casts none,
      // and the check below also avoids dividing by it.
      const shadow = thing.lift && thing.distance(x - thing.lift * 0.4, y - thing.lift * 0.6);
      if (thing.lift) color = mix(color, [24, 16, 14], 0.5 * limit(0.5 - shadow / (thing.lift * 1.6)));
      const distance = thing.distance(x, y);
      if (distance < 1) color = mix(color, thing.color(x, y, -distance), limit(0.5 - distance));
    }
    return color;
  });
}

/** Somebody's plate, from above. */
export const paintMeal = (seed: number): Buffer => paintTable(seed, plate);

/** A notebook and a coffee. */
export const paintDesk = (seed: number): Buffer => paintTable(seed, desk);

/** Photos for demo dispatches and chats: painted landscapes, so that no picture has to be shipped. */
import { deflateSync } from "node:zlib";
import { idOf } from "../ids";
import type { StoredFile } from "../Platform";
import type { Attachment, Org } from "../records";
import { storagePath } from "../storage";
import { Random } from "./Random";

type Color = [number, number, number];

const width = 720;
const height = 480;

/** Sky at the top and at the horizon, then the hills from far to near. */
const moods: Color[][] = [
  [
    [255, 214, 165],
    [255, 173, 120],
    [176, 137, 153],
    [120, 98, 128],
    [66, 58, 88],
  ],
  [
    [137, 190, 222],
    [226, 240, 246],
    [139, 172, 170],
    [86, 130, 112],
    [44, 84, 70],
  ],
  [
    [96, 108, 156],
    [240, 178, 168],
    [128, 104, 142],
    [78, 70, 112],
    [38, 38, 70],
  ],
  [
    [190, 226, 232],
    [252, 240, 214],
    [196, 190, 150],
    [150, 152, 96],
    [92, 108, 62],
  ],
];

function mix(from: Color, to: Color, part: number): Color {
  return from.map((value, index) => value + (to[index]! - value) * part) as Color;
}

function checksum(bytes: Buffer): number {
  let value = ~0;
  for (const byte of bytes) {
    value ^= byte;
    for (let bit = 0; bit < 8; bit += 1) value = (value >>> 1) ^ (value & 1 ? 0xedb88320 : 0);
  }
  return ~value >>> 0;
}

function chunk(type: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), content]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(content.length, 0);
  ends.writeUInt32BE(checksum(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}

function encodePng(rows: Buffer): Buffer {
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0]);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  return Buffer.concat([
    signature,
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows, { level: 6 })),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}

function paintLandscape(seed: number): Buffer {
  const random = new Random(seed * 7919);
  const [top, horizon, ...hills] = random.pick(moods) as [Color, Color, ...Color[]];
  const sun = { x: random.between(120, 600), y: random.between(90, 190), size: random.between(26, 44) };
  const ridges = hills.map((color, index) => {
    const waves = Array.from({ length: 3 }, () => [
      random.between(2, 9) / 900,
      random.next() * 7,
      random.between(6, 26),
    ]);
    const base = height * (0.52 + index * 0.15);
    const line = Array.from({ length: width }, (_, x) =>
      waves.reduce((y, [pace, shift, size]) => y + Math.sin(x * pace! + shift!) * size!, base),
    );
    return { color, line };
  });
  const rows = Buffer.alloc(height * (width * 3 + 1));
  let at = 0;
  for (let y = 0; y < height; y += 1) {
    rows[at++] = 0;
    const sky = mix(top, horizon, Math.min(1, y / (height * 0.6)));
    for (let x = 0; x < width; x += 1) {
      const ridge = ridges.findLast(({ line }) => y > line[x]!);
      const isSun = !ridge && (x - sun.x) ** 2 + (y - sun.y) ** 2 < sun.size ** 2;
      const color = ridge?.color ?? (isSun ? mix(sky, [255, 250, 230], 0.8) : sky);
      for (const value of color) rows[at++] = value;
    }
  }
  return encodePng(rows);
}

const tables: Color[] = [
  [196, 164, 132],
  [112, 128, 140],
  [222, 214, 200],
];
const foods: Color[] = [
  [214, 92, 52],
  [118, 152, 72],
  [236, 190, 90],
  [150, 84, 60],
  [240, 224, 196],
  [184, 56, 72],
];

/** A plate from above, with some of this and some of that. */
function paintMeal(seed: number): Buffer {
  const random = new Random(seed * 6007);
  const table = random.pick(tables);
  const portions = random.some(foods, 4).map((color, index) => {
    const angle = (index * Math.PI) / 2 + random.next();
    const away = random.between(46, 64);
    const size = random.between(44, 62);
    return { color, x: width / 2 + Math.cos(angle) * away, y: height / 2 + Math.sin(angle) * away, size };
  });
  const rows = Buffer.alloc(height * (width * 3 + 1));
  let at = 0;
  for (let y = 0; y < height; y += 1) {
    rows[at++] = 0;
    for (let x = 0; x < width; x += 1) {
      const fromMiddle = Math.hypot(x - width / 2, y - height / 2);
      const portion = portions.findLast((each) => Math.hypot(x - each.x, y - each.y) < each.size);
      const plate: Color = fromMiddle > 150 ? [250, 248, 244] : [238, 236, 230];
      const shadow = mix(table, [40, 34, 30], Math.max(0, 0.35 - (fromMiddle - 196) / 60));
      for (const value of portion?.color ?? (fromMiddle < 196 ? plate : shadow)) rows[at++] = value;
    }
  }
  return encodePng(rows);
}

/** Where a photo is served. */
export const picturePath = (orgId: string, number: number): string =>
  `${storagePath}${orgId}/${idOf(`${orgId}/picture/${number}`)}/photo-${number}.png`;

export type SeededFile = { attachment: Attachment; file: StoredFile };

function seedPicture(
  orgId: string,
  userId: string,
  number: number,
  createdAt: string,
  paint: typeof paintLandscape,
): SeededFile {
  const id = idOf(`${orgId}/picture/${number}`);
  const path = picturePath(orgId, number);
  let painted: Buffer | undefined;
  return {
    attachment: {
      id,
      orgId,
      userId,
      fileName: `photo-${number}.png`,
      contentType: "image/png",
      contentLength: 4_000,
      asyncStatus: "complete",
      createdAt,
      updatedAt: createdAt,
      path,
    },
    file: {
      contentType: "image/png",
      /** Painted when somebody first looks at it. */
      get content() {
        painted ??= paint(number);
        return painted;
      },
    },
  };
}

/** The pictures of the welcome page and of a breakfast; then posts, meals and weekly photos get one each. */
export function seedPictures({ id: orgId, dispatches, members, records }: Org): SeededFile[] {
  const idsOf = (list: typeof records.trackers, ...handles: string[]) =>
    list.filter(({ handle }) => handles.includes(handle)).map(({ id }) => id);
  const lanes = idsOf(records.swimlanes, "movement", "wins", "lessons");
  const meals = idsOf(records.trackers, "meal");
  const trackers = [...meals, ...idsOf(records.trackers, "weeklyPhoto")];
  const illustrated = dispatches
    .between(undefined, undefined)
    .filter(
      ({ swimlaneId, trackerId }) => lanes.includes(swimlaneId ?? "") || trackers.includes(trackerId ?? ""),
    )
    .slice(-150);
  const firstDay = new Date(Date.now() - 86_400_000).toISOString();
  const [author] = [...members.keys()] as [string];
  const pictures = illustrated.map((dispatch, index) => {
    const paint = meals.includes(dispatch.trackerId ?? "") ? paintMeal : paintLandscape;
    const picture = seedPicture(orgId, dispatch.authorId, index + 2, dispatch.createdAt, paint);
    const { id } = picture.attachment;
    dispatch.attachments = [id];
    if (dispatch.blocks) {
      const photo = { id: "block2", kind: "attachment", content: id };
      dispatch.blocks = JSON.stringify([...JSON.parse(dispatch.blocks), photo]);
    }
    return picture;
  });
  return [
    seedPicture(orgId, author, 0, firstDay, paintLandscape),
    seedPicture(orgId, author, 1, firstDay, paintMeal),
    ...pictures,
  ];
}

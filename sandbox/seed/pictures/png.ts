import { crc32, deflateSync } from "node:zlib";

export type Color = [red: number, green: number, blue: number];

/** The painters' measure. */
export const width = 720;
export const height = 540;

/** The files are a little smaller, which is enough for a card. */
const scale = 0.8;
const columns = width * scale;
const lines = height * scale;

function chunk(type: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), content]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(content.length, 0);
  ends.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}

/** A picture file, from the colour of each place in it. */
export function encodePng(colorAt: (x: number, y: number) => Color): Buffer {
  const rows = Buffer.alloc(lines * (columns * 3 + 1));
  let at = 0;
  for (let line = 0; line < lines; line += 1) {
    rows[at++] = 0;
    for (let column = 0; column < columns; column += 1) {
      const [x, y] = [column / scale, line / scale];
      // Photos are a little darker towards their corners.
      const shade = 1 - 0.3 * Math.hypot(x / width - 0.5, y / height - 0.5) ** 2;
      for (const value of colorAt(x, y)) rows[at++] = Math.max(0, Math.min(255, value * shade));
    }
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0]);
  header.writeUInt32BE(columns, 0);
  header.writeUInt32BE(lines, 4);
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  return Buffer.concat([
    signature,
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows, { level: 6 })),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}

/** A drawn portrait for everybody who has not uploaded a picture: the same face for the same id. */
const skins = ["#f6d3bd", "#eabf9f", "#d9a27e", "#b97b56", "#8d5a3b", "#6b4229"];
const hairs = ["#2c2320", "#4a3428", "#7a4f2e", "#b5793d", "#d8b06a", "#8c8c92", "#a2432a"];
const shirts = ["#33658a", "#86bbd8", "#758e4f", "#f6ae2d", "#c8553d", "#6d597a", "#355070", "#2a9d8f"];
const grounds = ["#e8eef2", "#f3ece2", "#e6f0e9", "#f2e6e9", "#eae8f4", "#fdf3d8"];

/** Hair behind the face and in front of it. */
type Hair = [behind: string, front: string];

const shortHair: Hair[] = [
  ["", "M66 92c-4-44 20-56 34-56s38 12 34 56c-6-22-14-30-34-30s-28 8-34 30z"],
  ["", "M68 80c0-24 14-36 32-36s32 12 32 36c-4-10-8-14-12-16-12 4-28 4-40 0-4 2-8 6-12 16z"],
];
const longHair: Hair[] = [
  [
    "M60 90c0-40 18-56 40-56s40 16 40 56v46H60z",
    "M66 92c0-30 14-44 36-46 20 2 32 14 32 46-8-18-22-26-40-28-12 4-22 12-28 28z",
  ],
  [
    "M100 22a17 17 0 1 1 0 34 17 17 0 0 1 0-34z",
    "M65 90c-2-36 14-50 35-50s37 14 35 50c-8-20-18-26-35-26s-27 6-35 26z",
  ],
  [
    "M58 86c0-36 18-52 42-52s42 16 42 52c0 14-4 24-8 30H66c-4-6-8-16-8-30z",
    "M68 84c4-22 16-30 32-30s28 8 32 30c-10-12-20-16-32-16s-22 4-32 16z",
  ],
];
const hairFor: Record<string, Hair[]> = { male: shortHair, female: longHair };

const glasses =
  '<g fill="none" stroke="#333" stroke-width="2.5"><circle cx="86" cy="95" r="10"/><circle cx="114" cy="95" r="10"/><path d="M96 95h8"/></g>';

export function drawPortrait({ id, gender }: { id: string; gender: string }): string {
  const pick = <Item>(items: readonly Item[], at: number): Item =>
    items[Number.parseInt(id.slice(at, at + 2), 16) % items.length]!;
  const skin = pick(skins, 0);
  const hair = pick(hairs, 2);
  const [behind, front] = pick(hairFor[gender] ?? [...shortHair, ...longHair], 4);
  const smile = pick(["M86 116q14 12 28 0", "M88 116q12 8 24 0", "M85 114q15 16 30 0z"], 6);
  const svg = [
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="200" height="200">',
    `<rect width="200" height="200" fill="${pick(grounds, 11)}"/>`,
    `<path d="${behind}" fill="${hair}"/>`,
    `<path d="M30 200c2-40 30-54 70-54s68 14 70 54z" fill="${pick(shirts, 14)}"/>`,
    `<path d="M86 126h28v24c-6 10-22 10-28 0z" fill="${skin}"/>`,
    '<path d="M86 134c8 8 20 8 28 0v6c-8 8-20 8-28 0z" opacity=".12"/>',
    `<ellipse cx="100" cy="96" rx="33" ry="39" fill="${skin}"/>`,
    `<path d="${front}" fill="${hair}"/>`,
    '<circle cx="86" cy="95" r="3.4" fill="#222"/><circle cx="114" cy="95" r="3.4" fill="#222"/>',
    pick([glasses, "", "", ""], 9),
    `<path d="${smile}" fill="${smile.endsWith("z") ? "#fff" : "none"}" stroke="#7c3f33" stroke-width="2.5" stroke-linecap="round"/>`,
    "</svg>",
  ].join("");
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString("base64")}`;
}

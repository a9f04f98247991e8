import { createHash } from "node:crypto";

function asUuid(hex: string): string {
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-${hex.slice(12, 16)}-${hex.slice(16, 20)}-${hex.slice(20)}`;
}

/** The same id for the same name at every start, so that links and bookmarks survive a restart. */
export function idOf(name: string): string {
  return asUuid(createHash("md5").update(name).digest("hex"));
}

/** Two people share one direct channel, whose id either of them can work out from the other's. */
export function xorIds(one: string, other: string): string {
  const bytes = Buffer.from(one.replaceAll("-", ""), "hex");
  const mask = Buffer.from(other.replaceAll("-", ""), "hex");
  return asUuid(Buffer.from(bytes.map((byte, index) => byte ^ (mask[index] ?? 0))).toString("hex"));
}

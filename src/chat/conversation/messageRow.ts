import { dayjs } from "../../core/support/dates/dates";
import { currentContext } from "../../core/support/records/currentContext";
import { type Packet, robotKind } from "../transport/Packet";

/** How a message stands among its neighbours. */
type MessageRow = {
  /** The day that begins above it. */
  day?: string;
  /** Who wrote it, and when. */
  hasFooter: boolean;
  /** Joined to the newer one of the same person. */
  isConnected: boolean;
};

/** Milliseconds within which somebody's messages belong together. */
const longestPause = 300_000;

export const isRobot = ({ sourceKind }: Packet) => sourceKind === robotKind;
export const isOwn = (packet: Packet) => packet.userId === currentContext.userId && !isRobot(packet);

export function messageRow(packet: Packet, older?: Packet, newer?: Packet): MessageRow {
  const isNewDay = older && !dayjs(older.time).isSame(packet.time, "day");
  const isSameSender = newer?.sourceId === packet.sourceId;
  const isFollowed = isSameSender && newer!.time - packet.time < longestPause;
  const hasFooter = packet.sourceId !== currentContext.userId && !isFollowed;
  return {
    day: isNewDay ? dayjs(packet.time).format("dddd, LL") : undefined,
    hasFooter,
    isConnected: isSameSender && !hasFooter,
  };
}

/** The message below which the unread ones begin. One's own answers to what was read stand above them. */
export function lastReadKey(newestFirst: readonly Packet[], readMark?: number): string | undefined {
  if (!readMark) return undefined;
  const isOthers = ({ sourceId }: Packet) => sourceId !== currentContext.userId;
  const read = newestFirst.findIndex((packet) => isOthers(packet) && packet.time <= readMark);
  const unread = newestFirst.findLastIndex((packet, index) => index < read && isOthers(packet));
  return newestFirst[unread < 0 ? read : unread + 1]?.key;
}

import { currentContext } from "./currentContext";

// Channel lists ask for the same pairs at every row they draw.
const derivedIds = new Map<string, string>();

/** Chat channels between two people, or of a person in an org, are named by the exclusive-or of the two ids. */
export const ChannelId = {
  xorUid(a?: string | null, b?: string | null): string | undefined {
    if (!a || !b) return undefined;
    const pair = `${a}:${b}`;
    let id = derivedIds.get(pair);
    if (!id) {
      const other = ChannelId.UuidToBytes(b);
      id = ChannelId.UuidFromBytes(
        ChannelId.UuidToBytes(a).map((byte, index) => byte ^ (other[index] ?? 0)),
      )!;
      derivedIds.set(pair, id);
    }
    return id;
  },

  UuidToBytes(text?: string | null): number[] {
    if (!text) return [];
    return text
      .split("-")
      .flatMap((group) => (group.match(/../g) ?? []).map((pair) => Number.parseInt(pair, 16)));
  },

  UuidFromBytes(bytes?: readonly number[] | null): string | undefined {
    if (!bytes) return undefined;
    const digits = Array.from({ length: 16 }, (_, index) =>
      (bytes[index] || 0).toString(16).padStart(2, "0"),
    );
    return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6, 8), digits.slice(8, 10), digits.slice(10)]
      .map((group) => group.join(""))
      .join("-");
  },

  /** Whether the channel is the signed-in person's own one in the current org. */
  isSelfChannel(_userId: string | undefined, channelId?: string): boolean {
    const org = ChannelId.xorUid(channelId, currentContext.userId);
    return org !== undefined && org === currentContext.orgId?.toLowerCase();
  },
};

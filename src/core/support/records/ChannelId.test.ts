/*
 * Checks the exclusive-or on worked ids, then fills `currentContext`, which `isSelfChannel` reads
 * at each call, and clears it again.
 */
import { describe, expect, test } from "vitest";
import { ChannelId } from "./ChannelId";
import { currentContext } from "./currentContext";

describe("channel ids", () => {
  const one = "00000000-0000-0000-0000-000000000001";
  const three = "00000000-0000-0000-0000-000000000003";

  test("are the exclusive-or of two ids in either order", () => {
    expect(ChannelId.xorUid(one, three)).toBe("00000000-0000-0000-0000-000000000002");
    const a = "0F8FAD5B-D9CB-469F-A165-70867728950E";
    const channel = ChannelId.xorUid(a, three);
    expect(channel).toBe(ChannelId.xorUid(three, a));
    // Applying the same id twice cancels it out. The result is lower-case because its digits are
    // written anew from the bytes.
    expect(ChannelId.xorUid(channel, three)).toBe(a.toLowerCase());
    expect(ChannelId.xorUid(a, undefined)).toBeUndefined();
  });

  test("tell a person's own channel", () => {
    Object.assign(currentContext, { orgId: one, userId: three });
    expect(ChannelId.isSelfChannel(three, ChannelId.xorUid(one, three))).toBe(true);
    expect(ChannelId.isSelfChannel(three, one)).toBe(false);
    // Without the check for a missing result, undefined would equal undefined here and the answer
    // would be true.
    Object.assign(currentContext, { orgId: undefined, userId: undefined });
    expect(ChannelId.isSelfChannel(undefined, one)).toBe(false);
  });
});

import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { mayEditMembers } from "./mayEditMembers";

test.each([
  ["everyone", "ad-hoc", "somebody", true],
  ["self", "ad-hoc", "me", true],
  ["self", "ad-hoc", "somebody", false],
  ["self", "ad-hoc", undefined, true],
  ["system", "ad-hoc", "me", false],
  ["everyone", "group", "somebody", false],
])("where %s may change the members of a chat of kind %s, made by %s: %s", (...chat) => {
  const [editPermission, kind, ownerId, isEditable] = chat;
  AppContext.profile = { id: "me" } as never;
  expect(mayEditMembers({ channelId: "c", editPermission, kind, ownerId })).toBe(isEditable);
});

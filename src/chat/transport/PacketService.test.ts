import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { PacketService } from "./PacketService";

test.each([
  { count: 2, next: "c2" },
  { count: 3, next: undefined },
])("where the server doesn't say whether older messages follow, $next follows 2 of $count", async (page) => {
  AppContext.orgId = "org";
  const pageInfo = { endCursor: "c2" };
  fakePlatform({ packets: { packets: { entries: [{ id: "m1" }, { id: "m2" }], pageInfo } } });
  const { cursor } = await PacketService.Instance.page({ channel: "c", count: page.count });
  expect(cursor).toBe(page.next);
});

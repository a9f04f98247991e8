import { expect, test } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { fakeUsers } from "../../../people/users/fakeUsers";
import { orgMembers } from "./orgMembers";
import { UserFinderService } from "./UserFinderService";

test.each([
  { platform: "finds nobody", adminUser: () => fakeUsers([]) },
  {
    platform: "refuses to say",
    adminUser: () => Response.json({ data: null, errors: [{ message: "No such member" }] }),
  },
  { platform: "names them without a status", adminUser: () => fakeUsers([{ id: "bo", name: "Bo" }]) },
])("somebody from outside is added where the platform, asked for them, $platform", async ({ adminUser }) => {
  fakeSession("web");
  const platform = fakePlatform({ adminUser, addOrgMember: { addOrgMember: { result: true } } });
  await orgMembers.change({ ids: ["bo"], from: false, to: true });
  expect(platform.named("addOrgMember")).toHaveLength(1);
});

test("nobody is taken for a former member whose address is only like the one that was typed", async () => {
  fakeSession("web");
  const retired = { name: null, timezone: null, memberStatus: "retired" };
  const jo = { ...retired, id: "jo", email: "joann@x.test" };
  const ann = { ...retired, id: "ann", email: "ann@x.test" };
  fakePlatform({ findUserBy: { findUserBy: [jo, ann] } });
  expect(await UserFinderService.Instance.findFormer(" Ann@x.test")).toBe("ann");
});

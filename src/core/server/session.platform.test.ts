import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { demoAccounts } from "../../../sandbox/seed/people";
import { AppContext } from "./AppContext";
import { AsyncSocket } from "./AsyncSocket";
import { AuthService } from "./AuthService";
import { GraphClient } from "./GraphClient";
import { ProfileService } from "./ProfileService";
import { SessionCredentials } from "./SessionCredentials";
import { SessionService } from "./SessionService";
import { TestPlatform } from "./TestPlatform";

const auth = AuthService.Instance;
const session = SessionService.Instance;
let platform: TestPlatform;

beforeAll(async () => {
  platform = await TestPlatform.start();
});
afterEach(() => auth.signOut());
afterAll(() => platform.stop());

test("a person signs in, is renewed, and leaves nothing for the next one", async () => {
  expect((await auth.lookupUser(demoAccounts.admin)).data.checkStatus?.disposition).toBe("Existing");
  await platform.signIn(demoAccounts.admin);
  expect(AppContext.userEmail).toBe(demoAccounts.admin);
  expect(session.isLoaded).toBe(true);
  expect(session.getOrgList().map(({ id }) => id)).toContain(AppContext.orgId);
  expect(session.getNavigation()).toBeDefined();
  for (const { id } of session.getOrgList()) {
    await session.loadOrg({ id: id! });
    expect([AppContext.orgId, GraphClient.Instance.org]).toEqual([id, id]);
  }

  const faults = { method: "POST", body: '{"sessions":"end"}' };
  await fetch(`${platform.address}/sandbox/faults`, faults);
  expect((await ProfileService.Instance.listNoCache()).data.profile?.email).toBe(demoAccounts.admin);

  const credentials = SessionCredentials.credentials();
  await auth.signOut();
  const again = { method: "POST", body: JSON.stringify(credentials) };
  expect((await fetch(`${platform.address}/session`, again)).status).toBe(401);
  expect(session.isLoaded).toBe(false);
  await expect(auth.checkSession()).rejects.toEqual({ result: false, reason: "credentials" });

  await platform.signIn(demoAccounts.member);
  expect([AppContext.userEmail, AppContext.isAdmin]).toEqual([demoAccounts.member, false]);
});

test("the live connection opens, and comes back after a drop", async () => {
  await platform.signIn(demoAccounts.member);
  const becomes = (isOpen: boolean) =>
    vi.waitUntil(() => AsyncSocket.Instance.isOpen === isOpen, { timeout: 5000 });
  await becomes(true);
  await fetch(`${platform.address}/sandbox/faults`, { method: "POST", body: '{"socket":"close"}' });
  await becomes(false);
  await becomes(true);
});

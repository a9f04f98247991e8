import { type ChildProcess, spawn } from "node:child_process";
import { type AddressInfo, createServer } from "node:net";
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { demoAccounts } from "../../../sandbox/seed/people";
import { Platform } from "../support/Platform";
import { settings } from "../support/settings";
import { AppContext } from "./AppContext";
import { AsyncSocket } from "./AsyncSocket";
import { AuthService } from "./AuthService";
import { GraphClient } from "./GraphClient";
import { navigationSlot } from "./navigationSlot";
import { ProfileService } from "./ProfileService";
import { SessionService } from "./SessionService";
import { SessionTicker } from "./SessionTicker";
import { sessionHeaders } from "./sessionHeaders";

const auth = AuthService.Instance;
const session = SessionService.Instance;
let address: string;
let sandbox: ChildProcess;

function freePort(): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address() as AddressInfo;
      server.close(() => resolve(port));
    });
  });
}

beforeAll(async () => {
  // The test page's own WebSocket fails on its events.
  vi.stubGlobal("WebSocket", WebSocket);
  const [port, asyncPort] = [await freePort(), await freePort()];
  address = `http://localhost:${port}`;
  sandbox = spawn(process.execPath, ["--import", "tsx", "sandbox/main.ts"], {
    env: { ...process.env, PORT: String(port), ASYNC_PORT: String(asyncPort) },
  });
  await vi.waitFor(() => fetch(`${address}/session`), { timeout: 15_000, interval: 100 });
  Object.assign(settings, {
    LOCAL_REST_HOST: `localhost:${port}`,
    LOCAL_ASYNC_HOST: `localhost:${asyncPort}`,
  });
  Platform.initialize("mobile");
  navigationSlot.fill({
    defaultMenus: { start: { target: "chat" }, mobile: {}, web: {} } as never,
    pathResolver: { pathFromTarget: (target) => `/${target}`, map: () => [] },
  });
});

afterEach(() => auth.signOut());
afterAll(() => {
  sandbox.kill();
});

async function signIn(email: string) {
  await auth.requestCode(email);
  const [{ pin }] = await (await fetch(`${address}/sandbox/outbox`)).json();
  const { data } = await auth.checkPinCode(
    email,
    `${pin.slice(0, 3)} ${pin.slice(3)}`,
    Platform.generateUuid(),
  );
  auth.saveToken(data.checkPinCode!.token!, email, data.checkPinCode!.tokenId!);
  await auth.signIn();
  auth.finalizeSessionStart();
  await session.loadSession();
}

test("a person signs in, is renewed, and leaves nothing for the next one", async () => {
  expect((await auth.lookupUser(demoAccounts.admin)).data.checkStatus?.disposition).toBe("Existing");
  await signIn(demoAccounts.admin);
  expect(AppContext.userEmail).toBe(demoAccounts.admin);
  expect(session.hasSession).toBe(true);
  expect(session.getOrgList().map(({ id }) => id)).toContain(AppContext.orgId);
  expect(session.getNavigation()).toBeDefined();
  for (const { id } of session.getOrgList()) {
    await session.loadOrg({ id: id! });
    expect([AppContext.orgId, GraphClient.Instance.org]).toEqual([id, id]);
  }

  // The server forgets the session: the stored token opens a new one.
  const headers = sessionHeaders();
  await fetch(`${address}/session`, { method: "DELETE", headers });
  await expect(ProfileService.Instance.listNoCache()).rejects.toThrow();
  SessionTicker.start();
  SessionTicker.tick();
  await vi.waitFor(async () => {
    expect((await ProfileService.Instance.listNoCache()).data.profile?.email).toBe(demoAccounts.admin);
  });

  const renewed = sessionHeaders();
  await auth.signOut();
  const known = await (await fetch(`${address}/session`, { headers: renewed })).json();
  expect(known.meta.session).toBeNull();
  expect(session.hasSession).toBe(false);
  await expect(auth.checkSession()).rejects.toEqual({ result: false, reason: "credentials" });

  await signIn(demoAccounts.member);
  expect([AppContext.userEmail, AppContext.isAdmin]).toEqual([demoAccounts.member, false]);
});

test("the live connection opens, hears its ping and comes back after a drop", async () => {
  await signIn(demoAccounts.member);
  let answered = false;
  const id = AsyncSocket.Instance.subscribe(() => {
    answered = true;
  }, "lumaro.ping");
  const hearPing = async () => {
    answered = false;
    await vi.waitUntil(
      () => {
        AsyncSocket.Instance.sendPing(true);
        return answered;
      },
      { timeout: 5000, interval: 100 },
    );
  };
  await hearPing();
  await fetch(`${address}/sandbox/faults`, { method: "POST", body: '{"socket":"close"}' });
  await hearPing();
  AsyncSocket.Instance.unsubscribe(id);
});

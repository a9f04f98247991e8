import { type ChildProcess, spawn } from "node:child_process";
import { type AddressInfo, createServer } from "node:net";
import { vi } from "vitest";
import { WebSocket } from "ws";
import { Platform } from "../support/Platform";
import { settings } from "../support/settings";
import { AuthService } from "./AuthService";
import { navigationSlot } from "./navigationSlot";
import { SessionService } from "./SessionService";

function freePort(): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address() as AddressInfo;
      server.close(() => resolve(port));
    });
  });
}

/** The local platform in a process of its own, for tests that talk to a real server. */
export class TestPlatform {
  private constructor(
    readonly address: string,
    private readonly process: ChildProcess,
  ) {}

  static async start(): Promise<TestPlatform> {
    // The test page's own WebSocket fails on its events.
    vi.stubGlobal("WebSocket", WebSocket);
    const [port, asyncPort] = [await freePort(), await freePort()];
    const address = `http://localhost:${port}`;
    const sandbox = spawn(process.execPath, ["--import", "tsx", "sandbox/main.ts"], {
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
    return new TestPlatform(address, sandbox);
  }

  stop(): void {
    this.process.kill();
  }

  async signIn(email: string): Promise<void> {
    const auth = AuthService.Instance;
    await auth.requestCode(email);
    const [{ pin }] = await (await fetch(`${this.address}/sandbox/outbox`)).json();
    const typed = `${pin.slice(0, 3)} ${pin.slice(3)}`;
    const { data } = await auth.checkPinCode(email, typed, Platform.generateUuid());
    auth.saveToken(data.checkPinCode!.token!, email, data.checkPinCode!.tokenId!);
    await auth.signIn();
    auth.finalizeSessionStart();
    await SessionService.Instance.loadSession();
  }
}

import { type ChildProcess, spawn } from "node:child_process";
import { WebSocket } from "ws";
import { Platform } from "../support/platform/Platform";
import { settings } from "../support/platform/settings";
import { AuthService } from "./AuthService";
import { navigationSlot } from "./navigationSlot";
import { SessionService } from "./SessionService";

/** The ports that the platform names once it answers. */
function portsOf({ stdout }: ChildProcess): Promise<string[]> {
  return new Promise((resolve, reject) => {
    stdout!.on("data", (text) => {
      const ports = /ports (\d+) and (\d+)/.exec(String(text));
      if (ports) resolve(ports.slice(1));
    });
    stdout!.on("end", () => reject(new Error("The local platform ended before it answered")));
  });
}

/** The local platform in a process of its own, for tests that talk to a real server. */
export class TestPlatform {
  private constructor(
    readonly address: string,
    private readonly process: ChildProcess,
  ) {}

  static async start(): Promise<TestPlatform> {
    // The test page's own fails on its events. No stub: it serves all tests of a file.
    globalThis.WebSocket = WebSocket as never;
    const sandbox = spawn(process.execPath, ["--import", "tsx", "sandbox/main.ts"], {
      env: { ...process.env, PORT: "0", ASYNC_PORT: "0" },
      stdio: ["ignore", "pipe", "inherit"],
    });
    const [port, asyncPort] = await portsOf(sandbox);
    const address = `http://localhost:${port}`;
    Object.assign(settings, {
      LOCAL_REST_HOST: `localhost:${port}`,
      LOCAL_ASYNC_HOST: `localhost:${asyncPort}`,
    });
    Platform.initialize("mobile");
    navigationSlot.fill({
      defaultMenus: { start: { target: "chat" }, mobile: {}, web: {} } as never,
      pathResolver: {
        pathFromTarget: (target) => `/${target}`,
        map: () => [],
        processEntry: (entry) => ({ ...entry, valid: false }),
      },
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
    await SessionService.Instance.loadSession();
  }
}

import { type ChildProcess, spawn, spawnSync } from "node:child_process";
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { connect, type Socket } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";

type Reply = { value?: unknown; sessionId?: string };
/** What takes the commands of WebDriver, by the names of its specification. */
export type Driver = { send: (command: string, values?: Values) => Promise<Reply>; close: () => void };
type Values = Record<string, unknown> & { id?: string };

const freePort = () => 20_000 + Math.floor(Math.random() * 20_000);
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

export async function eventually<T>(act: () => Promise<T>, patience = 30_000): Promise<T> {
  for (const end = Date.now() + patience; ; await pause(100)) {
    try {
      return await act();
    } catch (failure) {
      if (Date.now() > end) throw failure;
    }
  }
}

/** Ends a browser together with what it started. */
function end({ pid }: ChildProcess): void {
  try {
    process.kill(-pid!);
  } catch {
    // It has ended already.
  }
}

/** WebKit's driver speaks over HTTP. It needs a screen, also where there is none. */
async function startWebKit(): Promise<Driver> {
  const port = freePort();
  const browser = spawn("xvfb-run", ["-a", "WebKitWebDriver", `--port=${port}`], { detached: true });
  const paths: Record<string, string> = {
    NewSession: "",
    Navigate: "/url",
    SetTimeouts: "/timeouts",
    SetWindowRect: "/window/rect",
    ExecuteAsyncScript: "/execute/async",
    ElementClick: "/element/{id}/click",
    ElementSendKeys: "/element/{id}/value",
    PerformActions: "/actions",
  };
  let session = "";
  const send = async (command: string, { id, ...values }: Values = {}) => {
    const path = `/session${session}${paths[command]!.replace("{id}", id ?? "")}`;
    const answer = await fetch(`http://127.0.0.1:${port}${path}`, {
      method: "POST",
      body: JSON.stringify(values),
    });
    const reply = (await answer.json()) as {
      value: { error?: string; message?: string; sessionId?: string } | null;
    };
    if (!answer.ok) throw new Error(`${command}: ${reply.value?.error} ${reply.value?.message}`);
    if (command === "NewSession") session = `/${reply.value?.sessionId}`;
    return reply;
  };
  try {
    await eventually(() => send("NewSession", { capabilities: {} }), 15_000);
  } catch (failure) {
    end(browser);
    throw failure;
  }
  return { send, close: () => end(browser) };
}

/** Firefox takes the same commands over a socket of its own, each with its length before it. */
async function startFirefox(): Promise<Driver> {
  const port = freePort();
  const profile = mkdtempSync(join(tmpdir(), "firefox-"));
  writeFileSync(join(profile, "user.js"), `user_pref("marionette.port", ${port});`);
  const browser = spawn("firefox-esr", ["--headless", "--marionette", "--no-remote", "--profile", profile], {
    detached: true,
  });
  const socket = await eventually(
    () =>
      new Promise<Socket>((resolve, reject) => {
        const attempt = connect(port, "127.0.0.1", () => resolve(attempt)).once("error", reject);
      }),
  );
  const waiting = new Map<number, (reply: [error: { message: string } | null, result: Reply]) => void>();
  let received = Buffer.alloc(0);
  socket.on("data", (data) => {
    received = Buffer.concat([received, data]);
    for (;;) {
      const colon = received.indexOf(":");
      const end = colon + 1 + Number(received.subarray(0, Math.max(colon, 0)));
      if (colon < 0 || received.length < end) return;
      const message = JSON.parse(received.toString("utf8", colon + 1, end));
      received = received.subarray(end);
      // The first message is a greeting.
      if (Array.isArray(message)) waiting.get(message[1])?.([message[2], message[3]]);
    }
  });
  let count = 0;
  const send = async (command: string, values: Values = {}) => {
    const message = JSON.stringify([0, ++count, `WebDriver:${command}`, values]);
    const [error, result] = await new Promise<[{ message: string } | null, Reply]>((resolve) => {
      waiting.set(count, resolve);
      socket.write(`${Buffer.byteLength(message)}:${message}`);
    });
    if (error) throw new Error(error.message);
    return result;
  };
  await send("NewSession");
  const close = () => {
    end(browser);
    rmSync(profile, { recursive: true, force: true, maxRetries: 10 });
  };
  return { send, close };
}

const has = (program: string) => spawnSync("which", [program]).status === 0;

/** Browsers with engines of their own, where the system has them. `scripts/test.mjs` installs them on Debian. */
export const engines = [
  {
    engine: "WebKit",
    isThere: has("WebKitWebDriver") && has("xvfb-run"),
    // Once in hundreds of starts, its driver doesn't come up.
    start: () => startWebKit().catch(startWebKit),
  },
  { engine: "Firefox", isThere: has("firefox-esr"), start: startFirefox },
];

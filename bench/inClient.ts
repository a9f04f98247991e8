import type { Page } from "@playwright/test";
import { clients, signIn } from "../e2e/people";
import { type Sandbox, startSandbox } from "../sandbox/server";
import { builtClient } from "./builtClient";
import { openBrowser } from "./openBrowser";
import type { Row } from "./Row";

type Visit = {
  client: "phone" | "web";
  email: string;
  /** How many people the platform has at least. */
  people?: number;
  /** Gives the platform the data that are to be measured. */
  fill(sandbox: Sandbox): void;
};

/** Measures in the built client, where somebody has just signed in. */
export async function inClient(
  { client, email, people, fill }: Visit,
  measure: (page: Page, sandbox: Sandbox) => Promise<Row[]>,
): Promise<Row[]> {
  const sandbox = await startSandbox({ port: 0, asyncPort: 0, fallback: builtClient(), quiet: true, people });
  fill(sandbox);
  const { port, asyncPort } = sandbox;
  const browser = await openBrowser(
    `--host-resolver-rules=MAP localhost:8080 127.0.0.1:${port}, MAP localhost:8090 127.0.0.1:${asyncPort}`,
  );
  try {
    const { home, size } = clients.find((each) => each.client === client)!;
    const page = await browser.newPage({ viewport: size, hasTouch: client === "phone" });
    // The runner of this script wraps named functions, also those that run in the page.
    await page.addInitScript("globalThis.__name = (wrapped) => wrapped");
    await page.goto(`http://localhost:8080${home}`);
    await signIn(page, port, email);
    return await measure(page, sandbox);
  } finally {
    await browser.close();
    await sandbox.close();
  }
}

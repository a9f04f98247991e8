/** Starts the local platform with a client in front of it, and says where to look. */
import type { IncomingMessage, ServerResponse } from "node:http";
import { parseArgs } from "node:util";
import { startSandbox } from "../sandbox/server";

export async function startPlatform(client: (request: IncomingMessage, response: ServerResponse) => void) {
  const { values } = parseArgs({
    options: { people: { type: "string" }, dispatches: { type: "string" } },
  });
  const port = Number(process.env.PORT ?? 8080);
  const asyncPort = Number(process.env.ASYNC_PORT ?? 8090);
  try {
    await startSandbox({
      port,
      asyncPort,
      fallback: client,
      coach: true,
      people: values.people ? Number(values.people) : undefined,
      dispatches: values.dispatches ? Number(values.dispatches) : undefined,
    });
  } catch (error) {
    const { code, port: taken } = error as { code?: string; port?: number };
    if (code !== "EADDRINUSE") throw error;
    console.error(`\nPort ${taken} is in use. PORT and ASYNC_PORT choose others, for example:`);
    console.error("  PORT=8180 ASYNC_PORT=8190 npm start\n");
    process.exit(1);
  }
  console.log(`
  Web    http://localhost:${port}/
  Phone  http://localhost:${port}/phone/

  Sign in as  member@demo.test, trainer@demo.test, admin@demo.test (admin of one organisation),
              nomobile@demo.test (no mobile number yet), blocked@demo.test, or any new address.
  The PIN that the platform would send is printed here.
`);
}

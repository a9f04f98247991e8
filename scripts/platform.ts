/** Starts the local platform with a client in front of it, and says where to look. */
import type { IncomingMessage, ServerResponse } from "node:http";
import { startFromTerminal } from "../sandbox/startFromTerminal";
import "./localHosts.mjs";

export async function startPlatform(client: (request: IncomingMessage, response: ServerResponse) => void) {
  await startFromTerminal({ fallback: client, coach: true });
  const address = `http://${process.env.LOCAL_REST_HOST}/`;
  console.log(`
  Web    ${address}
  Phone  ${address}phone/

  Sign in as  member@demo.test, trainer@demo.test, admin@demo.test (admin of one organisation),
              nomobile@demo.test (no mobile number yet), blocked@demo.test, or any new address.
  The PIN that the platform would send is printed here.
`);
}

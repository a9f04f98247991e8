/** The platform alone: `npx tsx sandbox/main.ts --people 5000 --dispatches 100000`. */
import { startFromTerminal } from "./startFromTerminal";

const startedAt = Date.now();
const { port, asyncPort } = await startFromTerminal();
console.log(`The platform answers on ports ${port} and ${asyncPort} after ${Date.now() - startedAt} ms`);

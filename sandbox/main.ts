/** The platform alone: `npx tsx sandbox/main.ts --people 5000 --dispatches 100000`. */
import { parseArgs } from "node:util";
import { startSandbox } from "./server";

const { values } = parseArgs({ options: { people: { type: "string" }, dispatches: { type: "string" } } });
const startedAt = Date.now();
const { port, asyncPort } = await startSandbox({
  port: Number(process.env.PORT ?? 8080),
  asyncPort: Number(process.env.ASYNC_PORT ?? 8090),
  people: values.people ? Number(values.people) : undefined,
  dispatches: values.dispatches ? Number(values.dispatches) : undefined,
});
console.log(`The platform answers on ports ${port} and ${asyncPort} after ${Date.now() - startedAt} ms`);

import { parseArgs } from "node:util";
import { type Sandbox, type SandboxOptions, startSandbox } from "./server";

/** Starts the platform on the ports of PORT and ASYNC_PORT, for pages of the hosts in ORIGINS as well, at the size of `--people 5000 --dispatches 100000`. */
export function startFromTerminal(options: SandboxOptions = {}): Promise<Sandbox> {
  const { values } = parseArgs({ options: { people: { type: "string" }, dispatches: { type: "string" } } });
  const sizeOf = (text?: string) => (text ? Number(text) : undefined);
  return startSandbox({
    port: Number(process.env.PORT ?? 8080),
    asyncPort: Number(process.env.ASYNC_PORT ?? 8090),
    origins: process.env.ORIGINS?.split(","),
    people: sizeOf(values.people),
    dispatches: sizeOf(values.dispatches),
    ...options,
  });
}

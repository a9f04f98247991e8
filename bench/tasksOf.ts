import type { Page } from "@playwright/test";

type TraceEvent = {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  tdur?: number;
  args: { name?: string };
};

/**
 * The tasks of the page while something runs, in their order, in milliseconds of the processor: the clock would also count the time
 * in which other programs had it.
 */
export async function tasksOf(page: Page, run: () => Promise<void>): Promise<number[]> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ["toplevel"] });
  await run();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()));
  const main = traceEvents.filter(
    ({ name, args }) => name === "thread_name" && args.name === "CrRendererMain",
  );
  return traceEvents
    .filter(({ name }) => name === "ThreadControllerImpl::RunTask")
    .filter(({ pid, tid }) => main.some((thread) => thread.pid === pid && thread.tid === tid))
    .sort((one, other) => one.ts - other.ts)
    .map(({ tdur = 0 }) => tdur / 1000);
}

/** What a long stream costs: the way to its end, and the memory of many visits. */
import type { Page } from "@playwright/test";
import { idOf } from "../sandbox/ids";
import type { Sandbox } from "../sandbox/server";
import { inClient } from "./inClient";
import type { Row } from "./Row";
import { tasksOf } from "./tasksOf";

const email = "member@demo.test";
const length = 2000;

/** Repeats the demo's posts, with their pictures and comments, until there are enough. */
function fill({ platform }: Sandbox): void {
  // The last org of the platform is the one that gets the posts.
  const { dispatches } = platform.orgs.at(-1)!;
  const posts = dispatches.between(undefined, undefined).filter(({ trackerId }) => !trackerId);
  // Starts at the number of posts that are there, so that the total comes to length: 30 posts
  // would get 1,970 copies. posts is an array of its own and does not grow with the store.
  for (let number = posts.length; number < length; number++) {
    const post = posts[number % posts.length]!;
    // Copies need an id of their own. All take the day of the first post.
    dispatches.add({ ...post, id: idOf(`post ${number}`), when: posts[0]!.when });
  }
}

/** Scrolls as fast as the cards come, and answers with the number of the last one. */
function scrollToEnd(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const scroller = document.querySelector("[data-virtuoso-scroller]")!;
    // Counts frames in a row without progress. A pause while cards load is forgiven, since the
    // next step that moves sets it back to 0; after 120 still frames this is taken as the end.
    for (let waited = 0; waited < 120; ) {
      const before = scroller.scrollTop;
      scroller.scrollTop += 300;
      await new Promise(requestAnimationFrame);
      waited = scroller.scrollTop > before ? 0 : waited + 1;
    }
    // data-index counts from 0, hence the 1 that is added: the card with index 1999 is number
    // 2,000.
    const last = [...document.querySelectorAll("article")].at(-1)?.closest("[data-index]");
    return Number(last?.getAttribute("data-index")) + 1;
  });
}

/** Megabytes that are still held once the garbage is gone. */
async function memory(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // Without this, garbage that happens to be uncollected would be counted as held.
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  await session.detach();
  return usedSize / 1_048_576;
}

/**
 * One round trip: into the stream, up to 60 steps of 300 px down, and out to People. It ends away
 * from the stream, so memory read afterwards shows what stays behind when the stream is left.
 */
async function visit(page: Page): Promise<void> {
  const tab = (name: string) => page.getByRole("banner").getByRole("tab", { name });
  await tab("Stream").click();
  await page.locator("article").first().waitFor();
  await page.evaluate(async () => {
    const scroller = document.querySelector("[data-virtuoso-scroller]")!;
    for (let step = 0; step < 60; step++) {
      scroller.scrollTop += 300;
      await new Promise(requestAnimationFrame);
    }
  });
  await tab("People").click();
  await page.getByRole("textbox", { name: "Search" }).waitFor();
}

export default function feed(): Promise<Row[]> {
  return inClient({ client: "phone", email, fill }, async (page) => {
    await page.locator("article").first().waitFor();
    let last = 0;
    const tasks = await tasksOf(page, async () => {
      last = await scrollToEnd(page);
    });
    const long = tasks.filter((duration) => duration > 50);

    // Place 1 is the second visit and place 9 the tenth. The comparison starts at the second, so
    // that what the first visit loads once does not look like growth.
    const held: number[] = [];
    for (let count = 1; count <= 10; count++) {
      await visit(page);
      held.push(await memory(page));
    }
    // The longest is folded from 0, so a run without tasks reads 0 ms, where Math.max of nothing
    // would give -Infinity.
    return [
      {
        what: `tasks over 50 ms on the way through ${last} cards`,
        value: `${long.length}, the longest ${tasks.reduce((a, b) => Math.max(a, b), 0).toFixed(0)} ms`,
        reach: "0",
      },
      {
        what: "memory after the tenth visit",
        value: `${held[9]!.toFixed(1)} MB`,
        reach: `after the second: ${held[1]!.toFixed(1)} MB (± 10 %)`,
      },
    ];
  });
}

/** What a long conversation costs: a new message, a step back into the past, the way from the list to the newest. */
import type { Page } from "@playwright/test";
import { signIn } from "../e2e/people";
import { idOf, xorIds } from "../sandbox/ids";
import type { Message } from "../sandbox/records";
import type { Sandbox } from "../sandbox/server";
import { inClient } from "./inClient";
import type { Row } from "./Row";
import { measureScript, scriptTime } from "./scriptTime";

const email = "member@demo.test";
const org = idOf("willow");
const [me, coach] = [idOf(email), idOf("trainer@demo.test")];
/**
 * fill looks this id up among the channels, so the demo must already hold a conversation between
 * the two.
 */
const long = xorIds(me, coach);
/**
 * 5,000 messages in 125 pages come to 40 a page. Opening the channel brings the first, which
 * leaves 124 steps back.
 */
const pages = 125;

/** 5,000 messages of 1 to 40 lines, a picture among them now and then. */
function fill({ platform }: Sandbox): void {
  const channel = platform.channels.get(long)!;
  // Both samples are taken before the channel's messages are replaced. The demo conversation needs
  // one message with an attachment and one without.
  const sample = channel.messages.find(({ attachmentId }) => !attachmentId)!;
  const picture = channel.messages.find(({ attachmentId }) => attachmentId)!;
  // The messages stand ten minutes apart, so the first is almost 35 days old and the last was
  // written ten minutes ago.
  const start = Date.now() - 5000 * 600_000;
  channel.messages = Array.from({ length: 5000 }, (_, index): Message => {
    const author = index % 3 ? coach : me;
    // Index 5 is a text by the coach with 35 repeats, as 5 * 7 % 40 is 35. Index 29 is a picture
    // with an empty body, also by the coach, as 29 % 3 is 2.
    return {
      ...(index % 29 ? sample : picture),
      id: idOf(`long ${index}`),
      userId: author,
      sourceId: author,
      body: index % 29 ? `Message ${index}${" and more of it".repeat((index * 7) % 40)}` : "",
      createdAt: new Date(start + index * 600_000).toISOString(),
    };
  });
}

/** Scrolls to the first message that is there, and answers how far the text in view moved when older ones came. */
function readBack(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const scroller = document.querySelector(".chat-scroll")!;
    // What people see is what stands there after a frame was painted.
    const frame = () => new Promise((seen) => requestAnimationFrame(() => setTimeout(seen)));
    // The offset is negative because this scroller counts from its newest end, where scrollTop is
    // 0. The browser stops at the oldest message that is there.
    scroller.scrollTop = -scroller.scrollHeight;
    await frame();
    await frame();
    const height = scroller.scrollHeight;
    const edge = scroller.getBoundingClientRect().top;
    // The topmost message that is at least partly in view. Its place on screen is what must hold
    // still when older ones are put above it.
    const message = [...document.querySelectorAll(".chat-packet")].find(
      (row) => row.getBoundingClientRect().bottom > edge,
    )!;
    const top = message.getBoundingClientRect().top;
    let moved = 0;
    // A new height means that older messages came. If none come within 300 frames the loop just
    // ends, and the result is whatever movement was seen until then.
    for (let frames = 0; frames < 300 && scroller.scrollHeight === height; frames++) {
      await frame();
      moved = Math.max(moved, Math.abs(message.getBoundingClientRect().top - top));
    }
    // Five more frames catch a jump that follows the new height, such as a late correction of the
    // scroll position.
    for (let frames = 0; frames < 5; frames++) {
      await frame();
      moved = Math.max(moved, Math.abs(message.getBoundingClientRect().top - top));
    }
    return moved;
  });
}

/** Milliseconds from the answer with the newest messages to their first frame, in a channel chosen from the list. */
async function openChannel(page: Page, channel: string): Promise<number> {
  await page.evaluate((address) => {
    const { fetch } = window;
    // The wrapper must be in place before the address changes, or the request for the messages
    // could leave unseen. fetch resolves once the headers are there, so reading and parsing the
    // body count towards the measured time.
    window.fetch = async (...request) => {
      const response = await fetch(...request);
      if (String(request[1]?.body).includes('"packets"')) performance.mark("answer");
      return response;
    };
    // pushState fires no event of its own, so popstate is sent by hand to tell the router of the
    // new address.
    history.pushState({}, "", address);
    dispatchEvent(new PopStateEvent("popstate"));
  }, `/${org}/chat/${channel}`);
  return page.evaluate(async () => {
    const frame = () => new Promise(requestAnimationFrame);
    // Looks once a frame for the mark that the wrapper sets, then for a drawn message. The first
    // mark is the start of the measured time.
    while (performance.getEntriesByName("answer").length === 0) await frame();
    while (!document.querySelector(".chat-packet")) await frame();
    await frame();
    return performance.now() - performance.getEntriesByName("answer")[0]!.startTime;
  });
}

/** The time at which a text is on screen. */
function arrivalOf(page: Page, text: string): Promise<number> {
  // Looks at the last message alone, once a frame. It answers with Date.now because the caller
  // compares it with a time taken outside the page, where performance.now has another origin.
  return page.evaluate(async (wanted) => {
    const isThere = () =>
      [...document.querySelectorAll(".chat-packet")].at(-1)?.textContent?.includes(wanted);
    while (!isThere()) await new Promise(requestAnimationFrame);
    return Date.now();
  }, text);
}

/**
 * Sorts the given array in place. Of an even number it takes the upper of the two in the middle:
 * of ten values, the sixth.
 */
const middle = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

export default function chat(): Promise<Row[]> {
  return inClient({ client: "web", email, fill }, async (page, { port }) => {
    // Starts in another channel of the org, so that the long one is opened by a change of address
    // inside the running client and not by a page load.
    await page.goto(`http://localhost:8080/${org}/chat/${idOf(`${org}/circle`)}`);
    await page.getByRole("textbox").last().waitFor();
    await page.waitForTimeout(3000);
    const opening = await openChannel(page, long);

    const moves: number[] = [];
    for (let step = 0; step < pages - 1; step++) moves.push(await readBack(page));
    const rows = await page.evaluate(() => document.querySelectorAll(".chat-packet").length);

    const measures = await measureScript(page);
    // A page made from the browser gets a context of its own, so the coach can sign in beside the
    // member.
    const writer = await page.context().browser()!.newPage();
    await writer.goto("http://localhost:8080/");
    await signIn(writer, port, "trainer@demo.test");
    await writer.goto(`http://localhost:8080/${org}/chat/${long}`);
    const field = writer.getByRole("textbox", { name: "Message..." });
    const costs: number[] = [];
    const delays: number[] = [];
    for (let index = 0; index < 20; index++) {
      const text = `New ${index}`;
      await field.fill(text);
      // Leaves time for the work of the previous message and of the typing to end before anything
      // is measured.
      await page.waitForTimeout(2500);
      // The rounds alternate, ten for each figure, because arrivalOf runs script in every frame
      // and would add to the cost of the message.
      if (index % 2) {
        // Not awaited yet: the page should already be looking when the key is pressed.
        const arrival = arrivalOf(page, text);
        const sentAt = Date.now();
        await field.press("Enter");
        delays.push((await arrival) - sentAt);
      } else {
        const before = await scriptTime(measures);
        await field.press("Enter");
        await page.waitForTimeout(300);
        costs.push((await scriptTime(measures)) - before);
      }
    }
    return [
      {
        what: "script for a new message below 5,000 others",
        value: `${middle(costs).toFixed(1)} ms`,
        reach: "16 ms",
      },
      {
        what: "from the key of one person to the screen of another",
        value: `${middle(delays).toFixed(0)} ms`,
        reach: "200 ms",
      },
      {
        what: `furthest that the text in view moved while ${moves.length} older pages came (${rows} rows drawn)`,
        value: `${Math.max(...moves).toFixed(1)} px`,
        reach: "0 px",
      },
      {
        what: "newest messages on screen after their answer",
        value: `${opening.toFixed(0)} ms`,
        reach: "100 ms",
      },
    ];
  });
}

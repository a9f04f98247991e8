/** How fast lists of dispatches are read, and what the overlays cost the cards that show them. */
import { createRequire } from "node:module";
import { readBuildSettings } from "../build-settings";
import { milliseconds } from "./milliseconds";
import type { Row } from "./Row";

/**
 * Used for the entries, and so also for the cards and the deletions made from them.
 */
const count = 10_000;

export default async function dispatches(): Promise<Row[]> {
  // The page's build puts the settings in place; here there is no build.
  Object.assign(globalThis, { __BUILD_SETTINGS__: readBuildSettings({}) });
  // The overlays read the outbox, which follows the line and the page.
  const { JSDOM } = createRequire(import.meta.url)("jsdom");
  // jsdom refuses localStorage to a page without a real origin, hence the url.
  const { window } = new JSDOM("", { url: "http://localhost" });
  const { document, navigator, localStorage } = window;
  Object.assign(globalThis, { window, document, navigator, localStorage });
  // These modules are imported here and not at the top, since static imports would run before the
  // globals above are set.
  const { Dispatch } = await import("../src/dispatch/record/Dispatch");
  const { LocalDispatchFlags } = await import("../src/dispatch/record/LocalDispatchFlags");
  const { DispatchEventState } = await import("../src/dispatch/service/DispatchEventState");

  // The entries vary in weight, user and text, while the expression, format and labels repeat.
  // Data and blocks are JSON strings, as a part of reading is to parse them.
  const entries = Array.from({ length: count }, (_, index) => ({
    id: `d${index}`,
    when: "2024-03-10",
    userId: `user${index % 50}`,
    data: JSON.stringify({ weight: 60 + (index % 40), note: "A short walk after lunch", feelings: ["calm"] }),
    displayExpression: "values.weight * 2",
    displayFormat: "{values.weight|numeral:0.0} kg, {values.note}",
    blocks: JSON.stringify([{ id: "b", kind: "text", content: `Entry ${index}` }]),
    labels: "a,red|b,blue",
    actions: [{ event: "like", userId: "user1" }],
  }));
  const readTime = milliseconds(() => Dispatch.Apply(entries));

  // Read once more outside the clock, so that the overlays are measured over finished cards.
  const cards = Dispatch.Apply(entries);
  // A function, because it runs twice: now, and in the rows below after the deletions. Each run is
  // the best of seven rounds over all cards.
  const overlayTime = () =>
    milliseconds(() => {
      for (const card of cards) {
        LocalDispatchFlags.isDeleted(card.id);
        DispatchEventState.eventCount(card, "like");
      }
    });
  const untouched = overlayTime();
  // The prefix keeps these ids apart from those of the cards. The set of deletions grows, but no
  // card becomes a deleted one.
  for (const { id } of entries) LocalDispatchFlags.deleteDispatch(`other-${id}`);

  return [
    { what: "10,000 dispatches read", value: `${readTime.toFixed(0)} ms`, reach: "200 ms" },
    { what: "likes counted on 10,000 cards", value: `${untouched.toFixed(1)} ms`, reach: "20 ms" },
    { what: "the same after 10,000 deletions here", value: `${overlayTime().toFixed(1)} ms`, reach: "20 ms" },
  ];
}

import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import { startingBlocks } from "./startingBlocks";

const picture = { kind: "attachment", content: "p1" };

test.each<{ what: string; dispatch: object; options?: TrackerOptions; blocks: string[] }>([
  { what: "a new post", dispatch: {}, blocks: ["header ", "text "] },
  { what: "a new entry", dispatch: { trackerId: "t" }, options: {}, blocks: ["text "] },
  {
    what: "a new entry whose tracker asks something",
    dispatch: { trackerId: "t" },
    options: { blocks: [{ kind: "header" }, { placeholder: "Why." }, null as never] },
    blocks: ["header ", "text "],
  },
  {
    what: "an old post",
    dispatch: { body: "Hi", attachments: [{ id: "p1" }] },
    blocks: ["text Hi", "attachment p1"],
  },
  {
    what: "a stored post",
    dispatch: { body: "Hi", blocks: JSON.stringify([{ kind: "text", content: "Hi" }, picture]) },
    options: { blocks: [{ kind: "header" }] },
    blocks: ["text Hi", "attachment p1"],
  },
  { what: "a post whose blocks are broken", dispatch: { body: "Hi", blocks: "[{" }, blocks: ["text Hi"] },
])("$what begins with $blocks", ({ dispatch, options, blocks }) => {
  const list = startingBlocks(Dispatch.fromTransport<Dispatch>(dispatch), options);
  expect(list.map(({ kind, content }) => `${kind} ${content}`)).toEqual(blocks);
  expect(new Set(list.map(({ id }) => id)).size).toBe(list.length);
});

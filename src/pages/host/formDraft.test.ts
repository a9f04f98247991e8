import { expect, test } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { formDraft } from "./formDraft";

test("a form that another window has begun doesn't change the entry that this one has finished", () => {
  fakeSession();
  const layout = { rows: [{ cols: [{ tile: "compute", save: { tracker: "t1" } }] }] };
  const finished = formDraft(layout, "f")!;
  finished.keep({ wish: "Sleep" });
  finished.drop();
  new UnfinishedWork("dispatch", "form f ").keep({ wish: "Run" });
  expect(formDraft(layout, "f")!.entries).not.toBe(finished.entries);
});

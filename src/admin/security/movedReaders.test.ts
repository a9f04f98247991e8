import { expect, test, vi } from "vitest";
import { Refusal } from "../../core/server/Refusal";
import { Visit } from "../../core/server/Visit";
import { GroupLinkService } from "./GroupLinkService";
import { moveWithReaders } from "./movedReaders";

const pages = [
  { id: "open" },
  { id: "recipes", parent: "open" },
  { id: "soups", parent: "recipes" },
  { id: "closed" },
];

test.each([
  { moved: "open", below: "closed", steps: ["members lose open", "moved"] },
  {
    moved: "open",
    below: "closed",
    failure: { statusCode: 500 },
    steps: ["members lose open", "members get open"],
  },
  { moved: "open", below: "closed", failure: new TypeError(), steps: ["members lose open"] },
  { moved: "soups", below: "closed", steps: ["moved"] },
  { moved: "soups", below: null, steps: ["members get soups", "moved"] },
  { moved: "soups", below: null, failure: new Refusal(), steps: ["members get soups", "members lose soups"] },
])("$moved below $below, $failure: $steps", async ({ moved, below, failure, steps }) => {
  const done: string[] = [];
  const rights = GroupLinkService.Instance;
  vi.spyOn(GroupLinkService.prototype, "groupsOf").mockImplementation(async (_, id) =>
    id === "open" ? ["members"] : [],
  );
  const told = (verb: string) => async (link?: { entityId?: string; groupId?: string }) => {
    done.push(`${link?.groupId} ${verb} ${link?.entityId}`);
    return { data: {} } as never;
  };
  vi.spyOn(rights, "create").mockImplementation(told("get"));
  vi.spyOn(rights, "delete").mockImplementation(told("lose"));
  const move = { id: moved, parent: below, right: "wiki" } as const;
  const moving = moveWithReaders(pages, move, Visit.now(), async () => {
    if (failure) throw failure;
    done.push("moved");
  });
  await (failure ? expect(moving).rejects.toBe(failure) : moving);
  expect(done).toEqual(steps);
});

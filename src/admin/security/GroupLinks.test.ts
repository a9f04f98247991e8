/*
 * Checks that GroupLinks shows a change at once and settles on the right state after the answer.
 * Spies on the shared service instance give the answers. The table tries four outcomes of one
 * change, and the last test sends two opposite changes of the same link together.
 */
import { expect, test, vi } from "vitest";
import { Refusal } from "../../core/server/Refusal";
import { GroupLinkService } from "./GroupLinkService";
import { GroupLinks } from "./GroupLinks";

const link = { entity: "channel", entityId: "kitchen", groupId: "members" } as const;
const yes = () => Promise.resolve({} as never);
const no = () => Promise.reject(new Refusal());

// `before` is both the link at the start and what the server reports when asked again. In the
// third row the refusal is no news: the group is linked, as was wanted, so nobody is told.
test.each([
  { when: "the server agrees", before: true, wanted: false, answer: yes, after: false, isTold: false },
  { when: "the server refuses", before: true, wanted: false, answer: no, after: true, isTold: true },
  {
    when: "a linked group was to be linked",
    before: true,
    wanted: true,
    answer: no,
    after: true,
    isTold: false,
  },
  {
    when: "the server can't be asked again",
    before: false,
    wanted: true,
    answer: no,
    after: false,
    isTold: true,
  },
])("a link when $when", async ({ before, wanted, answer, after, isTold, when }) => {
  const service = GroupLinkService.Instance;
  vi.spyOn(service, "create").mockImplementation(answer);
  vi.spyOn(service, "delete").mockImplementation(answer);
  const groupsOf = vi.spyOn(service, "groupsOf").mockResolvedValue(before ? ["members"] : []);
  // The row is recognised by its title, so a new wording there must keep "asked again" or the
  // second question succeeds.
  if (when.includes("asked again")) groupsOf.mockRejectedValue(new Error("offline"));
  const onRefused = vi.fn();
  const links = new GroupLinks(before ? [link] : [], onRefused);

  // Not awaited yet, as the next line looks at the state between the press and the answer.
  const changing = links.change(link, wanted);
  expect(links.stateOf(link)).toEqual({ isLinked: wanted, isChanging: true });
  await changing;
  expect(links.stateOf(link)).toEqual({ isLinked: after, isChanging: false });
  expect(onRefused).toHaveBeenCalledTimes(isTold ? 1 : 0);
});

test("a link that is made and taken back at once is gone, however late the first answer comes", async () => {
  const service = GroupLinkService.Instance;
  const stored = new Set<string>();
  // Stores the link only after 20 ms. A removal sent without waiting would find the set empty, and
  // the late addition would then leave one link behind instead of none.
  vi.spyOn(service, "create").mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 20));
    stored.add(link.groupId);
    return yes as never;
  });
  vi.spyOn(service, "delete").mockImplementation(
    async () => (stored.delete(link.groupId) ? yes : no) as never,
  );
  const links = new GroupLinks([], vi.fn());
  await Promise.all([links.change(link, true), links.change(link, false)]);
  expect(stored.size).toBe(0);
  expect(links.stateOf(link)).toEqual({ isLinked: false, isChanging: false });
});

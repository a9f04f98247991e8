import { expect, test, vi } from "vitest";
import { GroupLinkService } from "./GroupLinkService";
import { GroupLinks } from "./GroupLinks";

const link = { entity: "channel", entityId: "kitchen", groupId: "members" } as const;
const yes = { data: { changed: true } };
const no = { data: { changed: false } };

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
  vi.spyOn(service, "create").mockResolvedValue(answer as never);
  vi.spyOn(service, "delete").mockResolvedValue(answer as never);
  const exists = vi.spyOn(service, "exists").mockResolvedValue(before);
  if (when.includes("asked again")) exists.mockRejectedValue(new Error("offline"));
  const onRefused = vi.fn();
  const links = new GroupLinks(before ? [link] : [], onRefused);

  const changing = links.change(link, wanted);
  expect(links.stateOf(link)).toEqual({ isLinked: wanted, isChanging: true });
  await changing;
  expect(links.stateOf(link)).toEqual({ isLinked: after, isChanging: false });
  expect(onRefused).toHaveBeenCalledTimes(isTold ? 1 : 0);
});

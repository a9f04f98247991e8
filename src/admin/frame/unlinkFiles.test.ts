import { expect, test, vi } from "vitest";
import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { AppContext } from "../../core/server/AppContext";
import { unlinkFiles } from "./unlinkFiles";

test("a save takes off the files that left its documents and didn't come back, once there is a line", async () => {
  vi.useFakeTimers();
  const { Instance } = AttachmentRelationService;
  let links = ["old", "back", "kept", "fromItsTab"];
  const orgs: string[] = [];
  let isReachable = false;
  const answer = async <Data>(data: Data) => {
    if (!isReachable) throw new TypeError("Failed to fetch");
    return { data } as never;
  };
  vi.spyOn(Instance, "attachmentsByEntity").mockImplementation(() =>
    answer({
      findAttachmentsBy: links.map((attachmentId) => ({ id: `${attachmentId}-link`, attachmentId })),
    }),
  );
  vi.spyOn(Instance, "deleteAttachment").mockImplementation(function (this: AttachmentRelationService, id) {
    orgs.push(this.org);
    links = links.filter((file) => `${file}-link` !== id);
    return answer({});
  });
  const layout = (...files: string[]) => ({
    id: "page",
    document: JSON.stringify({
      days: files.map((attachment) => ({ image: { attachment, relation: `${attachment}-link` } })),
    }),
  });
  const before = { ...layout("old", "back", "kept"), config: '{"image":{"attachment":"fromItsTab"}}' };

  await unlinkFiles(before, layout("kept"), "o1");
  await unlinkFiles(layout("kept"), layout("kept", "back"), "o1");
  expect(links).toEqual(["old", "back", "kept", "fromItsTab"]);
  AppContext.orgId = "o2";
  isReachable = true;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(links).toEqual(["back", "kept", "fromItsTab"]);
  expect(orgs).toEqual(["o1"]);
  vi.useRealTimers();
});

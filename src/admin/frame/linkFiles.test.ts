import { expect, test, vi } from "vitest";
import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { AppContext } from "../../core/server/AppContext";
import { linkFiles } from "./linkFiles";

test("a save attaches the files that came into its documents, and takes off those that left them, once there is a line", async () => {
  vi.useFakeTimers();
  const { Instance } = AttachmentRelationService;
  let links = ["old", "kept", "fromItsTab"];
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
  vi.spyOn(Instance, "addReleation").mockImplementation(async function (
    this: AttachmentRelationService,
    file,
  ) {
    orgs.push(this.org);
    links = [...links, file];
    return `${file}-link`;
  });
  vi.spyOn(Instance, "deleteAttachment").mockImplementation((id) => {
    links = links.filter((file) => `${file}-link` !== id);
    return answer({});
  });
  const layout = (...files: string[]) => ({
    id: "page",
    document: JSON.stringify({ days: files.map((attachment) => ({ image: { attachment } })) }),
  });

  await linkFiles(layout("old", "kept"), layout("kept", "new", "passing"), "layout", "o1");
  await linkFiles(layout("kept", "new", "passing"), layout("kept", "new"), "layout", "o1");
  expect(links).toEqual(["old", "kept", "fromItsTab"]);
  AppContext.orgId = "o2";
  isReachable = true;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(links).toEqual(["kept", "fromItsTab", "new"]);
  expect(orgs).toEqual(["o1"]);
  vi.useRealTimers();
});

import { expect, test, vi } from "vitest";
import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { linkFiles } from "./linkFiles";

test("a save attaches the files that came into its documents, and takes off those that left them", async () => {
  const { Instance } = AttachmentRelationService;
  const add = vi.spyOn(Instance, "addReleation").mockResolvedValue("link");
  const remove = vi.spyOn(Instance, "deleteAttachment").mockResolvedValue({} as never);
  const links = ["old", "kept", "fromItsTab"].map((attachmentId) => ({
    id: `${attachmentId}-link`,
    attachmentId,
  }));
  vi.spyOn(Instance, "attachmentsByEntity").mockResolvedValue({
    data: { findAttachmentsBy: links },
  } as never);
  const layout = (...files: string[]) => ({
    id: "page",
    document: JSON.stringify({ days: files.map((attachment) => ({ image: { attachment } })) }),
  });

  await linkFiles(layout("old", "kept"), layout("kept", "new"), "layout");
  expect(add.mock.calls).toEqual([["new", "page", "layout"]]);
  expect(remove.mock.calls).toEqual([["old-link"]]);
});

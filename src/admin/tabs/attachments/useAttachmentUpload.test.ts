import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { FileUploadRegistry } from "../../../core/files/FileUploadRegistry";
import { useAttachmentUpload } from "./useAttachmentUpload";

test("a file is attached to the entity that it was given to, also when the tab has been left", () => {
  const add = vi.spyOn(AttachmentRelationService.Instance, "addReleation").mockResolvedValue({} as never);
  const { rerender, unmount } = renderHook(({ id }) => useAttachmentUpload(id, "wiki", () => {}), {
    initialProps: { id: "first" },
  });
  const [upload] = FileUploadRegistry.uploadList;
  upload!.start?.("file", new File([], "plan.pdf"));
  rerender({ id: "second" });
  unmount();
  upload!.notify?.("file");
  expect(add).toHaveBeenCalledExactlyOnceWith("file", "first", "wiki");
});

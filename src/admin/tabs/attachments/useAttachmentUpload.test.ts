import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { FileUploadRegistry } from "../../../core/files/FileUploadRegistry";
import { AppContext } from "../../../core/server/AppContext";
import { useAttachmentUpload } from "./useAttachmentUpload";

test("a file is attached to the entity that it was given to, also when its tab and its org have been left", () => {
  AppContext.orgId = "o1";
  const add = vi.spyOn(AttachmentRelationService.Instance, "addReleation").mockResolvedValue({} as never);
  const { rerender, unmount } = renderHook(({ id }) => useAttachmentUpload(id, "wiki", () => {}), {
    initialProps: { id: "first" },
  });
  const [upload] = FileUploadRegistry.uploadList;
  upload!.start?.("file", new File([], "plan.pdf"));
  rerender({ id: "second" });
  unmount();
  AppContext.orgId = "o2";
  upload!.notify?.("file");
  expect(add).toHaveBeenCalledExactlyOnceWith("file", "first", "wiki");
  expect(add.mock.contexts).toMatchObject([{ org: "o1" }]);
});

/*
 * Renders a picture's message twice, first from the outbox and then by its attachment id alone,
 * and checks that the image element and its address survive the change.
 */
import { expect, test, vi } from "vitest";
import { storeFile } from "../../core/files/storeFile";
import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import PacketFile from "./PacketFile";

vi.mock("../../core/files/storeFile");

test("a photo stays the same one once it is sent, before the server has told anything of it", async () => {
  fakeSession();
  // The promise never settles, so the address after the switch can't come from an answer about the
  // attachment.
  fakePlatform({ attachment: () => new Promise(() => {}) });
  vi.stubGlobal(
    "URL",
    class extends URL {
      static override createObjectURL = () => "blob:lake";
    },
  );
  const attachmentId = Promise.resolve("a1");
  vi.mocked(storeFile).mockReturnValue({ attachmentId, retry() {}, discard() {} });
  const files = OutboxFiles.Instance;
  const { id } = files.add(new File(["lake"], "lake.jpg", { type: "image/jpeg" }));
  // The id comes through a promise, so the outbox entry has it only some time after the file was
  // added.
  await vi.waitFor(() => expect(files.find(id)?.attachmentId).toBe("a1"));
  const sending = { files: [files.find(id)] };
  const { container, rerender } = renderWithTexts(<PacketFile packet={{ sending } as never} />);
  const photo = container.querySelector("img");
  expect(photo?.src).toBe("blob:lake");
  files.drop(id);
  rerender(<PacketFile packet={{ attachmentId: "a1" } as never} />);
  // Compares the element itself: an image that was mounted anew would fail here even with an equal
  // address.
  expect(container.querySelector("img")).toBe(photo);
  expect(photo?.src).toBe("blob:lake");
});

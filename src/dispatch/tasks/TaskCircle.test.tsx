import { act, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { storeFile } from "../../core/files/storeFile";
import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { Dispatch } from "../record/Dispatch";
import { DispatchBatchSaver } from "../service/DispatchBatchSaver";
import { fakeDispatchPage } from "../service/fakeDispatchPage";
import { useDispatches } from "../service/useDispatches";
import TaskCircle from "./TaskCircle";

vi.mock("../../core/files/storeFile");
afterEach(() => signedOut.send());

const stored = { id: "a1", contentType: "image/jpeg", fileName: "me.jpg", url: "https://files.test/me.jpg" };

/** As the day has it, which opens by itself when its member comes back from a task. */
function Circle() {
  const { data = [] } = useDispatches({ query: "current user from 2024-03-12 to 2024-03-12" });
  return <TaskCircle dispatch={data[0]} status="complete" onClick={() => {}} />;
}

test("a task that was done with a photo shows it from the device, and later from the platform", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  fakeSession();
  Object.assign(URL, { createObjectURL: () => "blob:me", revokeObjectURL: () => {} });
  let store = (_id: string) => {};
  const attachmentId = new Promise<string>((resolve) => {
    store = resolve;
  });
  vi.mocked(storeFile).mockReturnValue({ attachmentId, retry() {}, discard() {} });
  let page = fakeDispatchPage();
  const platform = fakePlatform({
    dispatchData: () => ({ dispatches: page }),
    attachment: ({ variables }) => ({ attachment: variables.id === stored.id ? stored : null }),
    createUserDispatch({ variables }) {
      page = fakeDispatchPage("d1");
      Object.assign(page.entries![0]!, variables, { attachments: [stored] });
      return { createUserDispatch: { id: "d1", result: true, error: null } };
    },
  });
  const file = OutboxFiles.Instance.add(new File(["me"], "me.jpg", { type: "image/jpeg" }));
  const attachments = [{ id: file.id }] as Dispatch["attachments"];
  const entry = Object.assign(new Dispatch(), { when: "2024-03-12", security: "org", attachments });
  DispatchBatchSaver.saveDispatch(entry, ["me"], undefined, [file]);
  const { unmount } = renderWithTexts(<Circle />);
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const seen = () => document.querySelector("img")?.getAttribute("src");
  await pass(2000);
  expect(seen()).toBe("blob:me");
  store(stored.id);
  await pass(20_000);
  expect(seen()).toBe("blob:me");
  await pass(600_000);
  unmount();
  renderWithTexts(<Circle />);
  await pass(2000);
  expect(seen()).toContain(stored.url);
  // No platform knows a file by the id that it has on the device.
  expect(platform.named("attachment").map(({ variables }) => variables.id)).toEqual([stored.id]);
});

test("whoever comes back to a task by ear hears at once that it is done", () => {
  renderWithTexts(<TaskCircle status="complete" />);
  screen.getByRole("img", { name: "Done" });
});

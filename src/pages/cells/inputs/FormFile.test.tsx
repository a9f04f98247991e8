import { act, configure, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { storeFile } from "../../../core/files/storeFile";
import { OutboxFiles } from "../../../core/outbox/OutboxFiles";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { Refusal } from "../../../core/server/Refusal";
import { signedOut } from "../../../core/server/sessionEvents";
import { DeviceTable } from "../../../core/support/storage/DeviceTable";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import LayoutDocumentView from "../../host/LayoutDocumentView";
import { readLayout } from "../../layouts/readLayout";

vi.mock("../../../core/files/storeFile");
// The cells load on first use, which takes a while on a busy machine.
configure({ asyncUtilTimeout: 20_000 });

let arrive: (attachmentId: string) => void;
let refuse: (reason: Refusal) => void;
let platform: ReturnType<typeof fakePlatform>;

beforeEach(() => {
  vi.mocked(storeFile).mockImplementation(() => ({
    attachmentId: new Promise((resolve, reject) => {
      arrive = resolve;
      refuse = reject;
    }),
    retry() {},
    discard() {},
  }));
  fakeSession();
  const saved = { id: "d1", result: true, error: null };
  platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: { createUserDispatch: saved },
    updateUserDispatch: { updateUserDispatch: saved },
    dispatch: { dispatches: fakeDispatchPage("d1") },
    attachment: ({ variables: { id } }) => ({
      attachment: { id, fileName: "stored.png", url: "/stored.png" },
    }),
  });
});
afterEach(() => signedOut.send());

const photo = { tile: "attachment", title: "Photo", form: { property: "photo" } };
const meal = { tile: "field", title: "Meal", form: { property: "meal" } };
const end = { tile: "compute", save: { tracker: "t1" } };
const step = (...cols: object[]) => ({ rows: [{ cols }] });

const open = (document: object) =>
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="form" layout={readLayout(document)} />
    </MemoryRouter>,
  );
const give = async () => {
  await screen.findByRole("button", { name: /Photo/ });
  const input = document.querySelector("input[type=file]")!;
  fireEvent.change(input, { target: { files: [new File(["lunch"], "lunch.png", { type: "image/png" })] } });
};
const pick = async () => {
  await give();
  await screen.findByText("lunch.png");
};
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const sent = (operation: string) =>
  platform
    .named(operation)
    .map(({ variables }) => [variables.attachments, JSON.parse(variables.data).photo?.attachment]);

test("a photo that is still uploading stays in a form that was left", async () => {
  const { unmount } = open(step(photo, end));
  await pick();
  unmount();
  open(step(photo, end));
  await screen.findByText("lunch.png");
  await act(async () => arrive("a1"));
  await screen.findByText("stored.png");
  press("Save");
  await vi.waitFor(() => expect(sent("createUserDispatch")).toEqual([[["a1"], "a1"]]));
});

test("a form has its photo from the moment on in which the device has it, too", async () => {
  const writing = vi.spyOn(DeviceTable.prototype, "settled", "get").mockReturnValue(new Promise(() => {}));
  const { unmount } = open(step(photo, end));
  await give();
  await vi.waitFor(() => expect(document.querySelector("[aria-busy]")).toBeTruthy());
  press("Save");
  unmount();
  OutboxFiles.Instance.clear();
  writing.mockRestore();
  open(step(photo, end));
  await pick();
  expect(sent("createUserDispatch")).toEqual([]);
});

test("a form is saved while its photo waits for the network, and goes out with it", async () => {
  open({ pages: [step(photo, meal), step(end)] });
  await pick();
  press("Next");
  await act(async () => {});
  expect(sent("createUserDispatch")).toEqual([]);
  await act(async () => arrive("a1"));
  await vi.waitFor(() => expect(sent("createUserDispatch")).toEqual([[["a1"], "a1"]]));
  press("Prev");
  await screen.findByText("stored.png");
  fireEvent.change(screen.getByLabelText("Meal"), { target: { value: "Soup" } });
  press("Next");
  await vi.waitFor(() => expect(platform.named("updateUserDispatch")).toHaveLength(1));
  expect(JSON.stringify(platform.named("updateUserDispatch")[0]!.variables)).toContain("a1");
});

test("a saved form finds its photo after a reload, and is corrected", async () => {
  const pages = { pages: [step(photo, meal), step(end)] };
  const { unmount } = open(pages);
  await pick();
  press("Next");
  await act(async () => arrive("a1"));
  await vi.waitFor(() => expect(sent("createUserDispatch")).toEqual([[["a1"], "a1"]]));
  press("Prev");
  fireEvent.change(screen.getByLabelText("Meal"), { target: { value: "Soup" } });
  unmount();
  OutboxFiles.Instance.clear();
  open(pages);
  await screen.findByText("stored.png");
  press("Next");
  await vi.waitFor(() => expect(platform.named("updateUserDispatch")).toHaveLength(1));
  expect(JSON.stringify(platform.named("updateUserDispatch")[0]!.variables)).toContain("a1");
});

test("a photo that doesn't arrive can be taken off", async () => {
  open(step(photo, end));
  await pick();
  press("Delete");
  press("Save");
  await vi.waitFor(() => expect(sent("createUserDispatch")).toEqual([[[], undefined]]));
});

test("a form with a photo that the server doesn't take is saved once that is taken off", async () => {
  open(step(photo, end));
  await pick();
  await act(async () => refuse(new Refusal("Too big")));
  await screen.findByText(/Too big/);
  press("Save");
  expect(document.activeElement?.textContent).toContain("Too big");
  expect(sent("createUserDispatch")).toEqual([]);
  press("Delete");
  press("Save");
  await vi.waitFor(() => expect(sent("createUserDispatch")).toEqual([[[], undefined]]));
});

test("a wizard that keeps no draft waits for a photo over the way back", async () => {
  fakePlatform({ requestUploadGrant: () => new Promise(() => {}) });
  const layout = readLayout({ pages: [step(meal), step(photo), step({ tile: "text", text: "Thanks" })] });
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView layout={layout} />
    </MemoryRouter>,
  );
  await screen.findByLabelText("Meal");
  press("Next");
  await pick();
  press("Prev");
  press("Next");
  expect(screen.getByText("lunch.png")).toBeTruthy();
});

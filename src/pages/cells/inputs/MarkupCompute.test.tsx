import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { Platform } from "../../../core/support/platform/Platform";
import { spokenLanguage } from "../../../core/support/platform/spokenLanguage";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { followBackKey } from "../../../ui/dialogs/backKey";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import LayoutDocumentView from "../../host/LayoutDocumentView";
import { readLayout } from "../../layouts/readLayout";
import type { CellProps } from "../CellProps";
import { computeValues } from "./computeValues";
import MarkupCompute from "./MarkupCompute";

test("a form on a page of its own says whether it was saved", async () => {
  const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
  const cell = { tile: "compute", save: { tracker: "goals" }, options: { visual: true } };
  renderWithTexts(
    <MarkupCompute {...({ cell, layout: {}, updateShared: vi.fn() } as unknown as CellProps)} />,
  );
  await vi.waitFor(() => expect(saved).toHaveBeenCalled());
  const tell = saved.mock.calls[0]![2]!;
  act(() => tell(DispatchSaveResult.Error));
  expect(screen.getByRole("status").textContent).toContain("Not sent");
  act(() => tell(DispatchSaveResult.Complete));
  expect(screen.getByRole("status").textContent).toContain("Logged");
});

test("answers that were changed after the form was saved wait in it, and change the same entry", async () => {
  fakeSession();
  const saved = { id: "d1", result: true, error: null };
  const platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: { createUserDispatch: saved },
    updateUserDispatch: { updateUserDispatch: saved },
    dispatch: { dispatches: fakeDispatchPage("d1") },
  });
  const wish = { tile: "field", title: "Wish", form: { property: "wish" } };
  const pages = [wish, { tile: "compute", save: { tracker: "t1" } }].map((cell) => ({
    rows: [{ cols: [cell] }],
  }));
  const open = () =>
    renderWithTexts(
      <MemoryRouter>
        <LayoutDocumentView id="form" layout={readLayout({ pages })} />
      </MemoryRouter>,
    );
  const answer = async (text: string) =>
    fireEvent.change(await screen.findByLabelText("Wish"), { target: { value: text } });
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

  const { unmount } = open();
  await answer("Sleep");
  press("Next");
  await vi.waitFor(() => expect(platform.named("createUserDispatch")).toHaveLength(1));
  press("Prev");
  await answer("Sleep more");
  unmount();
  open();
  expect(await screen.findByDisplayValue("Sleep more")).toBeTruthy();
  press("Next");
  await vi.waitFor(() => expect(platform.named("updateUserDispatch")).toHaveLength(1));
  expect(platform.named("createUserDispatch")).toHaveLength(1);
});

test("what a step works out follows earlier answers, also in one that was left half typed", async () => {
  fakeSession();
  const platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Water" }] },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
  });
  const cups = { tile: "field", title: "Cups", form: { property: "cups" } };
  const since = { tile: "date", title: "Since", form: { property: "since" } };
  const drunk = { tile: "compute", expressions: [{ text: "cups * 200", key: "drunk" }] };
  const end = { tile: "compute", save: { tracker: "t1" } };
  const pages = [[cups], [since, drunk], [end]].map((cols) => ({ rows: [{ cols }] }));
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="form" layout={readLayout({ pages })} />
    </MemoryRouter>,
  );
  const enter = async (label: string, text: string) => {
    const field = await screen.findByRole("textbox", { name: label });
    fireEvent.change(field, { target: { value: text } });
    fireEvent.blur(field);
  };
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  await enter("Cups", "1");
  press("Next");
  await enter("Since", "31.02.2026");
  press("Prev");
  await enter("Cups", "5");
  press("Next");
  await enter("Since", "28.02.2024");
  press("Next");
  await vi.waitFor(() => expect(platform.named("createUserDispatch")).toHaveLength(1));
  expect(JSON.parse(platform.named("createUserDispatch")[0]!.variables.data).drunk).toBe(1000);
});

test("a form whose fields stand beside its end saves what was entered, once it is told to", async () => {
  const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReset().mockReturnValue(["item"]);
  const wish = { tile: "field", title: "Wish", form: { property: "wish" } };
  const end = { tile: "compute", save: { tracker: "t1" }, options: { visual: "save" } };
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="one step" layout={readLayout({ rows: [{ cols: [wish] }, { cols: [end] }] })} />
    </MemoryRouter>,
  );
  fireEvent.change(await screen.findByLabelText("Wish"), { target: { value: "Sleep" } });
  expect(saved).not.toHaveBeenCalled();
  expect(screen.queryByRole("status")).toBeNull();
  fireEvent.click(screen.getByRole("button", { name: "Save" }));
  expect(JSON.parse((saved.mock.calls[0]![0] as { data: string }).data)).toMatchObject({ wish: "Sleep" });
  act(() => saved.mock.calls[0]![2]!(DispatchSaveResult.Complete));
  expect(screen.getByRole("status").textContent).toContain("Logged");
  fireEvent.change(screen.getByLabelText("Wish"), { target: { value: "Sleep more" } });
  expect(screen.queryByRole("status")).toBeNull();
});

test("the back key leaves a form once it is sent, and asks again for what is changed then", async () => {
  vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
  vi.spyOn(Platform, "isMobile", "get").mockReturnValue(true);
  followBackKey();
  const close = vi.fn();
  const wish = { tile: "field", title: "Wish", form: { property: "wish" } };
  const end = { tile: "compute", save: { tracker: "t1" } };
  const layout = readLayout({ rows: [{ cols: [wish] }, { cols: [end] }] });
  renderWithTexts(
    <MemoryRouter>
      <ResponsiveDialog open confirm close={close}>
        <LayoutDocumentView id="sent" layout={layout} callback={close} />
      </ResponsiveDialog>
    </MemoryRouter>,
  );
  const enter = async (value: string) =>
    fireEvent.input(await screen.findByLabelText("Wish"), { target: { value } });
  const pressBackKey = () => act(async () => void document.dispatchEvent(new Event("backbutton")));
  const isAsked = () => screen.queryByText("Keep editing") !== null;

  await enter("Sleep");
  await pressBackKey();
  expect(isAsked()).toBe(true);
  await pressBackKey();
  fireEvent.click(screen.getByRole("button", { name: "Save" }));
  await pressBackKey();
  expect(isAsked()).toBe(false);
  expect(close).toHaveBeenCalledOnce();
  await enter("Sleep more");
  await pressBackKey();
  expect(isAsked()).toBe(true);
  expect(close).toHaveBeenCalledOnce();
});

test("a page reckons with what a number means to the person who types it", async () => {
  spokenLanguage.code = "de";
  const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
  const field = (property: string) => ({ tile: "field", title: property, form: { property } });
  const expressions = [{ text: "steps * 2", key: "both" }];
  const pages = [
    { rows: [{ cols: [field("steps"), field("rooms")] }] },
    { rows: [{ cols: [{ tile: "compute", expressions, save: { tracker: "t1" } }] }] },
  ];
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="walk" layout={readLayout({ pages })} />
    </MemoryRouter>,
  );
  const steps = await screen.findByLabelText("steps");
  fireEvent.change(steps, { target: { value: "1.200" } });
  fireEvent.change(screen.getByLabelText("rooms"), { target: { value: "3,4" } });
  expect(steps).toHaveProperty("value", "1.200");
  fireEvent.click(screen.getByRole("button", { name: "Next" }));
  await vi.waitFor(() => expect(saved).toHaveBeenCalled());
  const { data } = saved.mock.calls[0]![0] as { data: string };
  expect(JSON.parse(data)).toMatchObject({ steps: "1200", rooms: "3,4", both: 2400 });
  spokenLanguage.code = "en";
});

test("what can't be divided is 0, as every expression that fails", () => {
  const expressions = [
    { text: "weight / height", key: "ratio" },
    { text: "height / height", key: "none" },
  ];
  const { written } = computeValues({ expressions }, { weight: "80", height: "0" });
  expect(written).toEqual({ ratio: 0, none: 0 });
});

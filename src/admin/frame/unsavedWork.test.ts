import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { leaveQuestion, unsavedWork, useUnsavedWork } from "./unsavedWork";

const workOn = (name: string) => ({ name, save: async () => true, discard: () => {} });

test("the question is about a dialog while it is open, then about the page below it again", async () => {
  const page = renderHook(() => useUnsavedWork(workOn("page")));
  const dialog = renderHook(() => useUnsavedWork(workOn("dialog")));
  for (const [name, close] of [
    ["dialog", dialog.unmount],
    ["page", page.unmount],
  ] as const) {
    const isLeaving = unsavedWork.mayLeave();
    expect(leaveQuestion.state?.work.name).toBe(name);
    leaveQuestion.state?.answer(false);
    expect(await isLeaving).toBe(false);
    close();
  }
  expect(await unsavedWork.mayLeave()).toBe(true);
});

test.each([true, false])("who leaves during a save waits for it; stored: %s", async (isStored) => {
  let end = (_isStored: boolean) => {};
  const save = () =>
    new Promise<boolean>((resolve) => {
      end = resolve;
    });
  const page = renderHook(() => useUnsavedWork({ ...workOn("page"), isSaving: true, save }));
  const isLeaving = unsavedWork.mayLeave();
  expect(leaveQuestion.state).toBeUndefined();
  end(isStored);
  if (!isStored) await expect.poll(() => leaveQuestion.state).toBeDefined();
  leaveQuestion.state?.answer(false);
  expect(await isLeaving).toBe(isStored);
  page.unmount();
});

import { act, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import TaskResponseView from "./TaskResponseView";

test("an answer can be taken back while it waits for the line, as one that is stored without a payload", async () => {
  vi.useFakeTimers();
  fakeSession();
  fakePlatform({ addAction: () => new Promise(() => {}) });
  const stored = [{ event: "confirm", userId: "me", payload: "" }];
  for (const actions of [[], stored]) {
    const dispatch = Object.assign(new Dispatch(), {
      id: `d${actions.length}`,
      taskState: "confirm",
      actions,
    });
    const { unmount } = renderWithTexts(
      <MemoryRouter>
        <TaskResponseView dispatch={dispatch} />
      </MemoryRouter>,
    );
    if (actions.length === 0) fireEvent.click(screen.getByRole("button", { name: "Confirm" }));
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(screen.getByRole("button", { name: /^You/ })).toHaveProperty("disabled", false);
    unmount();
  }
  signedOut.send();
});

test("whoever takes an answer back by keyboard goes on to the next one", async () => {
  vi.useRealTimers();
  fakeSession();
  fakePlatform({ removeAction: () => new Promise(() => {}) });
  const actions = [{ event: "confirm", userId: "me", payload: "" }];
  const dispatch = Object.assign(new Dispatch(), { id: "d2", taskState: "confirm", actions });
  const { container } = renderWithTexts(
    <MemoryRouter>
      <TaskResponseView dispatch={dispatch} />
    </MemoryRouter>,
  );
  screen.getByRole("button", { name: /^You/ }).focus();
  await userEvent.keyboard("{Enter}");
  screen.getByRole("button", { name: "Yes" }).focus();
  await userEvent.keyboard("{Enter}");
  expect(document.activeElement).toBe(container.querySelector(".task-response"));
  signedOut.send();
});

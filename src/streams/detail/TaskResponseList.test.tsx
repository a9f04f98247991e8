import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import TaskResponseList from "./TaskResponseList";

test("who stands on a name stays there while somebody else answers", async () => {
  fakeSession();
  const platform = fakePlatform({ dispatchStates: { dispatches: { entries: [{ id: "r1" }] } } });
  const answered = (...names: string[]) =>
    Dispatch.fromTransport<Dispatch>({
      id: "d1",
      taskState: "response",
      actions: names.map((userName, at) => ({
        event: "response",
        userId: userName,
        userName,
        payload: `r${at + 1}`,
      })),
    });
  const { rerender } = renderWithTexts(<TaskResponseList dispatch={answered("Mia")} />);
  const name = await screen.findByRole("button", { name: /^Mia/ });
  name.focus();
  platform.answers.dispatchStates = () => new Promise(() => {});
  rerender(<TaskResponseList dispatch={answered("Mia", "Tom")} />);
  expect(document.activeElement).toBe(name);
});

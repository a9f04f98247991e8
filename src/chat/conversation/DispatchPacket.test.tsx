import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { Packet } from "../transport/Packet";
import DispatchPacket from "./DispatchPacket";

test("news of what the platform couldn't find yet stay for who comes back, until it is known to be gone", async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  fakeSession();
  const none = { dispatches: fakeDispatchPage() };
  const platform = fakePlatform({ dispatchData: none });
  const news = { id: "p1", time: Date.now(), payload: '{"uid":"d1"}', body: "Ann wrote" } as Packet;
  const cleanUp = vi.fn();
  const show = () =>
    renderWithTexts(
      <MemoryRouter>
        <DispatchPacket packet={news} panel={{ cleanUp } as never} />
      </MemoryRouter>,
    );
  const first = show();
  await vi.advanceTimersByTimeAsync(1000);
  first.unmount();
  await vi.advanceTimersByTimeAsync(120_000);

  platform.answers.dispatchData = () => new Promise((answer) => setTimeout(answer, 2000, none));
  show();
  await vi.advanceTimersByTimeAsync(1000);
  expect(screen.getByText("Ann wrote")).toBeTruthy();
  expect(cleanUp).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(cleanUp).toHaveBeenCalledExactlyOnceWith(news), 10_000);
});

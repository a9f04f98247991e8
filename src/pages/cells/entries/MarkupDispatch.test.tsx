import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import MarkupDispatch from "./MarkupDispatch";

beforeEach(() => {
  fakeSession();
});

test("lists the entries of the day that the page has gone on to", async () => {
  const { requests } = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  const onDay = (day: string) => (
    <MemoryRouter>
      <MarkupDispatch
        cell={{ query: "given user [$context] from $date" }}
        layout={{}}
        context="ann"
        date={new Date(`${day}T12:00`)}
        updateShared={() => {}}
      />
    </MemoryRouter>
  );
  const { rerender } = renderWithTexts(onDay("2024-03-06"));
  rerender(onDay("2024-03-07"));
  await vi.waitFor(() => expect(requests.at(-1)?.variables.query).toBe("given user [ann] from 2024-03-07"));
});

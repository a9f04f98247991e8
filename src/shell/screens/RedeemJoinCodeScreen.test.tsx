import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import RedeemJoinCodeScreen from "./RedeemJoinCodeScreen";

test("a group that the platform names seconds after somebody joined it opens by itself", async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  fakeSession();
  const session = SessionService.Instance;
  vi.spyOn(session, "reloadOrgs").mockResolvedValue();
  vi.spyOn(session, "getOrgList").mockReturnValue([{ id: "o1", name: "Club" }]);
  const untold = { name: null, terms: null, createdAt: null, updatedAt: null };
  const invite = { ...untold, id: "i1", code: "ROW1", description: "Row with us", orgId: "o1" };
  const platform = fakePlatform({
    checkJoinCode: { checkJoinCode: invite },
    subscribeJoinCode: { subscribeJoinCode: { result: true, error: null } },
    userSessionQuery: { org: [{ id: "o1", name: "Club" }], groupsByUserId: [] },
  });
  renderWithTexts(
    <MemoryRouter>
      <RedeemJoinCodeScreen />
    </MemoryRouter>,
  );
  const user = userEvent.setup({ advanceTimers: vi.advanceTimersByTime });
  await user.type(screen.getByRole("textbox", { name: "Enter code" }), "ROW1{Enter}");
  await user.click(await screen.findByRole("button", { name: "Join" }));
  await user.click(await screen.findByRole("button", { name: "Finish" }));
  const groupsByUserId = [{ id: "g1", handle: "rowers", name: "Rowers" }];
  platform.answers.userSessionQuery = { org: [{ id: "o1", name: "Club" }], groupsByUserId };
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(AppContext.groups).toEqual(["rowers"]);
});

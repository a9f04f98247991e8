import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import CollageScreen from "./CollageScreen";

test("a coach who is in no program sees the photos of those that the switcher finds", async () => {
  fakeSession();
  const program = { id: "x", userName: "Mia", startDate: "2024-03-01", duration: 14 };
  const platform = fakePlatform({
    programs: { programs: [] },
    programQuery: { programQuery: { entries: [program] } },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const programs = {
    kind: "query-program",
    name: "{userName}",
    list: "all",
    query: "given program[$program]",
  };
  const session = SessionService.Instance;
  vi.spyOn(session, "getPrograms").mockReturnValue([]);
  vi.spyOn(session, "getNavigationOptions").mockReturnValue({ switcher: [programs] });
  renderWithTexts(<CollageScreen opts="photos" />);
  expect(await screen.findByRole("button", { name: "Week 2" })).toBeTruthy();
  expect(platform.named("dispatchData").at(-1)?.variables.query).toBe("given program[x]");
});

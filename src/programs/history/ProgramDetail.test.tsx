import { act } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProgramService } from "../services/ProgramService";
import ProgramHistory from "./ProgramHistory";

test("a program's activity that stays open overnight lists what is written on the new day", async () => {
  vi.useFakeTimers({ now: new Date(2027, 1, 10, 21), toFake: ["Date"] });
  fakeSession();
  const program = { id: "p", baseName: "Spring", startDate: "2027-02-08", duration: 28 };
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({ data: { programs: [program] } } as never);
  const platform = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  renderWithTexts(
    <MemoryRouter initialEntries={["/o1/programs?program=p&tab=posts"]}>
      <ProgramHistory />
    </MemoryRouter>,
  );
  const asked = () => platform.named("dispatchData").at(-1)?.variables.query;
  await vi.waitFor(() => expect(asked()).toContain("to +2 days"));
  vi.setSystemTime(new Date(2027, 1, 11, 8));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  await vi.waitFor(() => expect(asked()).toContain("to +3 days"));
});

import { expect, test, vi } from "vitest";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProgramTaskList } from "./TaskLines";

test.each([
  ["far fa-star", "star"],
  ["", "smile"],
])("a task whose icon is %j shows a %s", (taskIcon, shown) => {
  const trackers = [{ id: "t1", icon: "far fa-smile" }];
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue(trackers as never);
  const day = { single: [{ variant: "mood", title: "Mood", taskIcon }] };
  const scope = { variants: [{ handle: "mood", tracker: "t1" }], date: "2026-12-29" };
  const { container } = renderWithTexts(
    <ProgramTaskList day={day} scope={scope} onDispatch={vi.fn()} onTask={vi.fn()} />,
  );
  expect(container.querySelector(`.fa-${shown}`)).toBeTruthy();
});

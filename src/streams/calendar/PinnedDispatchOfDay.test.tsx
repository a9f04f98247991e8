import { expect, test, vi } from "vitest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import PinnedDispatchOfDay from "./PinnedDispatchOfDay";

const goal = Object.assign(new Dispatch(), { id: "d1", when: "2024-03-08", icon: "far fa-bullseye" });
vi.mock("../../dispatch/service/useDispatches", () => ({ useDispatches: () => ({ data: [goal] }) }));

test("the pinned entry of a day without a photo shows its tracker's icon", () => {
  const { container } = renderWithTexts(
    <PinnedDispatchOfDay config={{ query: "all trackers" }} date="2024-03-08" />,
  );
  expect(container.querySelector(".fa-bullseye")).toBeTruthy();
});

import { expect, test, vi } from "vitest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import PinnedDispatchOfDay from "./PinnedDispatchOfDay";

const goal = (id: string, photo?: string) => {
  const attachments = photo && [{ id: photo, contentType: "image/png" }];
  return Object.assign(new Dispatch(), { id, when: "2024-03-08", icon: "far fa-bullseye", attachments });
};
let goals = [goal("d1")];
vi.mock("../../dispatch/service/useDispatches", () => ({ useDispatches: () => ({ data: goals }) }));
vi.mock("../../ui/files/AttachmentTile", () => ({ default: ({ id }: { id: string }) => id }));

test("the pinned entry of a day shows its own photo, or its tracker's icon", () => {
  const view = () => <PinnedDispatchOfDay config={{ query: "all trackers" }} date="2024-03-08" />;
  const { container, rerender } = renderWithTexts(view());
  expect(container.querySelector(".fa-bullseye")).toBeTruthy();
  for (const photo of ["last week's", "this week's"]) {
    goals = [goal(photo, photo)];
    rerender(view());
    expect(container.textContent).toBe(photo);
  }
});

import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { ProfileBatcher } from "./ProfileBatcher";
import UserNameText from "./UserNameText";

test("the name of somebody who is known already is there at once", () => {
  const id = "5d8c3a52-9d3f-4f7e-8f43-1c1f6c1d1a01";
  ProfileBatcher.Instance.learn([{ id, first: "Ann", last: "Ray" }]);
  render(<UserNameText id={id} />);
  expect(screen.getByText("Ann Ray")).toBeTruthy();
});

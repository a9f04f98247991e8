import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ChildOrgsPage from "./ChildOrgsPage";

const pause = (ms: number) => new Promise((r) => setTimeout(r, ms));
const person = {
  id: "me",
  name: "Me",
  first: "",
  last: "",
  mobile: "",
  timezone: "",
  email: "",
  callerId: "",
  locale: "",
  translate: "",
  createdAt: "",
  dob: "",
  gender: "",
  genderDetail: "",
};

test("an org that is made late leaves the form alone that was opened next", async () => {
  fakeSession("web");
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  for (const name of ["primaryColor", "secondaryColor", "headerColor", "navColor"] as const)
    AppContext[name] = "#123456";
  fakePlatform({
    orgWithStats: { org: { id: "o1" }, orgChildren: [], orgStats: null },
    createChildOrg: async () => {
      await answered;
      return { createChildOrg: { result: true } };
    },
    profileAndOrgs: { orgs: [{ id: "o1", name: "One" }], profile: person },
  });
  renderWithTexts(
    <MemoryRouter>
      <ChildOrgsPage />
    </MemoryRouter>,
  );
  const user = userEvent.setup();
  const open = () => user.click(screen.getByRole("button", { name: "Create new" }));
  const name = () => screen.getByRole("textbox", { name: "Name" });
  await open();
  await user.keyboard("North");
  expect(name()).toHaveProperty("value", "North");
  await user.click(screen.getByRole("button", { name: "Create" }));
  await user.click(screen.getByRole("button", { name: /close/i }));
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  await open();
  await user.type(name(), "South");
  answer();
  await pause(1000);
  expect(name()).toHaveProperty("value", "South");
});

import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { Refusal } from "../../../core/server/Refusal";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { memberships } from "../../../people/users/memberships";
import { FieldKind } from "../../../ui/forms/FieldKind";
import SubList from "./SubList";
import type { SubListOption } from "./SubListOption";

test("a row leaves when the server removed it, and comes back when it didn't", async () => {
  let rows = [
    { id: "1", user: { name: "Ann" }, status: "active" },
    { id: "2", user: { name: "Bo" }, status: "active" },
  ];
  const option: SubListOption = {
    kind: "flat",
    path: "users",
    fields: ["user.name", ["status", "status"]],
    query: async () => ({ data: { users: rows.map((row) => ({ ...row })) } }),
    present: memberships("rows", {
      isMember: async (id) => rows.some((row) => row.id === id),
      add: async () => {},
      async remove(id) {
        if (id === "1") throw new Refusal();
        rows = rows.filter((row) => row.id !== id);
      },
    }),
  };
  renderWithTexts(<SubList option={option} entityId="channel" />);
  expect(await screen.findAllByText("Active")).toHaveLength(2);

  const [removeAnn, removeBo] = screen.getAllByRole("button", { name: "Remove" });
  const confirm = () => screen.getByRole("button", { name: "Yes, remove" });
  await userEvent.click(removeBo!);
  await userEvent.click(confirm());
  await waitFor(() => expect(screen.queryByText("Bo")).toBeNull());
  await userEvent.click(removeAnn!);
  await userEvent.click(confirm());
  await waitFor(() => expect(screen.getAllByRole("button", { name: "Remove" })).toHaveLength(1));
  expect(screen.getByText("Ann").closest(".is-removed")).toBeNull();
});

test("the next row can be typed at once, also before a late answer", async () => {
  let answer = () => {};
  const option: SubListOption = {
    kind: "flat",
    path: "cohorts",
    fields: ["name"],
    query: async () => ({ data: { cohorts: [] } }),
    form: [{ path: "name", title: "Name", kind: FieldKind.FIELD }],
    ready: ({ name }) => Boolean(name),
    add: () =>
      new Promise<void>((resolve) => {
        answer = resolve;
      }),
  };
  const user = userEvent.setup();
  renderWithTexts(<SubList option={option} entityId="program" />);
  const name = () => screen.getByRole("textbox", { name: "Name" });
  await user.type(name(), "Monday");
  await user.click(screen.getByRole("button", { name: "Add" }));
  await user.clear(name());
  await user.type(name(), "Tuesday");
  answer();
  await waitFor(() => expect(screen.getByRole("button", { name: "Add" })).toHaveProperty("disabled", false));
  expect(name()).toHaveProperty("value", "Tuesday");

  await user.keyboard("{Enter}");
  answer();
  await waitFor(() => expect(name()).toHaveProperty("value", ""));
  await user.keyboard("Wednesday");
  expect(name()).toHaveProperty("value", "Wednesday");
});

import { screen } from "@testing-library/react";
import { test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { AdminUserService } from "../users/AdminUserService";
import UserCard from "./UserCard";

test("somebody who is in two orgs has in each the labels of that one", async () => {
  fakeSession("web");
  vi.spyOn(AdminUserService.Instance, "getUser").mockImplementation(async (id) => {
    const user = { id, name: "Anna", labels: [`of ${AppContext.orgId}`] };
    return { data: { users: { entries: [user] } } } as never;
  });
  for (const org of ["o1", "o2"]) {
    AppContext.orgId = org;
    const card = renderWithTexts(<UserCard id="anna" template="$name" admin labels />);
    await screen.findByText(`of ${org}`);
    card.unmount();
  }
});

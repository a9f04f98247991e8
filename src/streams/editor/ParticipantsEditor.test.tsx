import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import { EditorContext } from "./EditorContext";
import { EditorSession } from "./EditorSession";
import ParticipantsEditor from "./ParticipantsEditor";
import { withDispatch } from "./state/EditorState";

test.each([
  { who: "its author", isAuthor: true },
  { who: "somebody else", isAuthor: false },
])("whoever takes part already is ticked among the people found by $who", async ({ isAuthor }) => {
  fakeSession("web");
  fakePlatform({ links: { links: [] }, users: fakeUsers([{ id: "ann", first: "Ann", last: "Lee" }]) });
  const session = new EditorSession({ opts: {} });
  const actions = [{ event: "participant", userId: "ann", userName: "Ann Lee", payload: "yes" }];
  const authorId = isAuthor ? AppContext.userId : "bea";
  session.change(withDispatch, { id: "d1", authorId, actions } as never);
  renderWithTexts(
    <EditorContext value={session}>
      <ParticipantsEditor />
    </EditorContext>,
  );
  await userEvent.click(screen.getByRole("button", { name: "Add" }));
  await userEvent.type(screen.getByRole("textbox"), "Ann");
  const box = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Ann Lee" }, { timeout: 5000 });
  expect(box.checked).toBe(true);
  // Only the author may take people out.
  await expect.poll(() => box.disabled).toBe(!isAuthor);
});

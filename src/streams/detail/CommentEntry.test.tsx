/*
 * Checks that a comment kept earlier is back in the field, with the caret behind it.
 */
import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { SessionOwner } from "../../core/server/SessionOwner";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import CommentEntry from "./CommentEntry";

test("whoever comes back to a begun comment goes on at its end", () => {
  // Signing in comes first, so that the text is kept and read again under the same person.
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  new UnfinishedWork("comment", "d1").keep("Thanks");
  // The number must not be 0, which would leave the field without focus.
  renderWithTexts(<CommentEntry dispatch={Object.assign(new Dispatch(), { id: "d1" })} focus={1} />);
  const field = screen.getByRole<HTMLTextAreaElement>("textbox");
  expect(document.activeElement).toBe(field);
  expect(field.selectionStart).toBe("Thanks".length);
});

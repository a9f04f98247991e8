/*
 * Checks when a chat's line says "Attachment" in place of an empty last message.
 */
import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ChannelListRow from "./ChannelListRow";

// Both cases carry the same empty message, so lastWrite alone decides: with a time the word shows,
// with null it doesn't.
test.each([
  { last: "was a file", lastWrite: "2024-05-01T10:00:00Z", isFile: true },
  { last: "is none", lastWrite: null, isFile: false },
])("an empty text stands for a file where the last message $last: $isFile", ({ lastWrite, isFile }) => {
  fakeSession();
  const line = { channelId: "c", kind: "ad-hoc", name: "Runners", message: "", lastWrite };
  renderWithTexts(
    <MemoryRouter>
      <ChannelListRow d={line} />
    </MemoryRouter>,
  );
  expect(screen.queryByText("Attachment") !== null).toBe(isFile);
});

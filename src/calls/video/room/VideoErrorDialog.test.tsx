import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import VideoErrorDialog from "./VideoErrorDialog";

test.each([
  { code: 53205, message: "Participant disconnected because of duplicate identity", says: /another device/ },
  { code: 53105, message: "Room contains too many Participants", says: /too many/ },
])("a meeting that ended with code $code says why", ({ code, message, says }) => {
  renderWithTexts(<VideoErrorDialog error={{ name: "TwilioError", code, message }} onDismiss={() => {}} />);
  const dialog = screen.getByRole("dialog", { name: "ERROR" });
  expect(dialog.textContent).toMatch(says);
  expect(dialog.textContent).toContain(`Error Code: ${code}`);
});

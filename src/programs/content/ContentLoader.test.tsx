import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ContentLoader from "./ContentLoader";
import ContentRunner from "./ContentRunner";
import { readContent } from "./readContent";

test("a task for which no content was chosen says so", () => {
  renderWithTexts(<ContentLoader address={{ id: "~", handle: "read", status: "new" }} />);
  expect(screen.getByText("Missing content configuration")).toBeTruthy();
});

test("a task of a kind that this client can't play says what it is about, and that it can't", () => {
  const task = { handle: "sea", schema: "podcast", title: "The sea", estimatedTime: "about 10" };
  renderWithTexts(
    <MemoryRouter>
      <ContentRunner content={readContent({ tasks: [task] })} place={{ id: "day-1", handle: "sea" }} />
    </MemoryRouter>,
  );
  expect(screen.getByRole("heading", { name: "The sea" })).toBeTruthy();
  expect(screen.getByText("Estimated time about 10 min")).toBeTruthy();
  fireEvent.click(screen.getByRole("button", { name: "RESTART" }));
  expect(screen.getByText("Unable to load content")).toBeTruthy();
});

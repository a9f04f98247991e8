import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ContentLoader from "./ContentLoader";

test("a task for which no content was chosen says so", () => {
  renderWithTexts(<ContentLoader address={{ id: "~", handle: "read", status: "new" }} />);
  expect(screen.getByText("Missing content configuration")).toBeTruthy();
});

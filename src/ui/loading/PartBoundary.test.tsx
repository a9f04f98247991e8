import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { Log } from "../../core/support/Log";
import { renderWithTexts } from "../../locales/renderWithTexts";
import PartBoundary from "./PartBoundary";

const Choice = ({ schema }: { schema: { enum: string[] } }) =>
  schema.enum.map((value) => <i key={value}>{value}</i>);
const form = (schema: object) => (
  <>
    <input aria-label="Note" defaultValue="" />
    <PartBoundary name="Mood" of={schema}>
      <Choice schema={schema as { enum: string[] }} />
    </PartBoundary>
  </>
);

beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => {});
});

test("a part that can't be drawn costs its own place, names itself, and comes back with its repair", () => {
  const { rerender } = renderWithTexts(form({ enum: "good" }));
  const note = screen.getByLabelText<HTMLInputElement>("Note");
  fireEvent.change(note, { target: { value: "Slept well" } });
  expect(screen.getByRole("alert").textContent).toContain("Mood");
  expect(Log.log.at(-1)).toContain("Mood can't be shown");

  fireEvent.click(screen.getByRole("button", { name: "Try again" }));
  expect(screen.getByRole("alert")).toBeTruthy();

  rerender(form({ enum: ["good"] }));
  expect(screen.queryByRole("alert")).toBeNull();
  expect(screen.getByText("good")).toBeTruthy();
  expect(note.value).toBe("Slept well");
});

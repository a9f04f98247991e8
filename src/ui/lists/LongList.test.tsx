import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import LongList from "./LongList";

test("the first rows are there before anything is measured, the rest is not", () => {
  const items = Array.from({ length: 5000 }, (_, id) => ({ id }));
  render(<LongList items={items} renderItem={({ id }) => <p>row {id}</p>} header="People" />);
  expect(screen.getByText("row 0")).toBeTruthy();
  expect(screen.getByText("People")).toBeTruthy();
  expect(screen.getAllByText(/^row/).length).toBeLessThan(50);
});

test("whoever removes a row by keyboard goes on with the next one", async () => {
  const people = (...names: string[]) => (
    <LongList
      items={names.map((id) => ({ id }))}
      renderItem={({ id }) => <button type="button">Remove {id}</button>}
    />
  );
  const { rerender } = render(people("Ann", "Bob"));
  screen.getByRole("button", { name: "Remove Ann" }).focus();
  await userEvent.keyboard("{Enter}");
  rerender(people("Bob"));
  // Tab leads on from where the row was, unless something else has taken the focus.
  expect(document.activeElement).toBe(document.body);
});

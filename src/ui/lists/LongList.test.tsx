import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import LongList from "./LongList";

test("the first rows are there before anything is measured, the rest is not", () => {
  const items = Array.from({ length: 5000 }, (_, id) => ({ id }));
  render(<LongList items={items} renderItem={({ id }) => <p>row {id}</p>} header="People" />);
  expect(screen.getByText("row 0")).toBeTruthy();
  expect(screen.getByText("People")).toBeTruthy();
  expect(screen.getAllByText(/^row/).length).toBeLessThan(50);
});

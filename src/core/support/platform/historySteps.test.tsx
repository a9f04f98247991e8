import { act, render, screen } from "@testing-library/react";
import { BrowserRouter, Link } from "react-router";
import { expect, test } from "vitest";
import "./historySteps";

test("one step leads back after a double click on a link", async () => {
  window.history.replaceState(null, "", "/stream");
  render(
    <BrowserRouter>
      <Link to="/people">People</Link>
    </BrowserRouter>,
  );
  act(() => {
    for (const _ of ["first", "second"]) screen.getByText("People").click();
  });
  expect(window.location.pathname).toBe("/people");
  act(() => window.history.back());
  await expect.poll(() => window.location.pathname).toBe("/stream");
});

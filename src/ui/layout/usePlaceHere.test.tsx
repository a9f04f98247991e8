import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useLayoutEffect } from "react";
import { BrowserRouter, Link, Route, Routes } from "react-router";
import { expect, test } from "vitest";
import { usePlaceHere } from "./usePlaceHere";

function List() {
  const place = usePlaceHere<string>("list");
  useLayoutEffect(() => () => place.leave("further down"), [place]);
  return <p>{place.found ?? "at the top"}</p>;
}

test("whoever had pressed the tab of the open screen again finds their place when they come back", async () => {
  const user = userEvent.setup();
  render(
    <BrowserRouter>
      <Link to="/list">List</Link>
      <Link to="/other">Other</Link>
      <Routes>
        <Route path="/list" element={<List />} />
        <Route path="*" element={null} />
      </Routes>
    </BrowserRouter>,
  );
  for (const name of ["List", "List", "Other"]) await user.click(screen.getByRole("link", { name }));
  window.history.back();
  await screen.findByText("further down");
  for (const name of ["Other", "List"]) await user.click(screen.getByRole("link", { name }));
  expect(screen.getByText("at the top")).toBeTruthy();
});

import { act, render, screen } from "@testing-library/react";
import { BrowserRouter, Link, Route, Routes } from "react-router";
import { expect, test } from "vitest";
import { useLeaveTo } from "./useLeaveTo";

function Story() {
  return (
    <>
      <Link replace to="?tab=2">
        Next tab
      </Link>
      <button type="button" onClick={useLeaveTo("/list")}>
        Close
      </button>
    </>
  );
}

const shown = () => window.location.pathname;

test.each([
  { opened: "from the list", from: "/list", before: "/start" },
  { opened: "from elsewhere", from: "/page", before: "/page" },
])("the back key leads to no screen that was closed, opened $opened", async ({ from, before }) => {
  for (const path of ["/start", from]) window.history.pushState({ key: path }, "", path);
  render(
    <BrowserRouter>
      <Routes>
        <Route path="/story" element={<Story />} />
        <Route path="*" element={<Link to="/story">Open</Link>} />
      </Routes>
    </BrowserRouter>,
  );
  const come = (path: string) => expect.poll(shown).toBe(path);
  act(() => screen.getByText("Open").click());
  act(() => screen.getByText("Next tab").click());
  act(() => screen.getByText("Close").click());
  await come("/list");
  act(() => window.history.back());
  await come(before);
});

import { act, render, screen } from "@testing-library/react";
import { lazy, Suspense } from "react";
import { BrowserRouter, Route, Routes, useNavigate } from "react-router";
import { expect, test } from "vitest";
import { useMoveOnce } from "./useMoveOnce";

const Task = lazy(() => new Promise<never>(() => {}));

function Day() {
  const navigate = useNavigate();
  const moveOnce = useMoveOnce();
  return (
    <button type="button" onClick={() => moveOnce(() => navigate("/task"))}>
      Task
    </button>
  );
}

test("whoever stepped back before the next screen came can go there again", async () => {
  const start = window.location.pathname;
  render(
    <BrowserRouter>
      <Suspense>
        <Routes>
          <Route path="/task" element={<Task />} />
          <Route path="*" element={<Day />} />
        </Routes>
      </Suspense>
    </BrowserRouter>,
  );
  const open = () => act(() => screen.getByText("Task").click());
  open();
  act(() => window.history.back());
  await expect.poll(() => window.location.pathname).toBe(start);
  open();
  expect(window.location.pathname).toBe("/task");
});

import { fireEvent, render, screen } from "@testing-library/react";
import { Suspense, use } from "react";
import { BrowserRouter, Route, Routes, useNavigate } from "react-router";
import { expect, test } from "vitest";
import { useRedirect } from "./Redirect";

const never = new Promise(() => {});

function Start() {
  const navigate = useNavigate();
  const redirect = useRedirect();
  return (
    <>
      <button type="button" onClick={() => navigate("/chat")}>
        Tap the notice
      </button>
      <button type="button" onClick={() => redirect("/home")}>
        Arrive
      </button>
    </>
  );
}

function Chat() {
  use(never);
  return null;
}

test("a start doesn't lead away from the place that somebody has chosen while it still shows", () => {
  window.history.replaceState(null, "", "/login");
  render(
    <BrowserRouter>
      <Suspense>
        <Routes>
          <Route path="/login" element={<Start />} />
          <Route path="/chat" element={<Chat />} />
          <Route path="/home" element="Home" />
        </Routes>
      </Suspense>
    </BrowserRouter>,
  );
  fireEvent.click(screen.getByText("Tap the notice"));
  fireEvent.click(screen.getByText("Arrive"));
  expect(window.location.pathname).toBe("/chat");
});

/*
 * Checks that useRedirect replaces the address only while the browser still stands where the
 * calling screen was drawn. Start offers one button that navigates and one that redirects, so a
 * test can let the address change before the redirect arrives. The first test does so through the
 * router, the others through the browser's history alone.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { Suspense, use } from "react";
import { BrowserRouter, HashRouter, Route, Routes, useNavigate } from "react-router";
import { expect, test } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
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
  // A promise that never settles keeps this route suspended, so the router's transition leaves
  // Start on the screen although the address is already /chat.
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

test.each([
  { address: "/", to: "#/home" },
  { address: "/#/login?from=/about", to: "#/home" },
  { address: "/#/login", followed: "#/chat", to: "#/chat" },
])("a start at $address, where somebody followed $followed meanwhile, ends at $to", (way) => {
  Platform.initialize("mobile");
  window.history.replaceState(null, "", way.address);
  render(
    <HashRouter>
      <Start />
    </HashRouter>,
  );
  // The router hears of it a moment later.
  if (way.followed) window.history.pushState(null, "", way.followed);
  // After the push Start still holds /login, and the new entry carries no router key, so only the
  // differing path can stop the redirect.
  fireEvent.click(screen.getByText("Arrive"));
  expect(window.location.hash).toBe(way.to);
});

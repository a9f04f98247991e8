/*
 * Runs the single sign-on form against a replaced in-app browser, so that the tests can play the
 * provider. Opening the browser installs a handle that stores the form's handlers in provider by
 * event name, and the tests then fire these events by hand. One test goes through closing,
 * reopening and a refused code, the other through a provider sign-out that is still under way.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { NativeBridge } from "../../core/device/NativeBridge";
import { SessionService } from "../../core/server/SessionService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { signOutAtProvider } from "./providerSignOut";
import SingleSignOnForm from "./SingleSignOnForm";

/** The in-app browser, as the person and the provider use it. */
const provider: Record<string, (event: { url: string }) => void> = {};

beforeEach(() => {
  // On any other platform the form would replace the page's address and not open the in-app
  // browser.
  Platform.initialize("mobile");
  vi.spyOn(NativeBridge, "openUrl").mockImplementation(() => {
    NativeBridge.browserHandle = {
      addEventListener: (event: string, handler: (event: { url: string }) => void) =>
        (provider[event] = handler),
      // Closing fires exit, as when the person closes the browser, so the form has to tell its own
      // closing from theirs.
      close: () => provider.exit?.({ url: "" }),
    };
  });
});

test("a closed provider can be opened again, and a refused code says so", async () => {
  vi.spyOn(SessionService.Instance, "submitCodeAsync").mockRejectedValue("bad pin");
  renderWithTexts(<SingleSignOnForm />);
  const press = () => fireEvent.click(screen.getByRole("button"));
  press();
  expect(screen.queryByRole("button")).toBeNull();
  // Closed without an answer: the form offers its button again.
  act(() => provider.exit?.({ url: "" }));
  press();
  // This address carries both a code and an e-mail address, so it counts as the answer. The button
  // must stay away until the refusal arrives, though the browser is already done with.
  act(() => provider.loadstart?.({ url: "https://p.test/finalize?code=1&email=a@b.test" }));
  expect(screen.queryByRole("button")).toBeNull();
  expect((await screen.findByRole("alert")).textContent).toContain("not confirmed");
  expect(screen.getByRole("button")).toBeTruthy();
});

test("the next person can sign in once the provider has signed out the one before", async () => {
  // The Promise constructor runs its callback at once, so answer is already the real resolve when
  // the sign-out starts.
  let answer = (_response: Response) => {};
  vi.spyOn(BrandConfig, "logout").mockReturnValue(new Promise((resolve) => (answer = resolve)));
  signOutAtProvider();
  renderWithTexts(<SingleSignOnForm />);
  const button = screen.getByRole<HTMLButtonElement>("button");
  expect(button.disabled).toBe(true);
  // The asynchronous act also waits for what follows the resolved promise, so the button's new
  // state is rendered before it is checked.
  await act(async () => answer(new Response()));
  expect(button.disabled).toBe(false);
});

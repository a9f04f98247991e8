import { render, screen, waitFor } from "@testing-library/react";
import { IntlProvider } from "react-intl";
import { afterEach, expect, test, vi } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import CaptchaWidget from "./CaptchaWidget";

const show = () => {
  const onPassed = vi.fn();
  render(
    <IntlProvider locale="en" onError={() => {}}>
      <CaptchaWidget onPassed={onPassed} />
    </IntlProvider>,
  );
  return onPassed;
};

const script = (name: string) => document.querySelector<HTMLScriptElement>(`script[src$="${name}.js"]`);

afterEach(() => {
  settings.CAPTCHA_SCRIPT = "";
});

test("the phone needs no proof", () => {
  settings.CAPTCHA_SCRIPT = "https://captcha.test/phone.js";
  Platform.initialize("mobile");
  expect(show()).toHaveBeenCalledExactlyOnceWith(true);
  expect(script("phone")).toBeNull();
});

test("on the web the service's answer counts until it expires", async () => {
  settings.CAPTCHA_SCRIPT = "https://captcha.test/web.js";
  Platform.initialize("web");
  const onPassed = show();
  await waitFor(() => expect(script("web")).not.toBeNull());
  expect(onPassed).not.toHaveBeenCalled();
  window.onCaptchaSubmit?.("token");
  expect(onPassed).toHaveBeenLastCalledWith(true);
  window.onCaptchaExpired?.();
  expect(onPassed).toHaveBeenLastCalledWith(false);
});

test("a service that can't be reached can be tried again", async () => {
  settings.CAPTCHA_SCRIPT = "https://captcha.test/blocked.js";
  Platform.initialize("web");
  show();
  await waitFor(() => expect(script("blocked")).not.toBeNull());
  script("blocked")?.dispatchEvent(new Event("error"));
  expect(await screen.findByRole("button", { name: "Try again" })).toBeTruthy();
});

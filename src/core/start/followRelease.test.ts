/*
 * Checks when a new release reloads the page and what holds it back. The page's script and the
 * fetched one differ in name, which stands for a release, and reload is a mock on a stubbed
 * location.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { followRelease, keepPage } from "./followRelease";

const reload = vi.fn();

beforeEach(() => {
  reload.mockClear();
  vi.stubGlobal("location", { pathname: "/", reload });
  document.head.innerHTML = '<script type="module" src="/assets/index-old.js"></script>';
  vi.stubGlobal(
    "fetch",
    async () => new Response('<script type="module" src="/assets/index-new.js"></script>'),
  );
});

test("a missing file starts the page anew when there is a release, but not during a meeting", async () => {
  // Until the returned function is called, even a wished reload is held back.
  const end = keepPage();
  await followRelease({ isWished: true });
  expect(reload).not.toHaveBeenCalled();
  end();
  await followRelease();
  expect(reload).toHaveBeenCalledOnce();
});

test("whoever writes is left alone until they ask for what is missing", async () => {
  document.body.innerHTML = "<input />";
  // A focused field holds back an unasked reload only; isWished overrides it.
  document.querySelector("input")!.focus();
  await followRelease();
  expect(reload).not.toHaveBeenCalled();
  await followRelease({ isWished: true });
  expect(reload).toHaveBeenCalledOnce();
});

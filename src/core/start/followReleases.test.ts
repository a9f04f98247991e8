import { expect, test, vi } from "vitest";
import { followReleases, keepPage } from "./followReleases";

test("a missing file starts the page anew when there is a release, but not during a meeting", async () => {
  const reload = vi.fn();
  vi.stubGlobal("location", { pathname: "/", reload });
  document.head.innerHTML = '<script type="module" src="/assets/index-old.js"></script>';
  vi.stubGlobal(
    "fetch",
    async () => new Response('<script type="module" src="/assets/index-new.js"></script>'),
  );
  followReleases();
  const missFile = async () => {
    window.dispatchEvent(new Event("vite:preloadError"));
    await new Promise((resolve) => setTimeout(resolve, 20));
  };

  const end = keepPage();
  await missFile();
  expect(reload).not.toHaveBeenCalled();
  end();
  await missFile();
  expect(reload).toHaveBeenCalledOnce();
});

import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";

test("a form that closes while its person looks elsewhere, since its entry is stored, doesn't open again", async () => {
  vi.stubGlobal("ResizeObserver", class {});
  const hidden = vi.spyOn(document, "hidden", "get");
  const load = async () => {
    vi.resetModules();
    const { useLastingDialog } = await import("./thrownPage");
    return renderHook(() => useLastingDialog<string>("form")).result;
  };
  const form = await load();
  act(() => form.current[1]("lunch"));
  hidden.mockReturnValue(true);
  document.dispatchEvent(new Event("visibilitychange"));
  expect((await load()).current[0]).toBe("lunch");
  act(() => form.current[1](undefined));
  expect((await load()).current[0]).toBeUndefined();
});

test("who looks elsewhere again before their screen is there finds it as they had left it", async () => {
  vi.stubGlobal("ResizeObserver", class {});
  sessionStorage.clear();
  const hidden = vi.spyOn(document, "hidden", "get");
  const lookElsewhere = () => {
    hidden.mockReturnValue(true);
    document.dispatchEvent(new Event("visibilitychange"));
    hidden.mockReturnValue(false);
    vi.resetModules();
    return import("./thrownPage");
  };
  const { tellPlace } = await lookElsewhere();
  tellPlace("day", () => "Monday");
  await lookElsewhere();
  expect((await lookElsewhere()).placeBefore("day")).toBe("Monday");
});

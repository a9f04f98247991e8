import { expect, test, vi } from "vitest";

test("an import waits for all its files, and a missing one is asked for again with the next try", async () => {
  const state = { isDown: true };
  const fetched: string[] = [];
  vi.stubGlobal("fetch", async (address: string) => {
    fetched.push(address.replace(/.*\//, ""));
    return new Response("", { status: state.isDown && address.endsWith("inner.js") ? 503 : 200 });
  });
  document.head.innerHTML = '<script src="/assets/client.js"></script>';
  const { importFetched } = await import("./importFetched");
  const load = vi.fn(async () => "the part");
  const files = ["./client.js", "./part.js", "./inner.js"];

  await expect(importFetched(load, files)).rejects.toThrow("inner.js");
  expect(load).not.toHaveBeenCalled();
  expect(document.querySelector("link")).toBeNull();

  state.isDown = false;
  fetched.length = 0;
  await expect(importFetched(load, files)).resolves.toBe("the part");
  expect(fetched).toEqual(["inner.js"]);
});

import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { DomUtils } from "../platform/DomUtils";
import { nativeShell } from "../platform/nativeShell";
import { settings } from "../platform/settings";
import { BrandConfig } from "./BrandConfig";

const built = { ...settings };

beforeEach(() => {
  nativeShell.target = "web";
  BrandConfig.hostedBrand = "";
});
afterEach(() => Object.assign(settings, built));

test.each([
  ["production", "https://rest.example", "wss://async.example"],
  ["development", "https://dev.example", "wss://async.example"],
  ["tunnel", "http://localhost:8080", "wss://async.example"],
  ["local", "http://localhost:8080", "ws://localhost:8090"],
  ["192", "http://192.168.1.2:8080", "ws://localhost:8090"],
  ["elsewhere", "http://localhost:8080", "ws://localhost:8090"],
])("the server set %s leads to %s and %s", (path, rest, socket) => {
  Object.assign(settings, {
    SERVER_PATH: path,
    PRODUCTION_REST_HOST: "rest.example",
    PRODUCTION_ASYNC_HOST: "async.example",
    DEVELOPMENT_REST_HOST: "dev.example",
  });
  expect([BrandConfig.getRestServer(), BrandConfig.getAsyncServer("ws")]).toEqual([rest, socket]);
});

test.each([
  ["localhost", "carvoni"],
  ["app.tamburo-zentor.example", "zentor"],
  ["members.pressona.example", "pressona"],
  ["coaching.example", "lumaro"],
])("on the web the host %s is the edition %s", (hostname, edition) => {
  vi.stubGlobal("location", { hostname });
  expect(BrandConfig.getBrand()).toBe(edition);
  vi.stubGlobal("location", { hostname: "dravik.example" });
  expect(BrandConfig.getBrand()).toBe(edition);
  nativeShell.target = "mobile";
  expect(BrandConfig.getBrand()).toBe("carvoni");
});

test("the version is what stands before the build's own mark", () => {
  expect([BrandConfig.Version(), BrandConfig.VersionAsStruct()]).toEqual([
    "3.0.2083",
    { major: 3, minor: 0, point: 2083 },
  ]);
});

describe("loading a script", () => {
  const lastScript = () => [...document.querySelectorAll("script")].at(-1)!;

  test("that fails rejects everybody who waits, and the next call tries anew", async () => {
    const first = DomUtils.loadScript("https://maps.example/a.js");
    const second = DomUtils.loadScript("https://maps.example/a.js");
    lastScript().dispatchEvent(new Event("error"));
    await expect(first).rejects.toBeDefined();
    await expect(second).rejects.toBeDefined();
    const third = DomUtils.loadScript("https://maps.example/a.js");
    lastScript().dispatchEvent(new Event("load"));
    await expect(third).resolves.toBe(true);
    await expect(DomUtils.loadScript("https://maps.example/a.js")).resolves.toBe(true);
    expect(document.querySelectorAll('script[src="https://maps.example/a.js"]')).toHaveLength(1);
  });

  test("that takes long lets a second caller go on after 3 seconds", async () => {
    vi.useFakeTimers();
    DomUtils.loadScript("https://maps.example/slow.js");
    const second = DomUtils.loadScript("https://maps.example/slow.js");
    await vi.advanceTimersByTimeAsync(3000);
    vi.useRealTimers();
    await expect(second).resolves.toBe(true);
  });
});

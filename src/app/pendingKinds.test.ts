import { readdirSync, readFileSync } from "node:fs";
import { resolve } from "node:path";
import { expect, test, vi } from "vitest";
import type { PendingValues } from "../core/saving/PendingValues";
import { AppContext } from "../core/server/AppContext";
import { fakePlatform } from "../core/server/fakePlatform";
import { fakeSession } from "../core/server/fakeSession";
import { Visit } from "../core/server/Visit";

type Kind = ConstructorParameters<typeof PendingValues<unknown, readonly string[]>>[0];
const kinds = vi.hoisted(() => [] as Kind[]);

vi.mock("../core/saving/PendingValues", async (load) => {
  const module = await load<typeof import("../core/saving/PendingValues")>();
  class Noted extends module.PendingValues<unknown, readonly string[]> {
    constructor(kind: Kind) {
      super(kind);
      kinds.push(kind);
    }
  }
  return { ...module, PendingValues: Noted };
});

test("every kind of pending value asks and writes in the org in which its change began", async () => {
  const files = readdirSync("src", { recursive: true, encoding: "utf8" })
    .filter((file) => /\.tsx?$/.test(file) && !file.includes(".test."))
    .filter((file) => /new PendingValues\b|= memberships\(/.test(readFileSync(`src/${file}`, "utf8")));
  for (const file of files) await import(resolve("src", file));
  fakeSession();
  const { requests } = fakePlatform({});
  const visit = Visit.now();
  AppContext.orgId = "o2";
  const ids = ["first", "second"];
  const elsewhere: string[] = [];
  for (const { name, read, write } of kinds) {
    requests.length = 0;
    const asked = [
      () => read(ids, visit),
      ...[true, false, {}].map((value) => () => write(ids, value, value, visit)),
    ];
    for (const ask of asked)
      await Promise.resolve()
        .then(ask)
        .catch(() => {});
    if (requests.length === 0 || requests.some(({ variables }) => variables.org === "o2"))
      elsewhere.push(name);
  }
  expect(elsewhere).toEqual([]);
});

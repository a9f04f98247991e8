import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Refusal } from "../server/Refusal";
import { signedOut } from "../server/sessionEvents";

let { addOnce, findAdded, newId } = await import("./addOnce");

async function reloadPage() {
  window.dispatchEvent(new Event("pagehide"));
  vi.resetModules();
  ({ addOnce } = await import("./addOnce"));
}

type Fault = "none" | "no id" | "no record" | "refused" | "lost" | "failed" | "cut";

/** A server's cohorts of one name. */
function cohortServer(...ids: string[]) {
  const server = {
    ids,
    sent: 0,
    isReachable: true,
    fault: "none" as Fault,
    async alike() {
      if (!server.isReachable) throw new TypeError("Failed to fetch");
      return [...server.ids];
    },
    async send() {
      const { fault } = server;
      server.sent += 1;
      if (fault === "refused") throw new Refusal("Another record has the name");
      if (fault === "failed") throw new Error("500");
      const id = `new ${server.sent}`;
      server.ids.push(id);
      server.isReachable = fault !== "cut";
      if (fault === "lost" || fault === "cut") throw new TypeError("Failed to fetch");
      if (fault === "no record") return { data: { addCohort: null } };
      return { data: { addCohort: fault === "no id" ? { result: true } : { id, result: true } } };
    },
    add: (what: unknown = "Monday", place?: string) =>
      addOnce({ what, place, alike: server.alike, send: server.send }),
  };
  return server;
}

beforeEach(() => {
  vi.useFakeTimers();
});

afterEach(() => {
  sessionStorage.clear();
  signedOut.send();
  vi.useRealTimers();
});

async function outcome(adding: Promise<string | undefined>): Promise<unknown> {
  const settled = adding.catch((failure) => failure);
  await vi.advanceTimersByTimeAsync(10_000);
  return settled;
}

test.each<{ fault: Fault; answers: unknown }>([
  { fault: "none", answers: "new 1" },
  { fault: "no id", answers: undefined },
  { fault: "no record", answers: "new 1" },
  { fault: "lost", answers: "new 1" },
  { fault: "refused", answers: new Refusal("Another record has the name") },
  { fault: "failed", answers: new Error("500") },
])("something is added beside its like when the answer is: $fault", async ({ fault, answers }) => {
  const server = cohortServer("old");
  server.fault = fault;
  expect(await outcome(server.add())).toEqual(answers);
});

test("what is listed late is found when the answer is lost", async () => {
  const server = cohortServer("old");
  const { alike } = server;
  const begin = Date.now();
  server.alike = async () => (await alike()).slice(0, Date.now() - begin < 2500 ? 1 : 2);
  server.fault = "lost";
  expect(await outcome(server.add())).toBe("new 1");
});

test.each<{ fault: Fault; answers: unknown }>([
  { fault: "none", answers: "new 1" },
  { fault: "no record", answers: new Error("The answer has no record") },
  { fault: "lost", answers: new TypeError("Failed to fetch") },
])("a server that won't list it refuses nothing when the answer is: $fault", async ({ fault, answers }) => {
  const server = cohortServer();
  server.alike = () => Promise.reject(new Refusal("Coaches only"));
  server.fault = fault;
  expect(await outcome(server.add())).toEqual(answers);
});

test("while the line is cut nobody is told anything that could be wrong", async () => {
  const server = cohortServer("old");
  server.fault = "cut";
  const told = vi.fn();
  const adding = server.add().finally(told);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(told).not.toHaveBeenCalled();
  server.isReachable = true;
  await vi.advanceTimersByTimeAsync(8000);
  expect(await adding).toBe("new 1");
  server.fault = "none";
  expect(await outcome(server.add())).toBe("new 2");
});

test("what is sent again after a reload that came before the answer is found", async () => {
  const server = cohortServer("old");
  server.fault = "cut";
  void server.add();
  await vi.advanceTimersByTimeAsync(0);
  await reloadPage();
  server.isReachable = true;
  expect(await server.add()).toBe("new 1");
  expect(server.sent).toBe(1);
});

test("what was changed after such a reload is sent only by whoever knows that the first was added", async () => {
  const server = cohortServer("old");
  server.fault = "cut";
  void server.add("Noa", "relatives");
  await vi.advanceTimersByTimeAsync(0);
  await reloadPage();
  server.isReachable = true;
  server.fault = "none";
  await expect(server.add("Noah", "relatives")).rejects.toThrow("What you sent before was added after all.");
  expect(server.sent).toBe(1);
  expect(await server.add("Emma", "relatives")).toBe("new 2");
});

test("a failure is told within five seconds, and who then tries again doesn't wait", async () => {
  const server = cohortServer("old");
  server.fault = "failed";
  const told = vi.fn();
  server.add().catch(told);
  await vi.advanceTimersByTimeAsync(5000);
  expect(told).toHaveBeenCalled();
  server.fault = "none";
  const added = vi.fn();
  void server.add().then(added);
  await vi.advanceTimersByTimeAsync(0);
  expect(added).toHaveBeenCalledWith("new 2");
});

test("after a failure that added nothing, the like of a colleague isn't taken for it", async () => {
  const server = cohortServer();
  server.fault = "failed";
  await outcome(server.add());
  await vi.advanceTimersByTimeAsync(30_000);
  server.ids.push("a colleague's");
  server.fault = "none";
  expect(await outcome(server.add())).toBe("new 2");
});

test("nobody says which of two is new when a colleague adds the like at the same moment", async () => {
  const server = cohortServer();
  server.fault = "lost";
  const adding = server.add();
  server.ids.push("a colleague's");
  expect(await outcome(adding)).toBeUndefined();
});

test.each([{ createGroup: null }, { createJob: { id: null } }, { createScript: { id: null, result: null } }])(
  "%j has no record",
  (data) => {
    expect(() => newId({ data })).toThrow("The answer has no record");
  },
);

test("what was just added is waited for where it is listed late; what is gone isn't", async () => {
  const server = cohortServer("old");
  const id = await server.add();
  const listedAt = Date.now() + 2500;
  const find = async () => (Date.now() < listedAt ? undefined : "Monday");
  const found = findAdded(id!, find);
  await vi.advanceTimersByTimeAsync(4000);
  expect(await found).toBe("Monday");
  expect(await findAdded("old", async () => undefined)).toBeUndefined();
});

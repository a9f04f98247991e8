import { beforeEach, expect, test, vi } from "vitest";
import { Platform } from "../support/platform/Platform";
import { fakePlatform } from "./fakePlatform";
import { GraphClient } from "./GraphClient";
import { graphql } from "./graphql";

const people = graphql(`
  query people($org: Uuid!, $query: String!) {
    users(org: $org, query: $query) {
      entries {
        id
        name
      }
    }
  }
`);

/** More than the page reads by itself. */
const entries = Array.from({ length: 450 }, (_, index) => ({ id: `u${index}`, name: "Ann ".repeat(100) }));

/** Runs the worker's code in the test itself. */
class TestWorker {
  static readonly given = vi.fn();
  static isDead = false;
  onmessage?: () => void;
  private listen = (_message: object) => {};

  constructor() {
    vi.stubGlobal("addEventListener", (_: string, listen: typeof this.listen) => {
      this.listen = listen;
    });
    vi.stubGlobal("postMessage", () => this.onmessage?.());
    import("./answerReader");
  }

  postMessage(data: unknown, ports: MessagePort[]): void {
    TestWorker.given();
    if (!TestWorker.isDead) this.listen({ data: structuredClone(data), ports });
  }

  terminate(): void {}
}

const ask = () =>
  GraphClient.Instance.query({
    query: people,
    variables: { org: "o1", query: "all" },
    fetchPolicy: "no-cache",
  });

beforeEach(() => {
  vi.stubGlobal("Worker", TestWorker);
  Platform.initialize("mobile");
  TestWorker.given.mockClear();
});

test.each([{ users: { entries } }, { users: entries }])(
  "a long list comes whole and in order",
  async (data) => {
    fakePlatform({ people: data });
    expect((await ask()).data).toEqual(data);
    expect(TestWorker.given).toHaveBeenCalledOnce();
  },
);

const text = JSON.stringify({ data: { users: { entries } } });

test.each([
  {
    when: "the server fails",
    answer: () => new Response(text, { status: 500 }),
    failure: { statusCode: 500 },
  },
  { when: "half of it arrives", answer: () => new Response(text.slice(0, -9)), failure: { statusCode: 200 } },
  {
    when: "the server refuses a part of the question",
    answer: () => Response.json({ data: { users: { entries } }, errors: [{ message: "Unknown word" }] }),
    failure: { reason: "Unknown word" },
  },
  {
    when: "there is no line",
    answer: () => Promise.reject(new TypeError("Offline")),
    failure: { name: "TypeError", message: "Offline" },
  },
])("a long list fails as a short one does when $when", async ({ answer, failure }) => {
  fakePlatform({ people: answer });
  await expect(ask()).rejects.toMatchObject(failure);
});

test("a long list comes also when the worker dies over it", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  TestWorker.isDead = true;
  fakePlatform({ people: { users: { entries } } });
  const answer = ask();
  await vi.waitFor(() => expect(TestWorker.given).toHaveBeenCalled());
  await vi.advanceTimersByTimeAsync(20_000);
  expect((await answer).data).toEqual({ users: { entries } });
});

import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Platform } from "../support/Platform";
import { AuthService } from "./AuthService";
import { fakePlatform } from "./fakePlatform";
import { GraphClient } from "./GraphClient";
import { graphql } from "./graphql";

const people = graphql(`
  query people($org: Uuid!, $query: String!) {
    users(org: $org, query: $query) {
      entries {
        id
      }
    }
  }
`);

/** Runs the worker's code in the test itself. */
class TestWorker {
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
    this.listen({ data: structuredClone(data), ports });
  }
}

const ask = () => GraphClient.Instance.queryLong({ query: people, variables: { org: "o1", query: "all" } });

beforeEach(() => {
  vi.stubGlobal("Worker", TestWorker);
  Platform.initialize("mobile");
});

afterEach(() => vi.unstubAllGlobals());

test("a long list comes whole and in order, also when the session has to be renewed for it", async () => {
  const ids = Array.from({ length: 450 }, (_, index) => `u${index}`);
  const session = () => Response.json({}, { headers: { "Set-Authorization": "new" } });
  const platform = fakePlatform({ "POST /session": session });
  AuthService.Instance.saveToken("secret", "ann@example.com", "token-1");
  platform.answers.people = ({ headers }: { headers: Record<string, string> }) =>
    headers.authorization === "new"
      ? { users: { entries: ids.map((id) => ({ id })) } }
      : new Response("", { status: 401 });
  const { data } = await ask();
  expect(data.users?.entries?.map((entry) => entry?.id)).toEqual(ids);
  expect(platform.named("people").map(({ variables }) => variables)).toEqual([
    { org: "o1", query: "all" },
    { org: "o1", query: "all" },
  ]);
});

test.each([
  { when: "the server fails", answer: () => new Response("", { status: 500 }), message: "500" },
  {
    when: "the server refuses the question",
    answer: () => Response.json({ data: null, errors: [{ message: "Unknown word" }] }),
    message: "Unknown word",
  },
  { when: "there is no line", answer: () => Promise.reject(new Error("Offline")), message: "Offline" },
])("a long list fails when $when", async ({ answer, message }) => {
  fakePlatform({ people: answer });
  await expect(ask()).rejects.toThrow(message);
});

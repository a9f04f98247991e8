// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Caller } from "./graphql/Caller";
import { graphqlEndpoint } from "./graphql/endpoint";
import { peopleOperations } from "./graphql/peopleOperations";
import { idOf } from "./ids";
import { Platform } from "./Platform";
import { traits } from "./traits";

const endpoint = graphqlEndpoint({ schema: "user", operations: peopleOperations });
const trainer = idOf("trainer@demo.test");
let platform: Platform;

async function ask(query: string) {
  const me = platform.people.get(idOf("member@demo.test"));
  const body = Buffer.from(JSON.stringify({ query }));
  const answer = await endpoint(body, new Caller(platform, "", me));
  return (answer.body as { data: { users: { entries: { id: string }[] } } }).data;
}

beforeEach(() => {
  vi.useFakeTimers();
  platform = new Platform({}, () => {});
});
afterEach(() => {
  vi.useRealTimers();
  traits.clear();
});

test("a late platform's lists hold a change after a while, and a record that was asked for by its id at once", async () => {
  const org = platform.orgs.at(-1)!.id;
  const follow = (action: string) =>
    ask(`mutation { ${action}(org: "${org}", userId: "${trainer}") { result } }`);
  const isFollowed = async (query: string) => {
    const { users } = await ask(`{ users(org: "${org}", query: "${query}") { entries { id } } }`);
    return users.entries.some(({ id }) => id === trainer);
  };
  await follow("unfollowUser");
  traits.add("late");
  for (const [action, outcome] of [
    ["followUser", true],
    ["unfollowUser", false],
  ] as const) {
    await follow(action);
    expect(await isFollowed("following as current")).toBe(!outcome);
    expect(await isFollowed(`id:${trainer}`)).toBe(true);
    vi.advanceTimersByTime(4700);
    expect(await isFollowed("following as current")).toBe(outcome);
  }
});

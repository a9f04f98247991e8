import { createHash } from "node:crypto";
import type { Org } from "../../records";
import { type Add, daysAgo } from "../newRecord";

/** The same key at every start. */
function secretOf(name: string, length: number): string {
  return createHash("sha256").update(name).digest("hex").slice(0, length);
}

/** How other programs reach the organisation: keys, calendars and what it is connected with. */
export function seedAccess({ id, members }: Org, add: Add): void {
  for (const [name, status, days] of [
    ["website", "active", 200],
    ["old-website", "retired", 640],
  ] as const) {
    add("apiKeys", name, "", {
      status,
      apiKey: secretOf(`${id}/${name}/key`, 24),
      apiSecret: secretOf(`${id}/${name}/secret`, 40),
      entityType: "org",
      entityId: id,
      createdAt: daysAgo(days),
    });
  }

  const userId = [...members.values()].find(({ role }) => role === "admin")!.person.id;
  const calendar = (handle: string, name: string, query: string) =>
    add("exports", handle, name, {
      kind: "calendar",
      query,
      displayName: "{title}",
      subject: "{body}",
      userId,
      lastResult: "success",
    });
  calendar("events", "What is on", "all swimlanes from today to +60 days");
  calendar("calls", "Coaching calls", "given trackers [call], all security from -7 to +60 days");

  const connect = (action: string, configuration: object) =>
    add("integrations", action, "", { action, configuration: JSON.stringify(configuration) });
  connect("newsletter", { list: "members", language: "en" });
  connect("accounting", { account: "8400", everyDays: 7 });
}

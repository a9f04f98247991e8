import type { Platform } from "./Platform";
import { dayIn } from "./queries/days";
import { selectDispatches } from "./queries/dispatchQuery";
import type { Dispatch, Org, OrgRecord } from "./records";

const stamp = (time: string) => time.replace(/[-:]|\.\d+/g, "");
const escapeText = (text: string) => text.replace(/[\\;,]/g, "\\$&").replace(/\r?\n/g, "\\n");

/** "{title}" and "{body}" in the texts that admins gave the feed. */
function fill(template: unknown, { body }: Dispatch, trackerName = ""): string {
  const [title = "", ...rest] = body.split(/\r?\n/);
  const values: Record<string, string> = { title: title || trackerName, body: rest.join("\n") || title };
  return escapeText(String(template ?? "").replace(/\{(\w+)\}/g, (_, name: string) => values[name] ?? ""));
}

function eventOf(dispatch: Dispatch, feed: OrgRecord, { records }: Org): string[] {
  const { id, when, startTime, endTime, trackerId, updatedAt } = dispatch;
  const tracker = records.trackers.find((record) => record.id === trackerId)?.name;
  return [
    "BEGIN:VEVENT",
    `UID:${id}`,
    `DTSTAMP:${stamp(updatedAt)}`,
    startTime ? `DTSTART:${stamp(startTime)}` : `DTSTART;VALUE=DATE:${stamp(when)}`,
    ...(startTime && endTime ? [`DTEND:${stamp(endTime)}`] : []),
    `SUMMARY:${fill(feed.displayName || "{title}", dispatch, tracker)}`,
    `DESCRIPTION:${fill(feed.subject, dispatch, tracker)}`,
    `LOCATION:${fill(feed.locationPath, dispatch, tracker)}`,
    "END:VEVENT",
  ];
}

/** What calendars of other programs read: the dispatches that the feed's query selects for whoever made it. */
export function calendarFeed(platform: Platform, id: string): string | undefined {
  for (const org of platform.orgs) {
    const feed = org.records.exports.find((record) => record.id === id && record.status === "active");
    const member = org.members.get(String(feed?.userId));
    if (!feed || !member) continue;
    const asker = {
      ...{ org, member, today: dayIn(member.person.timezone) },
      channelMembers: (channel: string) => platform.channelMembers(channel),
      relatives: (person: string) => platform.relativesOf(person),
    };
    const { rows } = selectDispatches(String(feed.query ?? ""), asker);
    const events = rows.flatMap((dispatch) => eventOf(dispatch, feed, org));
    const head = [
      "BEGIN:VCALENDAR",
      "VERSION:2.0",
      "PRODID:-//Local platform//EN",
      `X-WR-CALNAME:${feed.name}`,
    ];
    return [...head, ...events, "END:VCALENDAR", ""].join("\r\n");
  }
  return undefined;
}

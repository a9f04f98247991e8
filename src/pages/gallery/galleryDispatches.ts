import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { Dispatch } from "../../dispatch/record/Dispatch";

const people = [
  { userId: "00a1b2c3-51c4-4f0e-9d27-6b8e0a4c1f35", displayName: "Mira Okafor", userLocationCountry: "SE" },
  {
    userId: "4b1f09d2-51c4-4f0e-9d27-6b8e0a4c1f35",
    displayName: "Jonas Hartmann",
    userLocationCountry: "DE",
  },
  {
    userId: "7d33aa90-51c4-4f0e-9d27-6b8e0a4c1f35",
    displayName: "Layla Al-Masri",
    userLocationCountry: "PT",
  },
];
const trackers = [
  { trackerId: "workout", trackerHandle: "workout", trackerName: "Workout" },
  { trackerId: "sleep", trackerHandle: "sleep", trackerName: "Sleep" },
];
const activities = ["Running", "Yoga", "Swimming"];

const plans = Array.from({ length: 28 }, (_, daysAgo) =>
  Dispatch.fromTransport({
    ...people[0],
    trackerId: "plan",
    trackerHandle: "plan",
    id: `plan${daysAgo}`,
    when: machineFormat(dayjs().subtract(daysAgo, "day")),
    data: JSON.stringify({ Running: "7-8", Yoga: "18-19.5" }),
  }),
);

const entries = Array.from({ length: 28 * 4 }, (_, index) => {
  const daysAgo = Math.floor(index / 4);
  const person = people[(index * 7) % 3]!;
  return Dispatch.fromTransport({
    ...person,
    ...trackers[index % 2],
    id: `sample${index}`,
    when: machineFormat(dayjs().subtract(daysAgo, "day")),
    data: JSON.stringify({
      minutes: 20 + ((index * 13) % 40),
      hours: 6 + ((index * 5) % 5) / 2,
      activity: activities[(index * 5) % 3],
      scheduled: "7-8",
      actual: "7.5-8.5",
    }),
  });
});

/** Four weeks of entries of three people, and the days as one of them planned them. */
export const galleryDispatches: Dispatch[] = [...entries, ...plans];

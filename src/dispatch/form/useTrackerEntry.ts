import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { getPath, resolveJsonPath, setPath } from "../../core/support/documents/paths";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { Dispatch } from "../record/Dispatch";
import { Tracker } from "../trackers/Tracker";
import type { TrackerSchema } from "../trackers/TrackerSchema";
import { type GroupState, processGroup } from "./processGroup";
import type { TrackerFormProperty } from "./TrackerFormProperty";
import { TrackerSeed } from "./TrackerSeed";

type EntryValues = Record<string, unknown>;
/** What stood where something known about the user was filled in, and nobody has written since. */
export type ReplacedValues = readonly [key: string, value: unknown][];

export type TrackerEntryHost = {
  /** Values to start from. They stay as they are; `onChange` brings the new ones. */
  seed?: EntryValues;
  /** The seed is an entry that somebody made: what is known about them by now doesn't change it. */
  isContinued?: boolean;
  /** As `onChange` told it with the seed. */
  replaced?: ReplacedValues;
  dispatch?: Dispatch;
  userId?: string;
  attachments?: readonly unknown[];
  /** `isEntered`: some of it comes from the member, and not from the tracker or from what is known about them. */
  onChange: (values: EntryValues, isEntered: boolean, trackerId: string, replaced: ReplacedValues) => void;
  onChangeTracker?: (id: string, tracker: Tracker, schema: TrackerSchema) => void;
};

type TrackerEntry = GroupState & {
  tracker: Tracker;
  schema: TrackerSchema;
  welcomeId?: string;
  entryId?: string;
  seed?: EntryValues;
  /** Keys that the member filled in. What is known about them doesn't overwrite these. */
  entered: readonly string[];
  replaced: ReplacedValues;
};

/**
 * The values of one entry while somebody fills it in, for whichever tracker is chosen at the time. `isChosen`: it isn't
 * only there until the next one is. What the host says by then is about that next one.
 */
export function useTrackerEntry(tracker: Tracker | undefined, isChosen: boolean, host: TrackerEntryHost) {
  const [entry, setEntry] = useState<TrackerEntry>();
  const [seed] = useState(() => new TrackerSeed());
  // What was entered for other trackers comes back with them.
  const left = useRef(new Map<string, TrackerEntry>());

  if (entry?.tracker !== tracker) {
    if (entry) left.current.set(entry.tracker.id, entry);
    setEntry(tracker && startEntry(tracker, host, left.current.get(tracker.id), entry));
  }

  /** Without a key all groups are looked at again. */
  const update = useStableCallback((change: (now: TrackerEntry) => Partial<TrackerEntry>, key?: string) =>
    setEntry((now) => {
      if (!now) return now;
      const next = { ...now, ...change(now) };
      return { ...next, groupStatus: processGroup(next, host.dispatch, key) };
    }),
  );

  const [{ start, enter, closeWelcome }] = useState(() => ({
    start: (key: string, value: unknown) => update(({ data }) => ({ data: setPath(data, key, value) }), key),
    enter: (key: string, value: unknown) =>
      update(
        ({ data, entered }) => ({
          data: setPath(data, key, value),
          entered: entered.includes(key) ? entered : [...entered, key],
        }),
        key,
      ),
    closeWelcome: () => update(() => ({ welcomeId: undefined })),
  }));

  const announceValues = useStableCallback(host.onChange);
  const announceTracker = useStableCallback(host.onChangeTracker);
  const data = entry?.data;
  const isEntered = Boolean(entry?.entered.length);
  const shownId = entry?.tracker.id;
  const replaced = entry && untouched(entry);
  const announce = useStableCallback(() => {
    if (data && shownId) announceValues(data, isEntered, shownId, replaced ?? []);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it tells what has changed
  useEffect(announce, [data, isEntered, shownId, announce]);

  const { userId, isContinued, attachments } = host;
  // Told at once: a moment later, another tracker may be chosen.
  useLayoutEffect(() => {
    if (!tracker || !isChosen) return;
    let isCurrent = true;
    // What is known about one person isn't true of the next.
    if (!isContinued || !userId) update(withoutKnown);
    announceTracker(tracker.id, tracker, tracker.schema);
    if (userId && !isContinued) {
      seed.loadAttributes(userId, tracker, (_user, _id, known) => {
        if (isCurrent) update((now) => filledIn(now, known));
      });
    }
    return () => {
      isCurrent = false;
    };
  }, [tracker, isChosen, userId, isContinued, seed, announceTracker, update]);

  // Rules can ask for photos, too.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new tracker or file changes what is done
  useEffect(() => {
    update(() => ({}));
  }, [tracker, attachments?.length, update]);

  return { entry, start, enter, closeWelcome };
}

function startEntry(
  tracker: Tracker,
  { seed, replaced, dispatch }: TrackerEntryHost,
  before?: TrackerEntry,
  other?: TrackerEntry,
): TrackerEntry {
  const { schema } = tracker;
  // A host that keeps the first seed means all that was entered into it since.
  const given = seed && seed === other?.seed ? other.data : seed;
  return {
    tracker,
    schema,
    seed,
    data: given ?? before?.data ?? {},
    entered: before?.entered ?? [],
    replaced: before?.replaced ?? replaced ?? [],
    metrics: Object.entries(schema.properties).map(
      ([key, property]) => ({ ...property, $api: key }) as TrackerFormProperty,
    ),
    groupConfig: schema.$options?.groupConfig,
    groupStatus: {},
    welcomeId: Tracker.getLayoutId("welcome", schema, dispatch),
    entryId: Tracker.getLayoutId("entry", schema, dispatch),
  };
}

/** What is known about the user, except where the member was quicker. */
function filledIn({ data, metrics, entered }: TrackerEntry, known: EntryValues): Partial<TrackerEntry> {
  const found = metrics
    .filter(({ $api }) => !entered.includes($api))
    .map(({ $api, $ref }): [string, unknown] => [$api, resolveJsonPath($ref, known)])
    .filter(([, value]) => value);
  return {
    data: found.reduce((values, [key, value]) => setPath(values, key, value), data),
    replaced: found.map(([key]) => [key, getPath(data, key)]),
  };
}

const untouched = ({ replaced, entered }: TrackerEntry): ReplacedValues =>
  replaced.filter(([key]) => !entered.includes(key));

const withoutKnown = (entry: TrackerEntry): Partial<TrackerEntry> => ({
  data: untouched(entry).reduce(
    (values, [key, value]) => setPath(values, key, value ?? undefined),
    entry.data,
  ),
  replaced: [],
});

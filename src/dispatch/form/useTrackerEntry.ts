import { useEffect, useRef, useState } from "react";
import { writePath } from "../../core/support/paths";
import { Util } from "../../core/support/Util";
import { useStableCallback } from "../../core/support/useStableCallback";
import type { Dispatch } from "../record/Dispatch";
import { Tracker } from "../trackers/Tracker";
import type { TrackerSchema } from "../trackers/TrackerSchema";
import { type GroupState, processGroup } from "./processGroup";
import type { TrackerFormProperty } from "./TrackerFormProperty";
import { TrackerSeed } from "./TrackerSeed";

export type EntryValues = Record<string, unknown>;

export type TrackerEntryHost = {
  /** Values to start from; they are edited in place. */
  seed?: EntryValues;
  dispatch?: Dispatch;
  userId?: string;
  attachments?: readonly unknown[];
  /** Gets the same values object every time. */
  onChange: (values: EntryValues) => void;
  onChangeTracker?: (id: string, tracker: Tracker, schema: TrackerSchema) => void;
};

export type TrackerEntry = GroupState & {
  tracker: Tracker;
  schema: TrackerSchema;
  welcomeId?: string;
  entryId?: string;
};

/** The values of one entry while somebody fills it in, for whichever tracker is chosen at the time. */
export function useTrackerEntry(tracker: Tracker | undefined, host: TrackerEntryHost) {
  const [entry, setEntry] = useState<TrackerEntry>();
  const [seed] = useState(() => new TrackerSeed());
  // What was entered for other trackers comes back with them.
  const left = useRef(new Map<string, EntryValues>());

  if (entry?.tracker !== tracker) {
    if (entry) left.current.set(entry.tracker.id, structuredClone(entry.data));
    setEntry(tracker && startEntry(tracker, host, left.current.get(tracker.id)));
  }

  const evaluate = useStableCallback((key?: string) =>
    setEntry((now) => now && { ...now, groupStatus: processGroup(now, host.dispatch, key) }),
  );

  const change = useStableCallback((key: string, value: unknown) => {
    if (!entry) return;
    writePath(entry.data, key, value);
    host.onChange(entry.data);
    evaluate(key);
  });

  const announce = useStableCallback(() => {
    if (!entry) return;
    host.onChange(entry.data);
    host.onChangeTracker?.(entry.tracker.id, entry.tracker, entry.schema);
  });

  const fillIn = useStableCallback((document: EntryValues) => {
    for (const { $api, $ref } of entry?.metrics ?? []) {
      const value = Util.resolveJsonPath($ref, document);
      if (value) change($api, value);
    }
  });

  const { userId, attachments } = host;
  useEffect(() => {
    if (!tracker) return;
    let isCurrent = true;
    announce();
    if (userId) seed.loadAttributes(userId, tracker, (_user, _id, document) => isCurrent && fillIn(document));
    return () => {
      isCurrent = false;
    };
  }, [tracker, userId, seed, announce, fillIn]);

  // Rules can ask for photos, too.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new tracker or file changes what is done
  useEffect(() => {
    evaluate();
  }, [tracker, attachments?.length, evaluate]);

  return { entry, change, closeWelcome: () => setEntry((now) => now && { ...now, welcomeId: undefined }) };
}

function startEntry(
  tracker: Tracker,
  { seed, dispatch }: TrackerEntryHost,
  before?: EntryValues,
): TrackerEntry {
  const { schema } = tracker;
  return {
    tracker,
    schema,
    data: seed ?? structuredClone(before) ?? {},
    metrics: Object.entries(schema.properties).map(
      ([key, property]) => ({ ...property, $api: key }) as TrackerFormProperty,
    ),
    groupConfig: schema.$options?.groupConfig,
    groupStatus: {},
    welcomeId: Tracker.getLayoutId("welcome", schema, dispatch),
    entryId: Tracker.getLayoutId("entry", schema, dispatch),
  };
}

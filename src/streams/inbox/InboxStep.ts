import { Util } from "../../core/support/Util";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";

/** A choice that the step offers. Without a step to go to it is only a text. */
export type InboxPath = {
  label?: string;
  icon?: string;
  step?: string;
  /** Handle of a behaviour that does something first. */
  behavior?: string;
};

export type InboxBehavior = {
  handle?: string;
  behavior?: "ux" | "automatic" | "dispatch" | "schedule" | "chat" | "managedChat" | (string & {});
  /** Each kind reads its own meaning. */
  fields?: string;
  /** The step to which an automatic behaviour moves the entry. */
  target?: string;
  data?: Record<string, unknown>;
};

export type InboxStep = {
  paths?: InboxPath[];
  behaviors?: InboxBehavior[];
  config?: { handle?: string; opts?: object }[];
};

/** A behaviour at work. */
export type InboxBehaviorInfo = {
  step: InboxStep;
  behavior?: InboxBehavior;
  entry: InboxEntry;
  from: string;
  to?: string;
};

/** A step that can't be read offers nothing, and the entry can still be removed. */
export function readStep(text: string | null | undefined): InboxStep {
  const step: unknown = Util.safeParse(text);
  const { paths, behaviors, config } = (step ?? {}) as InboxStep;
  return { paths: listOf(paths), behaviors: listOf(behaviors), config: listOf(config) };
}

const listOf = <Entry>(list: Entry[] | undefined): Entry[] =>
  Array.isArray(list) ? list.filter((entry) => typeof entry === "object" && entry) : [];

/** The fields by which a dispatch that a step asked for names its entry; the server then moves the entry on. */
export const inboxRule = ({ entry, from, to = "" }: InboxBehaviorInfo) => ({
  inboxId: entry.id,
  inboxStepFrom: from,
  inboxStepTo: to,
});

export const inboxBatch = (entry: InboxEntry): string => `inbox-${entry.id}`;

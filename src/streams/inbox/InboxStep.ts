import { filledText, listOf, record, text } from "../../core/support/documents/documentShape";
import { safeParse } from "../../core/support/documents/safeParse";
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
  /** What a dispatch begins with. */
  data?: object;
};

type ConfigEntry = { handle?: string; opts?: object };

export type InboxStep = {
  paths?: InboxPath[];
  behaviors?: InboxBehavior[];
  config?: ConfigEntry[];
};

/** A behaviour at work. */
export type InboxBehaviorInfo = {
  step: InboxStep;
  behavior?: InboxBehavior;
  entry: InboxEntry;
  from: string;
  to?: string;
};

const anyRecord = record<object>({});
const stepShape = record<InboxStep>({
  paths: listOf(record<InboxPath>({ label: filledText, icon: text, step: text, behavior: text })),
  behaviors: listOf(
    record<InboxBehavior>({ handle: text, behavior: text, fields: text, target: text, data: anyRecord }),
  ),
  config: listOf(record<ConfigEntry>({ handle: text, opts: anyRecord })),
});

/** A step that can't be read offers nothing, and the entry can still be removed. */
export const readStep = (json: string | null | undefined): InboxStep =>
  stepShape(safeParse(json), "Workflow step") ?? {};

/** Whether a choice only moves the entry, and asks for nothing first. */
export const isMove = (behavior?: InboxBehavior): boolean =>
  behavior?.behavior === "ux" || (behavior?.behavior === "automatic" && behavior.fields === "open");

/** The fields by which a dispatch that a step asked for names its entry; the server then moves the entry on. */
export const inboxRule = ({ entry, from, to = "" }: InboxBehaviorInfo) => ({
  inboxId: entry.id,
  inboxStepFrom: from,
  inboxStepTo: to,
});

export const inboxBatch = (entry: InboxEntry): string => `inbox-${entry.id}`;

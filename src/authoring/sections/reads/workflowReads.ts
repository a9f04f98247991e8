/*
 * Lists what is read of a workflow's step, of its choices and of what a choice does. All three
 * rows start from the same forms, those at the path "."; below keeps the fields under "step.",
 * while within goes into the fields nested in "step.paths" or "step.behaviors".
 */
import type { InboxBehavior, InboxPath, InboxStep } from "../../../streams/inbox/InboxStep";
import type { FormReads, Read } from "./FormReads";

const step: Read<InboxStep> = { paths: true, behaviors: true, config: true };
const path: Read<InboxPath> = { label: true, icon: true, step: true, behavior: true };
const behavior: Read<InboxBehavior> = {
  handle: true,
  behavior: true,
  fields: true,
  target: true,
  data: true,
};

export const workflowReads: readonly FormReads[] = [
  {
    of: "a workflow's step",
    list: "workflow",
    path: ".",
    below: "step.",
    read: step,
    // The server reads these, and tells each entry of the inbox what it shows.
    unread: ["name", "nameStyle", "description", "template", "scope", "status"],
  },
  {
    of: "a step's choices",
    list: "workflow",
    path: ".",
    within: ["step.paths"],
    read: path,
    // The server's.
    unread: ["condition"],
  },
  { of: "what a choice does", list: "workflow", path: ".", within: ["step.behaviors"], read: behavior },
];

/*
 * Describes how one message of a story is edited, through two choices inside each other: "action"
 * selects what the message does, and for a plain message "prompt" selects how it goes on. Both
 * choices have the path ".", so "action", "prompt", "param" and "tracker" lie side by side in the
 * same entry. Each action names the prompt that it starts with; a new row of the story section is
 * given the same pair as the plain message, "message" with "next".
 */
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { EntryKinds } from "../../../ui/forms/structured/entryKinds";
import type { BuilderSummary } from "../BuilderSection";
import { third } from "../fieldWidths";

/**
 * Used by the delay prompt and by the timer. It has the same path as the caption, so the meaning
 * of "param" depends on the rest of the entry: 3 is a wait with the prompt "delay", but the text
 * of a button with the prompt "button".
 */
const seconds: FieldSpec = { path: "param", resource: "admin.form.param", config: third };
/**
 * Used by the button prompt and by dispatches. No form holds both this and the seconds, which
 * matters because the two would edit the same value.
 */
const caption: FieldSpec = { path: "param", resource: "admin.form.paramButton", config: third };

/**
 * The keys are the values stored in "prompt". The actions below repeat "next" and "delay" as their
 * starting values, so a key renamed here must be renamed there too. "Next" has no fields because
 * it needs no "param".
 */
const prompts: EntryKinds = {
  next: { title: "Next", form: [] },
  delay: { title: "Delay", form: [seconds] },
  button: { title: "Button", form: [caption] },
};

/** How a story goes on after a message. */
const actions: EntryKinds = {
  message: {
    title: "Message",
    start: { prompt: "next" },
    form: [
      {
        path: ".",
        resource: "admin.form.prompt",
        kind: FieldKind.KIND,
        opts: { path: "prompt", kinds: prompts },
        config: third,
      },
    ],
  },
  dispatch: {
    title: "Dispatch",
    start: { prompt: "next" },
    form: [
      {
        path: "tracker",
        resource: "admin.form.action.tracker",
        kind: FieldKind.TRACKERS,
        config: { ...third, property: "handle" },
      },
      caption,
      {
        path: "prompt",
        title: "Without an entry",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["next", "The story goes on"],
          ["", "The story ends"],
        ],
        config: third,
      },
      {
        path: "tracker",
        title: "After the entry",
        kind: FieldKind.HELP,
        config: { help: "The story ends: let this be its last message." },
      },
    ],
  },
  // Waits as a message with a delay does.
  timer: {
    title: "Timer",
    start: { prompt: "delay" },
    form: [seconds, { path: "prompt", resource: "admin.form.prompt", kind: FieldKind.HIDDEN }],
  },
};

/** What the assistant tells members, message by message. */
export const StoryAndAssistantForms = {
  story: [
    { path: "message.en", resource: "admin.form.message.en", kind: FieldKind.BLOCK },
    { path: "message.ja", title: "Message (Japanese)", kind: FieldKind.BLOCK },
    {
      path: ".",
      resource: "admin.form.action",
      kind: FieldKind.KIND,
      opts: { path: "action", kinds: actions },
      config: third,
    },
  ],

  settings: [{ path: "description", resource: "form.description", kind: FieldKind.BLOCK }],

  summary: [
    {
      show: "table",
      title: "admin.form.rules",
      rows: "rules",
      data: [
        { path: "name", title: "Name" },
        { path: "rule", title: "Rule" },
      ],
    },
  ],
} satisfies Record<string, readonly FieldSpec[] | readonly BuilderSummary[]>;

import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchDisplayAction } from "../cards/DispatchDisplayAction";

export const DispatchEditorFeature = {
  Tracker: "tracker",
  Time: "time",
  Users: "users",
  Participants: "participants",
  Attachment: "attachment",
  Media: "media",
  Swimlane: "swimlane",
  Date: "date",
  Response: "response",
  Data: "data",
  Camera: "camera",
  Video: "video",
  Images: "images",
  Gif: "gif",
  Keyboard: "keyboard",
  formatToggle: "format",
} as const;
export type DispatchEditorFeature = (typeof DispatchEditorFeature)[keyof typeof DispatchEditorFeature];

/** "on", "off", "hidden" and "readonly" have a meaning; org documents may say anything. */
export type FeatureState = "on" | "off" | "hidden" | "readonly" | (string & {});

/** What a new dispatch starts with. Read once, when the editor is mounted. */
export type DispatchEditorOptions = {
  /** By id or handle. The person can't choose another one then. */
  tracker?: string;
  /** By id or handle. */
  swimlane?: string;
  /** Whom the dispatch is for; the signed-in person unless given. */
  user?: string;
  batchId?: string;
  serviceId?: string;
  linkedId?: string;
  features?: Partial<Record<DispatchEditorFeature, FeatureState>>;
  /** The state of all features that `features` leaves out. */
  default?: FeatureState;
  date?: string | Date;
  /** Values of the dispatch, by path. */
  data?: Record<string, unknown>;
  triggerMedia?: "camera" | "photo" | "video" | "library" | "file";
  /** Fields of the dispatch, by path; they win over all others. */
  rule?: Record<string, unknown>;
  /** With an `id`: saves a copy of that dispatch. */
  clone?: boolean;
};

export type DispatchEditorCloseReason = Extract<
  DispatchDisplayAction,
  "save" | "discard" | "linked-open" | "linked-edit"
>;

/**
 * A host mounts a new editor for each opening; `open` only shows and hides it. It closes as soon as the outbox has the
 * dispatch, which keeps it until it is stored.
 */
export type DispatchEditorProps = {
  /** The stored dispatch to edit or copy. */
  id?: string;
  /** A dispatch that waits in the outbox, by its item there: its author changes it before it goes out. */
  unsent?: string;
  opts?: DispatchEditorOptions;
  open?: boolean;
  /** It begins with what somebody has just done, which would go with it. */
  hasResult?: boolean;
  /** The linked reasons bring the linked dispatch's id. */
  close?: (reason?: DispatchEditorCloseReason, id?: string) => void;
  /** What is known of the stored dispatch already: it does where the server can't be asked. */
  known?: Dispatch;
  /** The dispatch is in the outbox, and no draft any more. */
  onSend?: () => void;
  /** The server has it, be it long after the editor was closed. */
  onSave?: (reply: { id?: string | null; result?: boolean | null } | undefined, dispatch: Dispatch) => void;
};

/** What the platform keeps. Field names are those of the contract wherever a record is answered as it stands. */
import type { DispatchStore } from "./DispatchStore";
import type { RecordKind } from "./recordKinds";

export type Person = {
  id: string;
  email: string;
  first: string;
  last: string;
  name: string;
  /** Empty until the person has given one. */
  mobile: string;
  timezone: string;
  locale: string;
  translate: string;
  dob: string | null;
  gender: string;
  genderDetail: string;
  callerId: string;
  createdAt: string;
  updatedAt: string;
  lastSignInAt: string | null;
  /** A data URL; people without one get a drawn portrait. */
  image: string | null;
  isBlocked: boolean;
};

export type Member = {
  person: Person;
  role: "admin" | "user";
  status: string;
  title: string;
  groups: Set<string>;
  labels: Set<string>;
  externalId: string;
  externalStatus: string;
  createdAt: string;
};

/** A record that admins list, create, change and delete; its further fields differ by kind. */
export type OrgRecord = {
  id: string;
  name: string;
  handle: string;
  status: string;
  createdAt: string;
  updatedAt: string;
  displayName?: string;
  description?: string;
  icon?: string;
  color?: string;
  kind?: string;
  location?: string;
  order?: number;
  document?: string;
  share?: string;
  schemaText?: string;
  displayFormat?: string;
  displayExpression?: string;
  handleGroup?: string;
  config?: string;
  parent?: string | null;
  [field: string]: unknown;
};

type DispatchEvent = {
  id: string;
  userId: string;
  event: string;
  payload: string | null;
  createdAt: string;
  updatedAt: string;
};

type DispatchComment = {
  id: string;
  userId: string;
  text: string;
  createdAt: string;
  updatedAt: string;
};

export type Dispatch = {
  id: string;
  userId: string | null;
  swimlaneId: string | null;
  authorId: string;
  when: string;
  trackerId: string | null;
  createdAt: string;
  updatedAt: string;
  startTime: string | null;
  endTime: string | null;
  body: string;
  blocks: string | null;
  data: string | null;
  taskState: string | null;
  taskTracker: string | null;
  security: string | null;
  programStatus: string | null;
  programId: string | null;
  batchId: string | null;
  linkedId: string | null;
  serviceId: string | null;
  status: string;
  labels: string[];
  attachments: string[];
  actions: DispatchEvent[];
  comments: DispatchComment[];
};

export type Channel = {
  id: string;
  /** None for a direct channel: two people have one channel in all their organisations. */
  orgId: string | null;
  name: string;
  kind: "direct" | "ad-hoc" | "group" | "self" | "managed" | "org";
  status: string;
  icon: string;
  color: string;
  handle: string;
  ownerId: string | null;
  editPermission: string;
  writePermission: string;
  managedStatus: string | null;
  managedLatest: string | null;
  /** The template that a managed channel was opened from. */
  templateId: string | null;
  createdAt: string;
  updatedAt: string;
  /** Member id to the time up to which the member has read. */
  members: Map<string, string>;
  /** Oldest first. */
  messages: Message[];
};

export type Message = {
  id: string;
  userId: string;
  userName: string;
  body: string;
  payload: string;
  payloadSchema: string;
  createdAt: string;
  attachmentId: string | null;
  sourceId: string;
  sourceKind: string;
  contentType: string | null;
};

export type Enrolment = {
  programId: string;
  userId: string;
  cohortId: string | null;
  role: "member" | "trainer" | "observer";
  state: string;
  stateDetail: string | null;
  comments: string | null;
  createdAt: string;
  updatedAt: string;
};

export type Cohort = { id: string; programId: string; name: string; handle: string; createdAt: string };

export type Ticket = {
  id: string;
  userId: string;
  programKindId: string;
  programId: string | null;
  state: "ready" | "consumed" | "canceled";
  externalId: string | null;
  consumedAt: string | null;
  createdAt: string;
  updatedAt: string;
};

export type InboxEntry = {
  id: string;
  userId: string;
  ruleId: string;
  ruleStep: string;
  rulePayload: string | null;
  title: string;
  name: string;
  nameStyle: string;
  description: string;
  state: string;
  status: string;
  ruleInstanceId: string;
  createdAt: string;
  updatedAt: string;
  sinkId: string;
  sourceId: string;
  entityId: string;
  entityKind: string;
};

export type Relation = {
  fromId: string;
  toId: string;
  relation: string;
  /** One person has recorded the other, who had no account: see `keepsDetailsOf`. */
  isRecorded?: boolean;
};

export type Attachment = {
  id: string;
  orgId: string;
  userId: string;
  fileName: string;
  contentType: string;
  contentLength: number;
  asyncStatus: string;
  createdAt: string;
  updatedAt: string;
  /** Bucket path of the stored file. */
  path: string;
};

export type AttachmentLink = { id: string; attachmentId: string; entityId: string; entityType: string };

/** A permission: the members of the group may use the entity. */
export type GroupLink = { entity: string; entityId: string; groupId: string };

export type Org = {
  id: string;
  name: string;
  displayName: string;
  brand: string;
  color: string;
  primaryColor: string;
  secondaryColor: string;
  headerColor: string;
  navColor: string;
  actionColor: string;
  fontColor: string;
  imageColor: string;
  parentId: string | null;
  options: string;
  members: Map<string, Member>;
  records: Record<RecordKind, OrgRecord[]>;
  links: GroupLink[];
  dispatches: DispatchStore;
  enrolments: Enrolment[];
  cohorts: Cohort[];
  tickets: Ticket[];
  inbox: InboxEntry[];
  /** Follower id to the ids followed. */
  follows: Map<string, Set<string>>;
  /** Person id to the ids kept as direct contacts. */
  contacts: Map<string, Set<string>>;
  /** Person id to the person's JSON document. */
  documents: Map<string, Record<string, unknown>>;
  /** Person id and setting name to its value. */
  settings: Map<string, string>;
  attachmentLinks: AttachmentLink[];
  /** Counts the changes of a scope ("dispatch", or "inbox" and a person's id). */
  revisions: Map<string, number>;
};

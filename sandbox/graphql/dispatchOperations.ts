/** Reading, writing and answering dispatches. */

import { randomUUID } from "node:crypto";
import { isTaken, peopleOf } from "../appointments";
import { blankDispatch } from "../blankDispatch";
import { checkJson } from "../checkJson";
import { fire } from "../dueRuns";
import { holdReminder } from "../pendingNotifications";
import { type DispatchAnswer, mayRead, selectDispatches } from "../queries/dispatchQuery";
import { pageOf } from "../queries/pages";
import { countEntries } from "../queries/statisticsQuery";
import { checkLink, Refusal } from "../Refusal";
import type { Attachment, Dispatch, OrgRecord } from "../records";
import { granted } from "../rights";
import { traits } from "../traits";
import { isStartedBy, moveEntry, startRule } from "../workflow";
import type { Caller } from "./Caller";
import { givenOnly, type Operations } from "./endpoint";

/** Milliseconds after which a stored file has its address, where that takes time. */
const processing = 4000;

export function attachmentRecord(attachment: Attachment | undefined, origin: string) {
  if (!attachment) return null;
  const isReady = !traits.has("files") || Date.now() - Date.parse(attachment.updatedAt) >= processing;
  const url = isReady ? origin + encodeURI(attachment.path) : null;
  return { ...attachment, url, displayName: attachment.fileName };
}

function recordsById(records: OrgRecord[]): Map<string, OrgRecord> {
  return new Map(records.map((record) => [record.id, record]));
}

/** The options of its entries: how they are written, and how they look in streams. */
function trackerConfig({ schemaText, config }: OrgRecord): string | null {
  const [written, shown] = [schemaText, config].map((text) => text && JSON.parse(text).$options);
  return written || shown ? JSON.stringify({ ...written, ...shown }) : null;
}

/** Dispatches as readers see them: with the names, icons and settings of what they belong to. */
function dispatchRecords(dispatches: Dispatch[], { org, platform, origin }: Caller) {
  const trackers = recordsById(org.records.trackers);
  const swimlanes = recordsById(org.records.swimlanes);
  const configs = new Map(org.records.trackers.map((tracker) => [tracker.id, trackerConfig(tracker)]));
  const nameOf = (id: string | null) => platform.people.get(id ?? "")?.name ?? "";
  return dispatches.map((dispatch) => {
    const tracker = trackers.get(dispatch.trackerId ?? "");
    const swimlane = swimlanes.get(dispatch.swimlaneId ?? "");
    return {
      ...dispatch,
      displayName: swimlane ? (swimlane.displayName ?? swimlane.name) : nameOf(dispatch.userId),
      authorName: nameOf(dispatch.authorId),
      icon: tracker?.icon ?? swimlane?.icon,
      color: tracker?.color ?? swimlane?.color,
      swimlaneIcon: swimlane?.icon,
      swimlaneConfig: swimlane?.config,
      displayFormat: tracker?.displayFormat,
      displayExpression: tracker?.displayExpression,
      trackerName: tracker?.name,
      trackerHandle: tracker?.handle,
      trackerConfig: configs.get(dispatch.trackerId ?? ""),
      orgTitle: org.members.get(dispatch.userId ?? "")?.title,
      labels: dispatch.labels.join("|"),
      actions: dispatch.actions.map((action) => ({ ...action, userName: nameOf(action.userId) })),
      comments: dispatch.comments.map((comment) => ({ ...comment, userName: nameOf(comment.userId) })),
      attachments: dispatch.attachments.flatMap(
        (id) => attachmentRecord(platform.attachments.get(id), origin) ?? [],
      ),
    };
  });
}

function answerPage(answer: DispatchAnswer, first: number, after: string | null | undefined, caller: Caller) {
  const { startDate, endDate, rows } = answer;
  const page = pageOf(answer, Math.min(first, 100_000), after);
  const latestDate = rows.reduce<string | null>(
    (latest, { when }) => (latest && latest > when ? latest : when),
    null,
  );
  return { ...page, entries: dispatchRecords(page.entries, caller), startDate, endDate, latestDate };
}

function readable(caller: Caller, id: string): Dispatch {
  const dispatch = caller.org.dispatches.get(id);
  if (!dispatch || !mayRead(caller.asker)(dispatch)) throw new Refusal("This dispatch is gone");
  return dispatch;
}

function editable(caller: Caller, id: string): Dispatch {
  const dispatch = readable(caller, id);
  const me = caller.person.id;
  const tracker = caller.org.records.trackers.find((record) => record.id === dispatch.trackerId);
  const edit = tracker && JSON.parse(trackerConfig(tracker) ?? "{}").edit;
  const isOwner = dispatch.userId === me && edit?.user !== false;
  if (!caller.isAdmin && dispatch.authorId !== me && !isOwner) {
    throw new Refusal("Only its author may change this dispatch");
  }
  return dispatch;
}

/** What the create and update mutations carry. */
type DispatchDetails = {
  when?: string;
  trackerId?: string;
  body?: string;
  blocks?: string;
  data?: string;
  taskState?: string;
  taskTracker?: string;
  startTime?: string;
  endTime?: string;
  batchId?: string;
  programStatus?: string;
  programId?: string;
  linkedId?: string;
  security?: string;
  attachments?: string[] | null;
};

type NewDispatch = DispatchDetails & {
  inboxId?: string;
  inboxStepFrom?: string;
  inboxStepTo?: string;
  participants?: { id: string; role: string }[];
};

/** However its zone is written. */
const moment = (time?: string) => time && new Date(time).toISOString();

function detailsOf(caller: Caller, details: DispatchDetails, earlier?: Dispatch): Partial<Dispatch> {
  const { org } = caller;
  const { when, trackerId, body, blocks, data, taskState, taskTracker, startTime, endTime } = details;
  const { batchId, programStatus, programId, linkedId, security, attachments } = details;
  // Entries outlive their tracker, and changes of them name it.
  const isNew = trackerId !== earlier?.trackerId;
  if (trackerId && isNew && !org.records.trackers.some(({ id }) => id === trackerId)) {
    throw new Refusal("This organisation has no such tracker");
  }
  for (const text of [data, blocks]) checkJson(text, "The values are not JSON");
  for (const id of attachments ?? []) {
    if (caller.platform.attachments.get(id)?.orgId !== org.id) throw new Refusal("An attachment is missing");
  }
  return givenOnly({
    when: when ?? undefined,
    trackerId,
    body: body === null ? "" : body,
    blocks,
    data,
    taskState,
    taskTracker,
    startTime: moment(startTime),
    endTime: moment(endTime),
    batchId,
    programStatus,
    programId,
    linkedId,
    security,
    attachments: attachments === null ? [] : attachments,
  });
}

/** Members write where one of their groups may, and where the tracker files its entries. */
function checkLane({ org, member }: Caller, id: string, trackerId?: string | null) {
  const { swimlanes, trackers } = org.records;
  const tracker = trackers.find((record) => record.id === trackerId);
  const { swimlaneApply } = JSON.parse((tracker && trackerConfig(tracker)) ?? "{}");
  const open = granted(org, member, "swimlane-create", swimlanes);
  const isOpen = (lane: OrgRecord) => lane.handle === swimlaneApply || open.includes(lane);
  if (!swimlanes.some((lane) => lane.id === id && isOpen(lane))) {
    throw new Refusal("Your groups may not write this");
  }
}

const taken = { id: null, result: false, error: "Somebody has booked this time" };

function create(caller: Caller, owner: { userId: string } | { swimlaneId: string }, details: NewDispatch) {
  const { org, person, platform, today } = caller;
  const participants = (details.participants ?? []).map(({ id }) => id);
  // Whoever books takes part, too.
  if (isTaken(org, details, [person.id, ...Object.values(owner), ...participants])) return taken;
  const now = new Date().toISOString();
  const dispatch: Dispatch = {
    ...blankDispatch(),
    id: randomUUID(),
    authorId: person.id,
    when: today,
    createdAt: now,
    updatedAt: now,
    ...owner,
    ...detailsOf(caller, details),
    actions: (details.participants ?? []).map(({ id, role }) => newEvent(id, role, null)),
  };
  org.dispatches.add(dispatch);
  platform.touch(org, "dispatch");
  const entry = org.inbox.find(({ id, userId }) => id === details.inboxId && userId === person.id);
  if (entry && details.inboxStepTo && entry.ruleStep === details.inboxStepFrom) {
    for (const { userId } of moveEntry(org, entry, details.inboxStepTo))
      platform.touch(org, `inbox ${userId}`);
  }
  holdReminder(org, dispatch);
  const tracker = org.records.trackers.find(({ id }) => id === dispatch.trackerId);
  if (tracker) fire(org, "tracker", tracker);
  for (const rule of org.records.rules) {
    if (!dispatch.userId || !isStartedBy(org, rule, dispatch)) continue;
    for (const { userId } of startRule(org, rule, dispatch)) platform.touch(org, `inbox ${userId}`);
    fire(org, "workflow", rule);
  }
  return { id: dispatch.id, result: true };
}

function update(caller: Caller, id: string, owner: Partial<Dispatch>, details: DispatchDetails) {
  const dispatch = editable(caller, id);
  const changes = { ...owner, ...detailsOf(caller, details, dispatch), updatedAt: new Date().toISOString() };
  const changed = { ...dispatch, ...changes };
  const isMoved = changed.startTime !== dispatch.startTime || changed.endTime !== dispatch.endTime;
  if (isMoved && isTaken(caller.org, changed, peopleOf(dispatch))) return taken;
  caller.org.dispatches.update(dispatch, changes);
  caller.platform.touch(caller.org, "dispatch");
  return { id, result: true };
}

function newEvent(userId: string, event: string, payload: string | null) {
  const now = new Date().toISOString();
  return { id: randomUUID(), userId, event, payload, createdAt: now, updatedAt: now };
}

function setEvent(caller: Caller, id: string, userId: string, event: string, payload?: string | null) {
  const dispatch = readable(caller, id);
  dispatch.actions = dispatch.actions.filter((action) => action.userId !== userId || action.event !== event);
  if (payload !== undefined) dispatch.actions.push(newEvent(userId, event, payload));
  caller.platform.touch(caller.org, "dispatch");
  return { id, result: true };
}

type OnDispatch = { dispatchId: string; event: string; payload?: string };

export function statisticsRecord({ query }: { query?: string }, { org, asker }: Caller) {
  const { users, results, ...period } = countEntries(query, asker);
  const trackers = recordsById(org.records.trackers);
  return {
    ...period,
    elapsedTime: 0,
    users: users.map(({ member, count }) => ({
      count,
      userId: member.person.id,
      name: member.person.name,
      first: member.person.first,
      last: member.person.last,
      currentSignInAt: member.person.lastSignInAt,
      title: member.title,
      orgStatus: member.externalStatus,
    })),
    results: results.map(({ member, trackerId, count, latest }) => ({
      count,
      userId: member.person.id,
      userName: member.person.name,
      trackerId,
      trackerHandle: trackers.get(trackerId)?.handle,
      trackerIcon: trackers.get(trackerId)?.icon,
      trackerName: trackers.get(trackerId)?.name,
      latestActivity: latest.updatedAt,
      latestWhen: latest.when,
    })),
  };
}

export function deleteDispatch(caller: Caller, id: string) {
  caller.org.dispatches.remove(editable(caller, id));
  caller.platform.touch(caller.org, "dispatch");
  return { id, result: true };
}

export const dispatchOperations: Operations = {
  dispatches: (args: { query?: string; first?: number; after?: string }, caller) =>
    answerPage(selectDispatches(args.query, caller.asker), args.first || 1000, args.after, caller),

  dispatchesCount: ({ query }: { query?: string }, { asker }) => ({
    entity: "dispatch",
    count: selectDispatches(query, asker).rows.length,
  }),

  queryStatistics: statisticsRecord,

  createUserDispatch({ userId, ...details }: NewDispatch & { userId: string }, caller) {
    caller.memberOf(userId);
    return create(caller, { userId }, details);
  },

  createSwimlaneDispatch({ swimlaneId, ...details }: NewDispatch & { swimlaneId: string }, caller) {
    checkLane(caller, swimlaneId, details.trackerId);
    return create(caller, { swimlaneId }, details);
  },

  updateUserDispatch({ id, userId, ...details }: DispatchDetails & { id: string; userId: string }, caller) {
    caller.memberOf(userId);
    return update(caller, id, { userId, swimlaneId: null }, details);
  },

  updateSwimlaneDispatch(
    { id, swimlaneId, ...details }: DispatchDetails & { id: string; swimlaneId: string },
    caller,
  ) {
    // What stands in a swimlane can be mended there, also by whoever may write nothing new any more.
    if (caller.org.dispatches.get(id)?.swimlaneId !== swimlaneId) {
      checkLane(caller, swimlaneId, details.trackerId);
    }
    return update(caller, id, { swimlaneId, userId: null }, details);
  },

  deleteDispatch: ({ dispatchId }: { dispatchId: string }, caller) => deleteDispatch(caller, dispatchId),

  addAction: ({ dispatchId, event, payload }: OnDispatch, caller) =>
    setEvent(caller, dispatchId, caller.person.id, event, payload ?? null),

  removeAction: ({ dispatchId, event }: OnDispatch, caller) =>
    setEvent(caller, dispatchId, caller.person.id, event),

  addUserAction({ dispatchId, userId, event, payload }: OnDispatch & { userId: string }, caller) {
    editable(caller, dispatchId);
    return setEvent(caller, dispatchId, caller.memberOf(userId).person.id, event, payload ?? null);
  },

  removeUserAction({ dispatchId, userId, event }: OnDispatch & { userId: string }, caller) {
    if (userId !== caller.person.id) editable(caller, dispatchId);
    return setEvent(caller, dispatchId, userId, event);
  },

  addComment({ dispatchId, text }: { dispatchId: string; text: string }, caller) {
    if (!text?.trim()) throw new Refusal("The comment is empty");
    const now = new Date().toISOString();
    const comment = { id: randomUUID(), userId: caller.person.id, text, createdAt: now, updatedAt: now };
    readable(caller, dispatchId).comments.push(comment);
    caller.platform.touch(caller.org, "dispatch");
    return { id: comment.id, result: true };
  },

  addDispatchLabel({ dispatchId, labelId }: { dispatchId: string; labelId: string }, caller) {
    const dispatch = readable(caller, dispatchId);
    const { org, member } = caller;
    const label = granted(org, member, "label-dispatch", org.records.labels).find(({ id }) => id === labelId);
    if (label?.kind !== "dispatch") throw new Refusal("Your groups have no such label");
    checkLink(dispatch.labels.includes(labelId));
    if (!dispatch.labels.includes(labelId)) dispatch.labels.push(labelId);
    return { id: dispatchId, result: true };
  },

  removeDispatchLabel({ dispatchId, labelId }: { dispatchId: string; labelId: string }, caller) {
    const dispatch = readable(caller, dispatchId);
    dispatch.labels = dispatch.labels.filter((id) => id !== labelId);
    return { id: dispatchId, result: true };
  },
};

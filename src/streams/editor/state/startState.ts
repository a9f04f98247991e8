import { SessionService } from "../../../core/server/SessionService";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { writePath } from "../../../core/support/documents/paths";
import { isUuid } from "../../../core/support/records/ids";
import type { AddressBase } from "../../../dispatch/address/entryAddress";
import { Dispatch, type DispatchTransport } from "../../../dispatch/record/Dispatch";
import { onLocalDay } from "../../../dispatch/record/localDay";
import { isOwnBatch } from "../../../dispatch/service/newBatchId";
import { DispatchEditorFeature, type DispatchEditorOptions } from "../DispatchEditorOptions";
import { nextHour } from "./dispatchTimes";
import { blankState, type EditorState, type Features } from "./EditorState";

const standardFeatures = [
  DispatchEditorFeature.Tracker,
  DispatchEditorFeature.Time,
  DispatchEditorFeature.Users,
  DispatchEditorFeature.Attachment,
  DispatchEditorFeature.Media,
  DispatchEditorFeature.Swimlane,
  DispatchEditorFeature.Date,
  DispatchEditorFeature.Response,
];

function idOf(
  idOrHandle: string,
  entries: readonly { id?: string | null; handle?: string | null }[],
): string | undefined {
  if (isUuid(idOrHandle)) return idOrHandle;
  return entries.find(({ handle }) => handle === idOrHandle)?.id ?? undefined;
}

/** A new dispatch as the host asks for it. */
export function processOptions(opts: DispatchEditorOptions): EditorState {
  const session = SessionService.Instance;
  const dispatch = new Dispatch();
  const features: Features = {};

  if (opts.tracker) {
    dispatch.trackerId = idOf(opts.tracker, session.getTrackerList()) ?? opts.tracker;
    features.tracker = "hidden";
  }
  if (opts.swimlane) {
    dispatch.swimlaneId = opts.swimlane;
    features.swimlane = "on";
  }
  if (opts.user) dispatch.userId = opts.user;
  const { batchId, serviceId, linkedId } = opts;
  Object.assign(dispatch, { batchId, serviceId, linkedId });

  Object.assign(features, opts.features);
  for (const feature of standardFeatures) features[feature] ??= opts.default ?? "off";

  const date = dayjs(opts.date ?? undefined);
  if (date.isValid()) dispatch.when = machineFormat(date);
  if (opts.features?.time === "on") Object.assign(dispatch, nextHour(dispatch.when));

  if (opts.data) {
    dispatch.values = {};
    for (const [path, value] of Object.entries(opts.data)) writePath(dispatch.values, path, value);
  }
  for (const [path, value] of Object.entries(opts.rule ?? {})) writePath(dispatch, path, value);

  const trackerLoading = Boolean(dispatch.trackerId);
  return { ...blankState(), dispatch, features, base: baseOf(dispatch), trackerLoading };
}

/**
 * What no other dispatch takes over from one: the server would take it for the same, or others have added it since. An
 * inbox entry's batch has several.
 */
export const ownOfOne = ({ batchId }: Pick<DispatchTransport, "batchId">) => ({
  id: undefined,
  programStatus: undefined,
  programId: undefined,
  actions: undefined,
  comments: undefined,
  labels: undefined,
  ...(isOwnBatch(batchId) && { batchId: undefined }),
});

/** What a dispatch says of its address. */
export function baseOf(dispatch: Partial<Dispatch>): AddressBase {
  const { userId, authorId, swimlaneId, security, taskState, taskTracker } = dispatch;
  const owner = userId ?? authorId;
  return {
    people: owner ? [owner] : undefined,
    lane: swimlaneId,
    level: security,
    response: taskState,
    responseTracker: taskTracker,
  };
}

/** A stored dispatch, to be changed or copied. */
export function loaded(state: EditorState, given: Dispatch, isCopy = false): EditorState {
  const stored = onLocalDay(given);
  const { trackerId, swimlaneId, taskState } = stored;
  const features: Features = {};
  if (trackerId) features.tracker = "on";
  if (swimlaneId) features.swimlane = "on";
  if (taskState) features.response = "on";
  return {
    ...state,
    dispatch: isCopy ? Object.assign(new Dispatch(), stored, ownOfOne(stored)) : stored,
    features,
    base: { ...baseOf(stored), isStored: !isCopy, settledFor: trackerId ?? null },
    trackerLoading: Boolean(trackerId),
    isContinued: true,
  };
}

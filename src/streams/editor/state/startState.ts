import { AppContext } from "../../../core/server/AppContext";
import { SessionService } from "../../../core/server/SessionService";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { writePath } from "../../../core/support/documents/paths";
import { isUuid } from "../../../core/support/records/ids";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { onLocalDay } from "../../../dispatch/record/localDay";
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
  let recipients: string[] = [];

  if (opts.tracker) {
    dispatch.trackerId = idOf(opts.tracker, session.getTrackerList()) ?? opts.tracker;
    features.tracker = "hidden";
  }
  if (opts.swimlane) {
    dispatch.swimlaneId = idOf(opts.swimlane, session.getSwimlaneAsPost());
    features.swimlane = "on";
  } else if (opts.user && opts.user !== AppContext.userId) {
    dispatch.userId = opts.user;
    recipients = [opts.user];
  }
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

  return { ...blankState(), dispatch, features, recipients, trackerLoading: Boolean(dispatch.trackerId) };
}

/** A stored dispatch, to be changed or copied. */
export function loaded(state: EditorState, given: Dispatch, isCopy = false): EditorState {
  const stored = onLocalDay(given);
  const { trackerId, swimlaneId, taskState, userId } = stored;
  const features: Features = {};
  if (trackerId) features.tracker = "on";
  if (swimlaneId) features.swimlane = "on";
  if (taskState) features.response = "on";
  return {
    ...state,
    // Nobody takes part in the copy yet.
    dispatch: isCopy
      ? Object.assign(new Dispatch(), stored, { id: undefined, batchId: undefined, actions: undefined })
      : stored,
    features,
    recipients: userId && userId !== AppContext.userId ? [userId] : [],
    trackerLoading: Boolean(trackerId),
    // The tracker suggests for what is new; a stored dispatch has what its author wanted.
    kept: isCopy ? "security" : "all",
  };
}

import type { Dayjs } from "../../../core/support/dates/dates";
import type { Dispatch, DispatchValues } from "../../../dispatch/record/Dispatch";
import { DispatchAction } from "../../../dispatch/service/DispatchAction";
import type { BlockList } from "../blocks/blockList";
import { DispatchEditorFeature } from "../DispatchEditorOptions";
import { currentHour, withTime } from "./dispatchTimes";
import { addressOf, type EditorState, type Features, recipientsOf, withDispatch } from "./EditorState";
import { trackerChosen } from "./trackerChoice";

// Everything that somebody can do to a dispatch while writing it: each takes the editor's state and gives the next.
// What is taken away is null: a field that a change doesn't name stays as the server has it.

type Person = { id: string };

const withFeatures = (state: EditorState, features: Features): EditorState => ({
  ...state,
  features: { ...state.features, ...features },
});

const withChoices = (state: EditorState, choices: EditorState["choices"]): EditorState => ({
  ...state,
  choices: { ...state.choices, ...choices },
});

/** Who chooses people takes the entry out of its swimlane. */
const withPeople = (state: EditorState, people: readonly string[]): EditorState =>
  withChoices(swimlaneChange(state), { people });

export const dateChange = (state: EditorState, when?: string): EditorState =>
  when ? { ...withDispatch(state, { when }), isDayChosen: true } : state;

export const changeTime = (state: EditorState, time: string | Dayjs, which: "start" | "end") =>
  withDispatch(state, withTime(state.dispatch, time, which));

export function responseChange(state: EditorState, taskState?: string): EditorState {
  return withChoices(state, { response: taskState ?? null });
}

export function swimlaneChange(state: EditorState, swimlaneId?: string): EditorState {
  return withChoices(state, { lane: { id: swimlaneId ?? null, under: state.dispatch.trackerId ?? null } });
}

/** Its author gives up the tracker or the swimlane that it can't go to. */
export function withoutRefused(state: EditorState): EditorState {
  const address = addressOf(state);
  if (address.state !== "refused") return state;
  return address.reason === "tracker" ? trackerChosen(state) : swimlaneChange(state);
}

export const dataChange = (
  state: EditorState,
  values: DispatchValues,
  replaced?: EditorState["replaced"],
): EditorState => ({ ...withDispatch(state, { values }), replaced });

export const blocksChange = (state: EditorState, blocks: BlockList): EditorState => ({ ...state, blocks });

export function addAttachment(state: EditorState, id: string): EditorState {
  const attachments = [...(state.dispatch.attachments ?? []), { id }] as Dispatch["attachments"];
  return withDispatch(state, { attachments });
}

export function removeAttachment(state: EditorState, id: string): EditorState {
  const attachments = (state.dispatch.attachments ?? []).filter(
    (attachment) => attachment.id !== id && (attachment as unknown) !== id,
  );
  return withDispatch(state, { attachments });
}

/** Switches a feature on or off; a response is asked for by its kind. */
export function toggle(state: EditorState, feature: string, argument?: string): EditorState {
  const { startTime, when } = state.dispatch;
  switch (feature) {
    case DispatchEditorFeature.Time:
      return {
        ...(startTime
          ? withFeatures(withDispatch(state, { startTime: null, endTime: null }), { time: "off" })
          : withFeatures(withDispatch(state, currentHour(when)), { time: "on" })),
        isTimeChosen: true,
      };
    case DispatchEditorFeature.Users:
    case DispatchEditorFeature.Participants: {
      const flipped = state.features[feature] === "on" ? "off" : "on";
      return { ...withFeatures(state, { [feature]: flipped }), isMenuOpen: false };
    }
    case DispatchEditorFeature.Tracker:
      return withFeatures(state, { tracker: state.dispatch.trackerId ? "on" : "off" });
    case DispatchEditorFeature.Response:
      return responseChange(state, argument);
    case DispatchEditorFeature.Data:
      return { ...state, showData: true, isMenuOpen: false };
    default:
      return state;
  }
}

export const options = (state: EditorState, isMenuOpen: boolean): EditorState => ({ ...state, isMenuOpen });
/** Back from whatever stands in the place of the writing. */
export function backToWriting(state: EditorState): EditorState {
  const { users, participants } = state.features;
  const closed = withFeatures(state, {
    users: users === "on" ? "off" : users,
    participants: participants === "on" ? "off" : participants,
  });
  return closeData(closed);
}

export const closeData = (state: EditorState): EditorState => ({ ...state, showData: false });

export function addRecipient(state: EditorState, { id }: Person): EditorState {
  return withPeople(state, [...new Set([...recipientsOf(state), id])]);
}

export const removeRecipient = (state: EditorState, userId: string): EditorState =>
  withPeople(
    state,
    recipientsOf(state).filter((id) => id !== userId),
  );

export const updateUser = (state: EditorState, userId: string): EditorState => withPeople(state, [userId]);

/** Each person takes part once, in the role that they got first. */
export function addParticipant(
  state: EditorState,
  { id }: Person,
  role: string = DispatchAction.Participant,
): EditorState {
  if (state.initialParticipants.some((participant) => participant.id === id)) return state;
  return { ...state, initialParticipants: [...state.initialParticipants, { id, role }] };
}

export const removeParticipant = (state: EditorState, userId: string): EditorState => ({
  ...state,
  initialParticipants: state.initialParticipants.filter(({ id }) => id !== userId),
});

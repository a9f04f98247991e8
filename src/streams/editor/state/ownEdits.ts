import type { OutboxItem } from "../../../core/outbox/OutboxItem";
import { realChanges } from "../../../core/support/documents/recordChanges";
import { addressFields, ownEntryOf } from "../../../dispatch/address/newAddress";
import { Dispatch, type DispatchTransport } from "../../../dispatch/record/Dispatch";
import { writtenFields } from "../../../dispatch/record/writtenFields";
import { beforeEdit, contested, type WaitingDispatch } from "../../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../../dispatch/service/LocalDispatches";
import {
  asDispatch,
  type DispatchEdit,
  withEdit,
  withStoredFiles,
} from "../../../dispatch/service/waitingRecords";
import { BodyRequirement } from "../../../dispatch/trackers/BodyRequirement";
import { isAttachment, storedBlocks } from "../blocks/blockList";
import { startingBlocks } from "../blocks/startingBlocks";
import { addressOf, blankState, type EditorState, type Participant, withoutHiddenTimes } from "./EditorState";
import { baseOf, loaded } from "./startState";

/** What stands on the screen of a new dispatch's body, also where its tracker has written it. */
function shownBody({ dispatch, blocks, trackerOptions }: EditorState): Partial<Dispatch> {
  const hasText = trackerOptions?.body !== BodyRequirement.None;
  const shown = (blocks ?? startingBlocks(dispatch, trackerOptions)).filter(
    (block) => hasText || isAttachment(block),
  );
  const isWritten = blocks !== undefined || shown.some(({ content }) => content);
  return {
    body: undefined,
    blocks: undefined,
    materializedBlocks: isWritten ? storedBlocks(shown) : undefined,
  };
}

/** The dispatch as it stands in the editor. */
export function writtenDispatch(state: EditorState): DispatchTransport {
  const { dispatch, blocks } = state;
  const body = dispatch.id ? blocks && { materializedBlocks: storedBlocks(blocks) } : shownBody(state);
  const address = addressOf(state);
  return Dispatch.toTransport({
    ...dispatch,
    ...(address.state === "ready" && addressFields(address)),
    ...(!dispatch.id && withoutHiddenTimes(state)),
    ...body,
  });
}

/** What somebody changed of a stored dispatch; all else stays as others have it. */
export function editOf(state: EditorState, userId?: string): WaitingDispatch | undefined {
  const { found = {}, dispatch } = state;
  const written = writtenDispatch(state);
  const { swimlaneId, when, trackerName, displayFormat } = written;
  const owner = swimlaneId ? found.userId : (userId ?? written.userId);
  const changes = realChanges(found, writtenFields({ ...written, userId: owner }));
  if (Object.keys(changes).length === 0) return undefined;
  return {
    ...changes,
    id: dispatch.id,
    swimlaneId,
    found,
    // The times of a dispatch are those of its day.
    ...(("startTime" in changes || "endTime" in changes) && { when }),
    ...("trackerId" in changes && { trackerName, displayFormat }),
  };
}

/**
 * A stored dispatch to write on: as the server has it now, with what this device has changed and not sent yet. Where
 * somebody else changed the same, their version stands beside it.
 */
export function editedState(
  state: EditorState,
  stored: Dispatch,
  waiting: readonly OutboxItem<WaitingDispatch>[],
  draft?: EditorState,
): EditorState {
  const edits: (DispatchEdit & Pick<OutboxItem<WaitingDispatch>, "tried">)[] = [...waiting];
  const unfinished = draft && editOf(draft);
  if (unfinished) edits.push({ content: unfinished, files: [], tried: waiting[0]?.tried });
  // What is on its way already will be there before this one is.
  const now = withStoredFiles(LocalDispatches.current(stored, waiting));
  const sent = waiting.reduce(withEdit, now);
  const isContested = edits.some((edit) => contested(now, edit).length > 0) || draft?.theirs;
  return {
    ...loaded(state, edits.reduce(withEdit, now)),
    ...(draft && {
      choices: draft.choices,
      initialParticipants: draft.initialParticipants,
      replaced: draft.replaced,
    }),
    // What its author chose since is computed anew.
    base: { ...baseOf(sent), isStored: true, settledFor: sent.trackerId ?? null },
    // What an earlier attempt has stored is changed with the rest, and can be taken back with it.
    found: Object.assign(writtenFields(now), ...waiting.map((item) => beforeEdit(now, item)), {
      updatedAt: stored.updatedAt,
    }),
    theirs: isContested ? stored : undefined,
  };
}

/** A dispatch that the server doesn't have yet, to write on. */
export function unsentState(items: readonly OutboxItem<WaitingDispatch>[]): EditorState {
  const [first] = items;
  const dispatch = Object.assign(asDispatch(first!), {
    id: undefined,
    programStatus: undefined,
    programId: undefined,
    // They stand beside it while it is written: who is taken off there must not be sent.
    participants: undefined,
  });
  const userIds = items.flatMap(({ content }) => content.userId ?? []);
  const state = loaded(blankState(), dispatch);
  return {
    ...state,
    base: {
      ...state.base,
      isStored: false,
      people: dispatch.swimlaneId ? undefined : userIds,
      // Nobody has asked its tracker yet.
      ...(first!.content.writer && {
        settledFor: undefined,
        ...ownEntryOf(userIds),
        ...first!.content.wished,
      }),
    },
    initialParticipants: (first!.content.participants as Participant[] | undefined) ?? [],
  };
}

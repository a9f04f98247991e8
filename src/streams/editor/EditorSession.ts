import { AppContext } from "../../core/server/AppContext";
import { nextId } from "../../core/support/ids";
import { Listeners } from "../../core/support/Listeners";
import { Dispatch, type DispatchValues } from "../../dispatch/record/Dispatch";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { DispatchLoadMachine } from "../../dispatch/service/DispatchLoadMachine";
import { DispatchSaveResult } from "../../dispatch/service/DispatchSaveResult";
import { tellIfRefused } from "../../dispatch/service/tellIfRefused";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import type { TrackerSchema } from "../../dispatch/trackers/TrackerSchema";
import { notices } from "../../ui/components/notices";
import { type BlockList, storedBlocks } from "./blocks/blockList";
import { startingBlocks } from "./blocks/startingBlocks";
import type { DispatchEditorCloseReason, DispatchEditorProps } from "./DispatchEditorOptions";
import { DraftKeeper } from "./DraftKeeper";
import { draftKey, readDraft } from "./drafts";
import { EditorUploads } from "./EditorUploads";
import { blankState, canSave, type EditorState } from "./state/EditorState";
import * as operations from "./state/operations";
import { loaded, processOptions } from "./state/startState";
import { trackerChosen, trackerLoaded } from "./state/trackerChoice";

type SaveReply = Parameters<NonNullable<DispatchEditorProps["onSave"]>>[0];

const sentLater = {
  id: "dispatch.sent-later",
  defaultMessage: "Not sent yet. It goes out by itself as soon as possible.",
};

/** Milliseconds after which a new editor opens the camera or the library, when it is asked to. */
const triggerDelay = 200;

/**
 * One dispatch while somebody writes it. It goes on when the editor has left the screen: a file that is stored only
 * then still belongs to what was written.
 */
export class EditorSession extends Listeners {
  readonly id = `editor${nextId()}`;
  /** Whom the outcome is told; the editor's latest properties. */
  host: DispatchEditorProps = {};
  /** Gives up a draft for an empty page. */
  startOver: () => void = () => {};
  private isOnScreen = false;
  private hasStarted = false;
  /** The block that somebody wrote in last: what they attach goes there. */
  activeBlock?: string;
  private current: EditorState;
  /** What was entered for trackers that were chosen before comes back with them. */
  private readonly valuesOf = new Map<string, DispatchValues>();
  private readonly givenValues: string;
  private hasFailed = false;
  readonly uploads = new EditorUploads(this);
  readonly draft: DraftKeeper;
  /** When the draft was written that this editor goes on with. */
  readonly continues?: number;

  constructor({ id, opts }: DispatchEditorProps) {
    super();
    const start = id || !opts ? blankState() : processOptions(opts);
    this.givenValues = JSON.stringify(start.dispatch.values ?? {});
    const key = draftKey({ id, opts });
    const draft = readDraft(key);
    this.continues = draft?.writtenAt;
    this.current = draft?.state ?? { ...start, trackerLoading: start.trackerLoading || Boolean(id) };
    this.draft = new DraftKeeper(key, () => this.current, Boolean(draft));
  }

  get state(): EditorState {
    return this.current;
  }

  change = <Args extends unknown[]>(
    operation: (state: EditorState, ...args: Args) => EditorState,
    ...args: Args
  ): void => {
    this.current = operation(this.current, ...args);
    this.draft.follow();
    this.tell();
  };

  /** The body as it stands in the editor. */
  get blocks(): BlockList {
    const { blocks, dispatch, trackerOptions } = this.current;
    return blocks ?? startingBlocks(dispatch, trackerOptions);
  }

  /** The editor appears on the screen. Answers with what to do when it leaves. */
  enter(): () => void {
    const { id, opts } = this.host;
    const { keep } = this.draft;
    this.isOnScreen = true;
    if (!this.hasStarted && !this.continues) {
      if (id) this.load();
      else if (opts?.triggerMedia) setTimeout(this.uploads.onTrigger, triggerDelay, opts.triggerMedia);
    }
    this.hasStarted = true;
    window.addEventListener("pagehide", keep);
    document.addEventListener("visibilitychange", keep);
    return () => {
      this.isOnScreen = false;
      keep();
      window.removeEventListener("pagehide", keep);
      document.removeEventListener("visibilitychange", keep);
    };
  }

  /** Fetches the stored dispatch that is to be changed or copied. */
  load = (): void => {
    const { id, opts } = this.host;
    const machine = new DispatchLoadMachine();
    machine.start({
      id: id!,
      onLoaded: (dispatch) => this.change(loaded, dispatch, opts?.clone),
      transition: ({ to }) => this.change((state) => ({ ...state, step: to })),
    });
    void machine.fetch();
  };

  /** Somebody chose a tracker, or none. */
  chooseTracker = (trackerId?: string): void => {
    const { trackerId: before, values } = this.current.dispatch;
    if (before && values) this.valuesOf.set(before, structuredClone(values));
    const next = (trackerId && this.valuesOf.get(trackerId)) || JSON.parse(this.givenValues);
    this.change(trackerChosen, trackerId);
    this.change(operations.dataChange, next);
  };

  /** The chosen tracker's form is there. */
  trackerChange = (_id: string, tracker: Tracker, schema?: TrackerSchema): void =>
    this.change(trackerLoaded, tracker, schema, Boolean(this.host.opts?.user));

  dataChange = (values: DispatchValues): void => this.change(operations.dataChange, values);

  addParticipant = (user: { id: string }, role: string = DispatchAction.Participant): void => {
    const { id } = this.current.dispatch;
    this.change(operations.addParticipant, user, role);
    // A new dispatch brings its participants with it.
    if (!id) return;
    void tellIfRefused(DispatchActionService.Instance.addForUser(id, user.id, role)).then(
      (isTaken) => isTaken || this.change(operations.removeParticipant, user.id),
    );
  };

  /** Takes one of their roles from somebody. */
  removeParticipant = (userId: string, role: string = DispatchAction.Participant): void => {
    const { id } = this.current.dispatch;
    this.change(operations.removeParticipant, userId);
    if (id) void tellIfRefused(DispatchActionService.Instance.removeForUser(id, userId, role));
  };

  save = (): void => {
    const { dispatch, blocks, recipients, initialParticipants } = this.current;
    if (this.current.busy || !canSave(this.current)) return;
    this.change((state) => ({ ...state, busy: true }));
    const transport = Dispatch.toTransport({
      ...dispatch,
      ...(blocks && { materializedBlocks: storedBlocks(blocks) }),
    });
    if (!dispatch.id && initialParticipants.length > 0) transport.participants = initialParticipants;
    // A stored dispatch stays one person's; the others get one of their own.
    const owner = recipients.find((id) => id === dispatch.userId) ?? recipients[0] ?? AppContext.userId;
    const others = recipients.filter((id) => id !== owner);
    if (dispatch.id && others.length > 0) {
      DispatchBatchSaver.saveDispatch(transport, [owner], this.result);
      DispatchBatchSaver.saveDispatch({ ...transport, id: undefined }, others);
    } else {
      DispatchBatchSaver.saveDispatch(transport, [owner, ...others], this.result);
    }
    this.draft.end();
    this.host.onSend?.();
  };

  result = (outcome: DispatchSaveResult, reply?: SaveReply): void => {
    const { dispatch } = this.current;
    if (outcome !== DispatchSaveResult.Error) {
      this.change((state) => ({ ...state, busy: false, completed: true }));
      this.close("save");
      this.host.onSave?.(reply, dispatch);
    } else if (!this.hasFailed) {
      this.hasFailed = true;
      notices.show(sentLater);
      this.close("discard");
      this.host.onSave?.(undefined, dispatch);
    }
  };

  /** What was written is not wanted any more. */
  discard = (): void => {
    this.draft.end();
    this.close("discard");
  };

  /** An editor that has left the screen closes nothing: its host may show another one by now. */
  close = (reason: DispatchEditorCloseReason = "discard", id?: string): void => {
    this.change(operations.options, false);
    if (this.isOnScreen) this.host.close?.(reason, id);
  };
}

import { isUnderWay, todayHere } from "../../core/support/dates/calendarDay";
import { dayjs } from "../../core/support/dates/dates";
import { followClock } from "../../core/support/dates/followClock";
import { exists } from "../../core/support/documents/isMissing";
import { Listeners } from "../../core/support/events/Listeners";
import { nextId } from "../../core/support/records/ids";
import { ContentBlocks } from "../../dispatch/record/ContentBlocks";
import type { Dispatch, DispatchTransport, DispatchValues } from "../../dispatch/record/Dispatch";
import { DispatchSecurity } from "../../dispatch/record/DispatchSecurity";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { DispatchLoadMachine } from "../../dispatch/service/DispatchLoadMachine";
import { DispatchLoadState } from "../../dispatch/service/DispatchLoadState";
import { DispatchSaveResult } from "../../dispatch/service/DispatchSaveResult";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { tellIfRefused } from "../../dispatch/service/tellIfRefused";
import { withStoredFiles } from "../../dispatch/service/waitingRecords";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import { say } from "../../locales/say";
import { isJustBack } from "../../ui/layout/thrownPage";
import { notices } from "../../ui/notices/notices";
import type { BlockList } from "./blocks/blockList";
import { startingBlocks } from "./blocks/startingBlocks";
import type { DispatchEditorCloseReason, DispatchEditorProps } from "./DispatchEditorOptions";
import { DraftKeeper } from "./DraftKeeper";
import { draftKey, readDraft } from "./drafts";
import { EditorUploads } from "./EditorUploads";
import { HeldItems } from "./HeldItems";
import { offersParticipants } from "./menu/choices";
import {
  addressOf,
  blankState,
  canSave,
  type EditorState,
  withDispatch,
  withoutHiddenTimes,
} from "./state/EditorState";
import * as operations from "./state/operations";
import { editedState, editOf, unsentState, writtenDispatch } from "./state/ownEdits";
import { loaded, ownOfOne, processOptions } from "./state/startState";
import { trackerChosen, trackerLoaded } from "./state/trackerChoice";

type SaveReply = Parameters<NonNullable<DispatchEditorProps["onSave"]>>[0];

const sentLater = {
  id: "dispatch.sent-later",
  defaultMessage: "Not sent yet. It goes out by itself as soon as possible.",
};

/** What was done under a tracker. */
type LeftForm = Partial<Pick<EditorState, "isContinued" | "replaced">> & {
  values: DispatchValues;
};

/** Milliseconds after which a new editor opens the camera or the library, when it is asked to. */
const triggerDelay = 200;

/** What an editor begins with that is opened now. */
const startOf = ({ id, unsent, opts }: DispatchEditorProps): EditorState =>
  id || unsent || !opts ? blankState() : processOptions(opts);

/** One dispatch while somebody writes it, until the outbox has it. */
export class EditorSession extends Listeners {
  readonly id = `editor${nextId()}`;
  /** Whom the outcome is told; the editor's latest properties. */
  host: DispatchEditorProps;
  /** Another session takes the place of this one. */
  startOver: () => void = () => {};
  private isOnScreen = false;
  private hasStarted = false;
  /** The block that somebody wrote in last: what they attach goes there. */
  activeBlock?: string;
  private current: EditorState;
  /** What was done under trackers that were chosen before comes back with them. */
  private readonly left = new Map<string, LeftForm>();
  /** Who takes part wherever that is offered, also while a tracker is chosen that doesn't. */
  private participants: EditorState["initialParticipants"] = [];
  /** Somebody has filled in the form on the screen. */
  private hasEntered = false;
  private readonly givenValues: string;
  private readonly givenFeatures: EditorState["features"];
  private hasFailed = false;
  /** When somebody was last at it. */
  private usedAt = Date.now();
  readonly held = new HeldItems();
  readonly uploads = new EditorUploads(this);
  readonly draft: DraftKeeper;
  private readonly kept?: EditorState;
  private readonly isRead: boolean;
  /** When the draft was written that this editor goes on with. */
  readonly continues?: number;

  constructor(props: DispatchEditorProps) {
    super();
    this.host = props;
    const { id, unsent, opts } = props;
    const start = startOf(props);
    this.givenValues = JSON.stringify(start.dispatch.values ?? {});
    this.givenFeatures = start.features;
    const key = draftKey(props);
    const draft = readDraft(key);
    this.continues = draft?.writtenAt;
    this.kept = draft?.state;
    // What is stored may have changed since somebody began to write.
    this.isRead = Boolean(unsent || (id && !(opts?.clone && draft)));
    this.current = this.isRead ? { ...start, trackerLoading: true } : (draft?.state ?? start);
    if (draft && !id && !unsent && !draft.state.isDayChosen) {
      this.current = withDispatch(this.current, { when: start.dispatch.when });
    }
    this.draft = new DraftKeeper(key, () => this.current, this.handleTouch);
    if (!this.isRead) this.draft.start(Boolean(draft));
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

  private readonly handleTouch = (): void => {
    this.followDay();
    this.usedAt = Date.now();
  };

  /** An editor can stay open for days: who comes back to it writes an entry of today, as after a reload. */
  private readonly followDay = (): void => {
    const { dispatch, isDayChosen } = this.current;
    const { id, unsent } = this.host;
    const day = dispatch.when;
    if (id || unsent || isDayChosen || isUnderWay({ day, usedAt: this.usedAt })) return;
    const { when } = startOf(this.host).dispatch;
    if (when === day) return;
    this.draft.leaveOut(() => this.change((state) => withDispatch(state, { when })));
  };

  /** The body as it stands in the editor. */
  get blocks(): BlockList {
    const { blocks, dispatch, trackerOptions } = this.current;
    return blocks ?? startingBlocks(dispatch, trackerOptions);
  }

  /** A post of nothing. An entry, an answer, a question or an hour in the calendar needs no words, nor does a change. */
  get isBlank(): boolean {
    const written = writtenDispatch(this.current);
    const { id, batchId, trackerId, linkedId, serviceId, taskState, startTime } = written;
    const isMore = id || batchId || trackerId || linkedId || serviceId || taskState || startTime;
    if (isMore || exists(this.current.dispatch.values)) return false;
    return this.blocks.every((block) => ContentBlocks.isBlank({ ...block, content: block.content?.trim() }));
  }

  /** Nobody would miss anything if the editor closed now. */
  get isUntouched(): boolean {
    // A watch runs without a touch, and the camera can open by itself.
    const isGiven = this.host.hasResult || this.hasEntered || this.current.isReading;
    return !isGiven && !this.draft.hasWork();
  }

  /** The editor appears on the screen. Answers with what to do when it leaves. */
  enter(): () => void {
    const { keep } = this.draft;
    this.isOnScreen = true;
    if (!this.hasStarted) this.start();
    this.hasStarted = true;
    const stopFollowing = this.draft.followWindows(() => this.startOver());
    const stopClock = followClock(this.followDay);
    window.addEventListener("pagehide", keep);
    document.addEventListener("visibilitychange", keep);
    return () => {
      this.isOnScreen = false;
      stopFollowing();
      stopClock();
      keep();
      // Somebody only had a look at what waits.
      if (!this.draft.isKept) this.held.release();
      window.removeEventListener("pagehide", keep);
      document.removeEventListener("visibilitychange", keep);
    };
  }

  private start(): void {
    const { unsent, opts } = this.host;
    if (unsent) this.openUnsent(unsent);
    else if (this.isRead) this.load();
    else if (this.continues) void this.uploads.find();
    else if (opts?.triggerMedia && !isJustBack()) {
      setTimeout(this.uploads.onTrigger, triggerDelay, opts.triggerMedia);
    }
  }

  /** Fetches the stored dispatch that is to be changed or copied. */
  load = (): void => {
    const { id, known } = this.host;
    const machine = new DispatchLoadMachine();
    machine.start({
      id: id!,
      useCache: false,
      onLoaded: (dispatch) => this.open(dispatch),
      transition: ({ to }) => {
        // Without a line the latest that is known here must do. What others changed since shows when it is sent.
        const isOpened = to === DispatchLoadState.Failed && known;
        this.change((state) => ({ ...state, step: isOpened ? DispatchLoadState.Ready : to }));
        if (isOpened) this.open(LocalDispatches.stored(known));
      },
    });
    void machine.fetch();
  };

  private open(stored: Dispatch): void {
    if (this.host.opts?.clone) this.change(loaded, withStoredFiles(LocalDispatches.current(stored)), true);
    else {
      // Earlier edits are on their way, and this one follows them.
      const edits = LocalDispatches.itemsOf(stored).filter(({ isWithdrawn }) => !isWithdrawn);
      const waiting = this.held.take(edits.slice(-1));
      // The draft may have another tracker by now: what is stored comes back with its own.
      this.remember(editedState(this.current, stored, waiting));
      this.change(editedState, stored, waiting, this.kept);
    }
    this.draft.start(Boolean(this.kept));
    void this.uploads.find();
  }

  private openUnsent(itemId: string): void {
    const items = this.held.take(LocalDispatches.itemsOf({ id: itemId }));
    // It has gone out in this moment.
    if (items.length === 0) {
      this.close();
      return;
    }
    const unsent = unsentState(items);
    this.remember(unsent);
    this.change(() => this.kept ?? unsent);
    this.draft.start(Boolean(this.kept));
    void this.uploads.find();
  }

  private remember(state: EditorState): void {
    const { isContinued, replaced, initialParticipants, trackerOptions = {} } = state;
    const { id, trackerId, values = {} } = state.dispatch;
    // An empty list is somebody's choice only where they could make one.
    if (id || initialParticipants.length > 0 || offersParticipants(trackerOptions)) {
      this.participants = initialParticipants;
    }
    if (trackerId) this.left.set(trackerId, { values, isContinued, replaced });
  }

  /** Somebody chose a tracker, or none. */
  chooseTracker = (trackerId?: string): void => {
    this.remember({ ...this.current, isContinued: this.current.isContinued || this.hasEntered });
    this.hasEntered = false;
    // Nobody sees values without a tracker.
    const given = trackerId || !this.host.opts?.tracker ? JSON.parse(this.givenValues) : {};
    const { values = given, ...form } = (trackerId && this.left.get(trackerId)) || {};
    // Another tracker may offer neither people nor participants.
    this.change((state) => {
      const writing = { ...operations.backToWriting(state), initialParticipants: this.participants };
      return { ...withDispatch(trackerChosen(writing, trackerId, this.givenFeatures), { values }), ...form };
    });
  };

  /** The chosen tracker's form is there. */
  trackerChange = (_id: string, tracker: Tracker): void =>
    this.draft.leaveOut(() => this.change(trackerLoaded, tracker, Boolean(this.host.opts?.user)));

  /** A form stays on the screen until that of the next tracker is there: what is typed meanwhile is its own. */
  dataChange = (
    values: DispatchValues,
    isEntered: boolean,
    trackerId: string,
    replaced?: EditorState["replaced"],
  ): void => {
    if (trackerId === this.current.dispatch.trackerId) {
      this.hasEntered = isEntered;
      this.change(operations.dataChange, values, replaced);
    } else {
      const before = this.left.get(trackerId);
      const isContinued = isEntered || before?.isContinued;
      this.left.set(trackerId, { ...before, values, replaced, isContinued });
    }
  };

  /** Its author posts it without the tracker or the swimlane that isn't there for them. */
  goWithout = (): void => {
    const address = addressOf(this.current);
    if (address.state === "refused" && address.reason === "tracker") this.chooseTracker();
    else this.change(operations.withoutRefused);
  };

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

  /** Hands the dispatch to the outbox, which keeps it over reloads and lost lines: the editor has done its work. */
  save = (): void => {
    const address = addressOf(this.current);
    if (!canSave(this.current) || address.state !== "ready") return;
    const { dispatch, initialParticipants } = this.current;
    const transport = writtenDispatch(this.current);
    // A stored dispatch stays one person's; the others get one of their own.
    const people = address.lane ? address.people.slice(0, 1) : address.people;
    const owner = people.find((id) => id === dispatch.userId) ?? people[0]!;
    const others = people.filter((id) => id !== owner);
    if (dispatch.id) {
      const edit = editOf(this.current, owner);
      if (edit) this.send(edit, [owner], this.result, this.held.items);
      else this.held.drop();
      // Theirs are new: an entry without a level is the org's.
      const entry = {
        ...transport,
        ...ownOfOne(transport),
        ...withoutHiddenTimes(this.current),
        security: address.level ?? DispatchSecurity.Org,
      };
      if (others.length > 0) this.send(entry, others);
    } else {
      if (initialParticipants.length > 0) transport.participants = initialParticipants;
      this.send(transport, [owner, ...others], this.result, this.held.items);
    }
    this.held.leave();
    this.draft.end();
    this.change((state) => ({ ...state, completed: true }));
    this.host.onSend?.();
    this.close("save");
    // Streams leave it out until then, and one's own calendar what is for others: it would go without a word.
    const { isDayChosen, choices } = this.current;
    if ((isDayChosen || choices.people?.length) && dispatch.when > todayHere()) {
      notices.show({ text: `${say("tab.planned", "Planned")}: ${dayjs(dispatch.when).format("ll")}` });
    }
  };

  private send(
    dispatch: DispatchTransport,
    userIds: string[],
    result?: typeof this.result,
    earlier?: typeof this.held.items,
  ): void {
    DispatchBatchSaver.saveDispatch(dispatch, userIds, result, this.uploads.files, earlier);
  }

  private readonly result = (outcome: DispatchSaveResult, reply?: SaveReply): void => {
    if (outcome !== DispatchSaveResult.Error) {
      this.host.onSave?.(reply, this.current.dispatch);
    } else if (!this.hasFailed) {
      this.hasFailed = true;
      notices.show(sentLater);
    }
  };

  /** What was written is not wanted any more. */
  discard = (): void => {
    this.uploads.discard();
    this.draft.end();
    this.held.release();
    this.close("discard");
  };

  /** Another session begins anew in its place. */
  handOver(): void {
    this.draft.end();
    this.held.leave();
  }

  /** What was written goes, for what is stored or an empty page. */
  discardDraft = (): void => {
    this.uploads.discard();
    this.startOver();
  };

  /** Somebody else's version stays as it is. */
  takeTheirs = (): void => {
    this.held.drop();
    this.discardDraft();
  };

  /** An editor that has left the screen closes nothing: its host may show another one by now. */
  close = (reason: DispatchEditorCloseReason = "discard", id?: string): void => {
    this.change(operations.options, false);
    if (this.isOnScreen) this.host.close?.(reason, id);
  };
}

import { only, realChanges, sameInput, without } from "../support/documents/recordChanges";
import { Listeners } from "../support/events/Listeners";
import { Log } from "../support/Log";
import type { UnfinishedKind } from "../unfinished/UnfinishedKind";
import { UnfinishedWork } from "../unfinished/UnfinishedWork";
import { looks } from "./looks";
import { type Fields, mergeFields } from "./mergeFields";
import type { RecordDraft } from "./RecordDraft";
import { type Draft, type Place, RecordGone, saveChanges } from "./saveChanges";

/** Where a record is stored that people edit for a while. */
export type EditedPlace<Stored extends object> = Place<Stored> & {
  /** By what its draft is kept on the device. */
  kind: UnfinishedKind;
  key: string;
  /** What its author calls it, where its own name doesn't tell. */
  name?: string;
  /** Hears when the record was changed in another window. Answers with the way to stop. */
  listen?: (onChange: () => void) => () => void;
};

type KeptDraft = Draft & {
  /** Why some of the changed fields can't be saved as they are. */
  faults: Readonly<Record<string, string>>;
};

const untouched: KeptDraft = { changes: {}, from: {}, faults: {} };

type State<Stored> = {
  /** The record as the server had it. */
  view: Stored;
  progress?: "saving" | "gone";
  failure?: Error;
};

/** A record while somebody works on it. What they change outlives a reload, and is the same in all windows. */
export class EditedRecord<Stored extends { name?: string | null }> extends Listeners {
  private readonly work: UnfinishedWork<KeptDraft>;
  private shown?: { state: State<Stored>; kept: KeptDraft; draft: RecordDraft<Stored> };
  private state: State<Stored>;
  private latestReading?: Promise<unknown>;
  /** The fields that are being stored. */
  private sending: readonly string[] = [];
  private saving?: Promise<boolean>;

  constructor(
    private readonly place: EditedPlace<Stored>,
    view: Stored,
    private readonly onSaved: (record: Stored, before: Stored) => void = () => {},
  ) {
    super();
    this.state = { view };
    this.work = new UnfinishedWork(place.kind, place.key);
  }

  readonly follow = (listener: () => void) => {
    looks.resume(this.place, () => this.readAnew());
    const leave = [
      this.listen(listener),
      this.work.listen(listener),
      this.place.listen?.(() => void this.readAnew().catch(Log.error)),
    ];
    return () => {
      for (const stop of leave) stop?.();
    };
  };

  readonly draft = (): RecordDraft<Stored> => {
    const { state, kept } = this;
    if (this.shown?.state !== state || this.shown.kept !== kept) {
      this.shown = { state, kept, draft: this.describe() };
    }
    return this.shown.draft;
  };

  get view(): Stored {
    return this.state.view;
  }

  private get kept(): KeptDraft {
    const content = this.work.read()?.content;
    return content?.changes ? content : untouched;
  }

  private keep({ changes, from, faults, sent }: KeptDraft): void {
    // What is typed back while a save is under way differs from what is being stored.
    const real = { ...realChanges(this.view as Fields, changes, sameInput), ...only(changes, this.sending) };
    const fields = Object.keys(real);
    if (fields.length === 0) this.work.drop();
    else {
      const draft = { changes: real, from: only(from, fields), faults: only(faults, fields), sent };
      this.work.keep(draft, this.place.name ?? this.view.name ?? undefined);
    }
  }

  private set(change: Partial<State<Stored>>): void {
    this.state = { ...this.state, ...change };
    this.tell();
  }

  private describe(): RecordDraft<Stored> {
    const { view, progress, failure } = this.state;
    const { changes, faults } = this.kept;
    return {
      record: { ...view, ...changes },
      changes,
      isChanged: Object.keys(changes).length > 0,
      writtenAt: this.kept === untouched ? undefined : this.work.read()?.writtenAt,
      isSaving: progress === "saving",
      failure,
      isGone: progress === "gone",
      fault: Object.values(faults)[0],
      change: this.change,
      save: this.save,
      discard: this.discard,
      readAnew: this.readAnew,
    };
  }

  private readonly change = (given: Fields, fault?: string) => {
    const { changes, from, faults, sent } = this.kept;
    const fields = Object.keys(given);
    const all = (value: (field: string) => unknown) =>
      Object.fromEntries(fields.map((field) => [field, value(field)]));
    this.keep({
      // What is undefined would neither be sent nor kept on the device.
      changes: { ...changes, ...all((field) => given[field] ?? null) },
      from: { ...all((field) => (this.view as Fields)[field]), ...from },
      faults: { ...without(faults, fields), ...(fault && (all(() => fault) as Record<string, string>)) },
      sent,
    });
  };

  private readonly discard = () => {
    this.work.drop();
    const { isGone } = this.draft();
    this.set({ progress: isGone ? "gone" : undefined, failure: undefined });
  };

  private readonly save = (given: Fields = {}): Promise<boolean> => {
    const former = this.saving;
    if (former) this.change(given);
    const storeRest = (isStored: boolean) => isStored && (!this.draft().isChanged || this.store());
    const saving = (former ? former.then(storeRest) : this.store(given)).finally(() => {
      if (this.saving === saving) this.saving = undefined;
    });
    this.saving = saving;
    return saving;
  };

  private async store(given: Fields = {}): Promise<boolean> {
    // After a reload that came before the answer, the server may have the changes already.
    const before = { ...this.view, ...this.kept.from };
    this.change(given);
    if (this.draft().fault) return false;
    this.set({ progress: "saving", failure: undefined });
    let saved = this.kept.changes;
    /** What somebody went on from in fields in which others say something else by now. */
    let contested: Fields = {};
    this.sending = Object.keys(saved);
    try {
      const stored = await saveChanges(this.kept, this.place, (next) => {
        const fields = this.rebase(saved, next);
        contested = { ...contested, ...only(saved, fields) };
        saved = without(only(next.changes, Object.keys(saved)), fields);
      });
      if (!stored) {
        this.set({ progress: undefined });
        return false;
      }
      // A reading that is still on its way may be older.
      this.latestReading = undefined;
      this.sending = [];
      this.state = { view: stored };
      this.forget(saved, { ...saved, ...contested });
      this.tell();
      this.onSaved(stored, before);
      return true;
    } catch (failure) {
      Log.error(failure);
      this.set(
        failure instanceof RecordGone
          ? { progress: "gone" }
          : { progress: undefined, failure: failure as Error },
      );
      return false;
    } finally {
      this.sending = [];
    }
  }

  /**
   * Takes what became known of the changes on their way, and lays what was typed since over it. Answers the fields where
   * that says something else than others: the next save asks about these.
   */
  private rebase(before: Fields, { changes, from, sent }: Draft): readonly string[] {
    const kept = this.kept;
    const contested: string[] = [];
    const typed = { changes: only(kept.changes, Object.keys(before)), from: before };
    const both = mergeFields(changes, typed, this.place, ({ path, mine }) => {
      contested.push(path[0]!);
      return mine;
    });
    const fields = Object.keys(before).filter((field) => !contested.includes(field));
    this.keep({
      ...kept,
      changes: { ...kept.changes, ...only(both, fields) },
      from: { ...kept.from, ...only(from, fields) },
      sent: sent && only(sent, fields),
    });
    return contested;
  }

  /** What was typed while the save was under way stays to be saved, and goes on from `basis`. */
  private forget(saved: Fields, basis: Fields): void {
    const { changes, from, faults } = this.kept;
    const settled = Object.keys(saved).filter((field) => sameInput(changes[field], saved[field]));
    this.keep({ changes: without(changes, settled), from: { ...from, ...basis }, faults });
  }

  private readonly readAnew = async (): Promise<Stored | undefined> => {
    const reading = this.place.read();
    this.latestReading = reading;
    const now = await reading;
    if (this.latestReading === reading) this.set(now ? { view: now } : { progress: "gone" });
    return now;
  };
}

import type { AdminDataService } from "../../core/server/AdminDataService";
import { Listeners } from "../../core/support/Listeners";
import { Log } from "../../core/support/Log";
import { mergeJson } from "../../core/support/mergeJson";
import { contestedFields, only, realChanges, without } from "../../core/support/recordChanges";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { type AdminEntity, fetchEntity } from "./AdminEntity";
import type { FieldChanges, RecordDraft } from "./RecordDraft";

/** Fields that two admins changed since this one read them. */
export type Contest = {
  fields: readonly string[];
  theirs: AdminEntity;
  mine: FieldChanges;
  /** Says which fields stay as the other admin has them; nothing goes back to editing. */
  decide: (theirFields?: readonly string[]) => void;
};

type Draft = {
  changes: FieldChanges;
  /** What the changed fields held when they were changed. */
  from: FieldChanges;
  /** Why some of them can't be saved as they are. */
  faults: Readonly<Record<string, string>>;
};

const untouched: Draft = { changes: {}, from: {}, faults: {} };

type State = {
  /** The record as the server had it. */
  view: AdminEntity;
  progress?: "saving" | "failed" | "gone";
  contest?: Contest;
};

class RecordGone extends Error {}

/** A record while an admin works on it. What they change outlives a reload, and is the same in all windows. */
export class EditedRecord extends Listeners {
  private readonly work: UnfinishedWork<Draft>;
  private shown?: { state: State; kept: Draft; draft: RecordDraft };
  private state: State;
  private latestReading?: Promise<unknown>;

  constructor(
    private readonly model: AdminDataService,
    view: AdminEntity,
    private readonly onSaved: (record: AdminEntity) => void,
  ) {
    super();
    this.state = { view };
    this.work = new UnfinishedWork("record", `${model.path}/${view.id}`);
  }

  readonly follow = (listener: () => void) => {
    const leave = [
      this.listen(listener),
      this.work.listen(listener),
      this.model.listen((_, isElsewhere) => isElsewhere && this.readBack()),
    ];
    return () => {
      for (const stop of leave) stop();
    };
  };

  readonly draft = (): RecordDraft => {
    const { state, kept } = this;
    if (this.shown?.state !== state || this.shown.kept !== kept) {
      this.shown = { state, kept, draft: this.describe() };
    }
    return this.shown.draft;
  };

  get view(): AdminEntity {
    return this.state.view;
  }

  get contest(): Contest | undefined {
    return this.state.contest;
  }

  private get kept(): Draft {
    return this.work.read()?.content ?? untouched;
  }

  private keep({ changes, from, faults }: Draft): void {
    const real = realChanges(this.view, changes);
    const fields = Object.keys(real);
    if (fields.length === 0) this.work.drop();
    else {
      const draft = { changes: real, from: only(from, fields), faults: only(faults, fields) };
      this.work.keep(draft, this.view.name ?? undefined);
    }
  }

  private set(change: Partial<State>): void {
    this.state = { ...this.state, ...change };
    this.tell();
  }

  private describe(): RecordDraft {
    const { view, progress } = this.state;
    const { changes, faults } = this.kept;
    return {
      record: { ...view, ...changes },
      changes,
      isChanged: Object.keys(changes).length > 0,
      isSaving: progress === "saving",
      hasFailed: progress === "failed",
      isGone: progress === "gone",
      fault: Object.values(faults)[0],
      change: this.change,
      save: this.save,
      discard: this.discard,
    };
  }

  private readonly change = (given: FieldChanges, fault?: string) => {
    const { changes, from, faults } = this.kept;
    const fields = Object.keys(given);
    const all = (value: (field: string) => unknown) =>
      Object.fromEntries(fields.map((field) => [field, value(field)]));
    this.keep({
      // What is undefined would neither be sent nor kept on the device.
      changes: { ...changes, ...all((field) => given[field] ?? null) },
      from: { ...all((field) => this.view[field]), ...from },
      faults: { ...without(faults, fields), ...(fault && (all(() => fault) as Record<string, string>)) },
    });
  };

  private readonly discard = () => {
    this.work.drop();
    this.set({ progress: undefined });
  };

  private readonly save = async (given: FieldChanges = {}): Promise<boolean> => {
    if (this.state.progress === "saving") return false;
    this.change(given);
    if (this.draft().fault) return false;
    this.set({ progress: "saving" });
    try {
      const isStored = await this.store(this.kept);
      this.set({ progress: undefined });
      return isStored;
    } catch (failure) {
      Log.error(failure);
      this.set({ progress: failure instanceof RecordGone ? "gone" : "failed" });
      return false;
    }
  };

  private async store({ changes, from }: Draft): Promise<boolean> {
    const now = await fetchEntity(this.model, this.view.id);
    if (!now) throw new RecordGone();
    const { copies } = this.model;
    const versions = mergeVersions(from, now, changes, Object.keys(copies));
    const theirFields = await this.settleContest(versions);
    if (!theirFields) return false;
    const theirCopies = Object.keys(copies).filter((copy) => theirFields.includes(copies[copy]!));
    const mine = this.model.forEditing({
      ...versions.mine,
      ...only(versions.theirs, [...theirFields, ...theirCopies]),
    });
    const record: AdminEntity = { ...now, ...mine };
    await update(this.model, record, mine);
    this.state = { ...this.state, view: record };
    this.forget(changes);
    this.onSaved(record);
    void this.readBack(mine);
    return true;
  }

  /**
   * Another window may have changed the record, and the server works things out from what is saved, such as when a
   * schedule comes round next.
   */
  private async readBack(saved: FieldChanges = {}): Promise<void> {
    const { view } = this;
    const reading = fetchEntity(this.model, view.id).catch(() => view);
    this.latestReading = reading;
    const now = await reading;
    if (this.latestReading !== reading) return;
    this.set(now ? { view: { ...now, ...saved } } : { progress: "gone" });
  }

  /** What was typed while the save was under way stays to be saved. */
  private forget(saved: FieldChanges): void {
    const { changes, from, faults } = this.kept;
    const settled = Object.keys(changes).filter((field) => changes[field] === saved[field]);
    const stored = only(this.view, Object.keys(saved));
    this.keep({ changes: without(changes, settled), from: { ...from, ...stored }, faults });
  }

  /** Answers the fields in which the other admin's change holds, or nothing when this one wants to go on. */
  private async settleContest({ fields, theirs, mine }: Omit<Contest, "decide">) {
    if (fields.length === 0) return [];
    const theirFields = await new Promise<readonly string[] | undefined>((decide) =>
      this.set({ contest: { fields, theirs, mine, decide } }),
    );
    this.set({ contest: undefined });
    return theirFields;
  }
}

/** Two admins can work on different parts of a document: each version then has what the other one changed, too. */
function mergeVersions(
  from: FieldChanges,
  now: AdminEntity,
  changes: FieldChanges,
  copies: readonly string[],
): Omit<Contest, "decide"> {
  const contested = (theirs: FieldChanges, mine: FieldChanges) =>
    contestedFields(from, theirs, mine).filter((field) => !copies.includes(field));
  const versionOf = (side: "mine" | "theirs") =>
    contested(now, changes).map((field) => {
      const versions = { from: from[field], mine: changes[field], theirs: now[field] };
      return [field, mergeJson(versions, side) ?? versions[side]];
    });
  const mine = { ...changes, ...Object.fromEntries(versionOf("mine")) };
  const theirs = { ...now, ...Object.fromEntries(versionOf("theirs")) };
  return { fields: contested(theirs, mine), mine, theirs };
}

/** The answer to an update can get lost after the server has acted: then the record itself tells. */
async function update(model: AdminDataService, record: AdminEntity, mine: FieldChanges): Promise<void> {
  try {
    await model.update(record);
  } catch (failure) {
    const now = await fetchEntity(model, record.id).catch(() => undefined);
    const isStored = now && Object.keys(mine).length > 0 && Object.keys(realChanges(now, mine)).length === 0;
    if (!isStored) throw failure;
  }
}

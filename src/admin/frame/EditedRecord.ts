import type { AdminDataService } from "../../core/server/AdminDataService";
import { acceptedOrThrow } from "../../core/server/accepted";
import { Log } from "../../core/support/Log";
import { type AdminEntity, fetchEntity } from "./AdminEntity";
import type { FieldChanges, RecordDraft } from "./RecordDraft";
import { contestedFields, realChanges, without } from "./recordChanges";

/** Fields that two admins changed since this one read them. */
export type Contest = {
  fields: readonly string[];
  theirs: AdminEntity;
  mine: FieldChanges;
  /** Says which fields stay as the other admin has them; nothing goes back to editing. */
  decide: (theirFields?: readonly string[]) => void;
};

type State = {
  /** The record as the server had it. */
  view: AdminEntity;
  changes: FieldChanges;
  faults: Readonly<Record<string, string>>;
  progress?: "saving" | "failed";
  contest?: Contest;
};

/** A record while an admin works on it. */
export class EditedRecord {
  private readonly listeners = new Set<() => void>();
  private state: State;
  private current: RecordDraft;

  constructor(
    private readonly model: AdminDataService,
    view: AdminEntity,
    private readonly onSaved: (record: AdminEntity) => void,
  ) {
    this.state = { view, changes: {}, faults: {} };
    this.current = this.describe();
  }

  readonly listen = (listener: () => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly draft = () => this.current;

  get view(): AdminEntity {
    return this.state.view;
  }

  get contest(): Contest | undefined {
    return this.state.contest;
  }

  private set(change: Partial<State>): void {
    this.state = { ...this.state, ...change };
    this.current = this.describe();
    for (const listener of this.listeners) listener();
  }

  private describe(): RecordDraft {
    const { view, changes, faults, progress } = this.state;
    return {
      record: { ...view, ...changes },
      changes,
      isChanged: Object.keys(changes).length > 0,
      isSaving: progress === "saving",
      hasFailed: progress === "failed",
      fault: Object.values(faults)[0],
      change: this.change,
      save: this.save,
      discard: this.discard,
    };
  }

  private readonly change = (given: FieldChanges, fault?: string) => {
    const { view, changes, faults } = this.state;
    const fields = Object.keys(given);
    this.set({
      changes: realChanges(view, { ...changes, ...given }),
      faults: {
        ...without(faults, fields),
        ...(fault && Object.fromEntries(fields.map((field) => [field, fault]))),
      },
    });
  };

  private readonly discard = () => this.set({ changes: {}, faults: {}, progress: undefined });

  private readonly save = async (given: FieldChanges = {}): Promise<boolean> => {
    if (this.state.progress === "saving") return false;
    this.change(given);
    if (this.current.fault) return false;
    this.set({ progress: "saving" });
    try {
      const isStored = await this.store(this.state.changes);
      this.set({ progress: undefined });
      return isStored;
    } catch (failure) {
      Log.error(failure);
      this.set({ progress: "failed" });
      return false;
    }
  };

  private async store(changes: FieldChanges): Promise<boolean> {
    const now = await fetchEntity(this.model, this.view.id);
    if (!now) throw new Error("The record is gone");
    const theirFields = await this.settleContest(now, changes);
    if (!theirFields) return false;
    const mine = without(changes, theirFields);
    const record: AdminEntity = { ...now, ...mine };
    await update(this.model, record, mine);
    // What was typed while the save was under way stays to be saved.
    const typedSince = Object.entries(this.state.changes).filter(
      ([field, value]) => changes[field] !== value,
    );
    this.set({ view: record, changes: realChanges(record, Object.fromEntries(typedSince)) });
    this.onSaved(record);
    return true;
  }

  /** Answers the fields in which the other admin's change holds, or nothing when this one wants to go on. */
  private async settleContest(theirs: AdminEntity, mine: FieldChanges) {
    const fields = contestedFields(this.view, theirs, mine);
    if (fields.length === 0) return [];
    const theirFields = await new Promise<readonly string[] | undefined>((decide) =>
      this.set({ contest: { fields, theirs, mine, decide } }),
    );
    this.set({ contest: undefined });
    return theirFields;
  }
}

/** The answer to an update can get lost after the server has acted: then the record itself tells. */
async function update(model: AdminDataService, record: AdminEntity, mine: FieldChanges): Promise<void> {
  try {
    await acceptedOrThrow(model.update(record));
  } catch (failure) {
    const now = await fetchEntity(model, record.id).catch(() => undefined);
    const isStored = now && Object.keys(mine).length > 0 && Object.keys(realChanges(now, mine)).length === 0;
    if (!isStored) throw failure;
  }
}

import { ContentKind } from "../../core/programs/ContentKind";
import {
  type LockScope,
  type ProgramTaskItem,
  type ProgramVariant,
  variantFromHandleFromList,
} from "../../core/programs/ProgramPlan";
import { ProgramStatus } from "../../core/programs/ProgramStatus";
import { UnlockSchedule } from "../../core/programs/UnlockSchedule";
import { AppContext } from "../../core/server/AppContext";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { checkDateMask, checkRule, resultListFromDispatchList } from "../../dispatch/tasks/taskCompletion";

/** One thing to do, and the entry with which it was done. */
export type TaskMark = { status: ProgramStatus; dispatch?: Dispatch };

export type ProgramTask = {
  item: ProgramTaskItem;
  variant?: ProgramVariant;
  kind: ContentKind;
  marks: TaskMark[];
};

export type TaskScope = {
  variants?: readonly ProgramVariant[];
  /** Missing while they aren't known: then nothing counts as still to be done, and as done only what was written here. */
  dispatches?: readonly Dispatch[];
  /** "YYYY-MM-DD" */
  date: string;
  /** Whom the locks concern; without it they concern everybody. */
  lockScope?: LockScope;
  /** Series show some of their tasks whatever their locks, conditions or day masks say. */
  ignore?: readonly ("locks" | "rules" | "masks")[];
};

type Items = readonly (ProgramTaskItem | null)[] | null | undefined;

/** Locks may leave admins out. */
export const isAlowed = (isUnlocked: boolean, lockScope?: LockScope): boolean =>
  isUnlocked || (lockScope === "users" && AppContext.isAdmin);

/** What is to be done once that day. */
export function singleTasks(items: Items, scope: TaskScope): ProgramTask[] {
  return present(items, scope).map((task) => ({ ...task, marks: marksOf(task, scope, () => 1) }));
}

/** What is to be done several times, or on some days only. */
export function groupedTasks(
  items: Items,
  scope: TaskScope,
  countOf: (item: ProgramTaskItem, done: number) => number = plannedCount,
): ProgramTask[] {
  return present(items, scope)
    .filter(({ item }) => scope.ignore?.includes("masks") || checkDateMask(item, scope.date))
    .map((task) => ({ ...task, marks: marksOf(task, scope, (done) => countOf(task.item, done)) }));
}

/** As many marks as the plan names. */
const plannedCount = ({ count }: ProgramTaskItem) => (typeof count === "number" ? count : 0);

/** As many marks as the plan names or as were done, and at least one. */
export const shownCount = ({ count }: ProgramTaskItem, done: number) =>
  Math.max(Number(count) || 0, done) || 1;

type PlannedTask = Omit<ProgramTask, "marks">;

function present(items: Items, { variants, date, ignore }: TaskScope): PlannedTask[] {
  return (Array.isArray(items) ? items : [])
    .filter((item): item is ProgramTaskItem => Boolean(item))
    .map((item) => {
      const variant = variantFromHandleFromList(variants, item.variant);
      return { item, variant, kind: variant?.kind ?? ContentKind.Task };
    })
    .filter(({ variant }) => ignore?.includes("rules") || checkRule(variant, date));
}

function marksOf({ variant }: PlannedTask, scope: TaskScope, countOf: (done: number) => number): TaskMark[] {
  const { dispatches, date, lockScope, ignore } = scope;
  const known = dispatches ?? LocalDispatches.ownMissingIn({ dispatches: [], readAt: 0 });
  const done = resultListFromDispatchList(variant, known, date);
  const open = dispatches ? ProgramStatus.New : ProgramStatus.Unknown;
  const isLocked =
    !ignore?.includes("locks") && !isAlowed(UnlockSchedule.isIncluded(variant?.lock, date), lockScope);
  return Array.from({ length: countOf(done.length) }, (_, index) => ({
    status: isLocked ? ProgramStatus.Lock : done[index] ? ProgramStatus.Complete : open,
    dispatch: done[index],
  }));
}

export const isDone = ({ marks }: ProgramTask): boolean =>
  marks.length > 0 && marks.every(({ status }) => status === ProgramStatus.Complete);

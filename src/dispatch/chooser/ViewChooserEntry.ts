import type { ProgramQueryPage } from "../../core/programs/programQuery";
import type { SessionService } from "../../core/server/SessionService";
import {
  anything,
  flag,
  listOf,
  number,
  record,
  type Shape,
  text,
} from "../../core/support/documents/documentShape";

type ProgramRow = NonNullable<ProgramQueryPage["entries"]>[number];

/** An enrolment of the member's own, or one that a program query found. */
export type ViewProgram = ReturnType<SessionService["getPrograms"]>[number] | ProgramRow;

/** A view of somebody's data, as the navigation options of an org name it. */
export type ViewChooserEntry = {
  /** For programs a template, filled from the program. */
  name?: string;
  id?: string;
  /** Icon class. */
  icon?: string;
  /** The entry is offered only while this condition holds for the member. */
  condition?: string;
  /** "program": a view of each of the member's programs. "query-program": one of each program that `list` finds. */
  kind?: string;
  default?: boolean;
  /** Paths that must hold a value on a program. */
  require?: readonly string[];
  limit?: number;
  /** What the view asks for. */
  query?: string;
  users?: string;
  swimlanes?: string;
  list?: string;
  /** The program that the entry stands for. */
  param?: ViewProgram;
};

/** Menus are written by people. */
export const viewEntries = listOf(
  record<ViewChooserEntry>(
    {
      name: text,
      id: text,
      icon: text,
      condition: text,
      kind: text,
      default: flag,
      require: listOf(text),
      limit: number,
      query: text,
      users: text,
      swimlanes: text,
      list: text,
      param: anything as Shape<NonNullable<ViewChooserEntry["param"]>>,
    },
    "condition",
  ),
);

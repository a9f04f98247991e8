import {
  anything,
  listOf,
  needing,
  record,
  type Shape,
  text,
} from "../../core/support/documents/documentShape";
import { isMissing } from "../../core/support/documents/isMissing";
import { FieldKind } from "../../ui/forms/FieldKind";
import { readonlyKinds } from "../../ui/forms/readonly/readonlyKinds";

type ScriptParameter = {
  name: string;
  title?: string;
  /** The kind of its form field; a text field unless given. */
  capture?: string;
  options?: unknown;
  default?: unknown;
};

/** What a menu says of the script that it offers. */
export type ScriptOptions = { script?: string; title?: string; params?: ScriptParameter[] };

export const scriptOptions = record<ScriptOptions>({
  script: text,
  title: text,
  params: listOf(
    needing(
      "name",
      record<ScriptParameter>({
        name: text,
        title: text,
        capture: text,
        options: anything as Shape<object>,
        default: anything as Shape<object>,
      }),
    ),
  ),
});

/** What these fields show before anybody touches them, which is an answer, too. */
const shownAtFirst: Record<string, unknown> = {
  [FieldKind.BOOLEAN]: false,
  [FieldKind.STATUS]: "retired",
  [FieldKind.ESTATUS]: "retired",
  [FieldKind.NUMERIC]: 0,
  [FieldKind.TIME_OFFSET]: 0,
};

export const fromDefaults = (params: readonly ScriptParameter[]): Record<string, unknown> =>
  Object.fromEntries(
    params.map(({ name, capture = "", default: start = shownAtFirst[capture] ?? null }) => [name, start]),
  );

/** Whether the script can run with what was entered. A number and a "no" are answers; a help text asks nothing. */
export const isComplete = (params: readonly ScriptParameter[], data: Record<string, unknown>): boolean =>
  params.every(
    ({ name, capture }) => Object.hasOwn(readonlyKinds, capture ?? FieldKind.FIELD) || isFilledIn(data[name]),
  );

function isFilledIn(value: unknown): boolean {
  if (isMissing(value)) return false;
  return typeof value !== "object" || Object.keys(value as object).length > 0;
}

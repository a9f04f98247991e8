import { useMemo } from "react";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import type { FieldList } from "../FieldWidgetProps";

/**
 * Nested specs with their list form, which stays the same between drawings. It has no place for a default, so
 * nested widgets show theirs but never write it.
 */
export function useListForms<Spec extends FieldSpec | null | undefined>(
  specs: readonly Spec[] | undefined,
): { spec: Spec; ls: FieldList }[] {
  return useMemo(
    () =>
      (Array.isArray(specs) ? specs : []).map((spec: Spec) => ({
        spec,
        ls: [spec?.title, spec?.path, spec?.kind || FieldKind.FIELD, spec?.opts],
      })),
    [specs],
  );
}

import type { AnyDocument } from "./GraphEndpoint";

/** The names under which a document's answer holds its records: "scripts". */
export function rootFields(document: AnyDocument | undefined): string[] {
  return (document?.definitions ?? []).flatMap((definition) =>
    definition.kind === "OperationDefinition"
      ? definition.selectionSet.selections.flatMap((field) =>
          field.kind === "Field" ? field.name.value : [],
        )
      : [],
  );
}

import { capitalized } from "../../core/support/texts/texts";
import { say } from "../../locales/say";
import { RelationKind } from "./RelationKind";

const names: Record<string, { id: string; text: string }> = {
  [RelationKind.Child]: { id: "relations.child", text: "Child" },
  [RelationKind.Parent]: { id: "relations.parent", text: "Parent" },
  [RelationKind.Spouse]: { id: "relations.spouse", text: "Spouse" },
  [RelationKind.Extended]: { id: "relations.extended-family", text: "Extended family" },
  [RelationKind.Sibling]: { id: "relations.sibling", text: "Sibling" },
};

/** What people call a kind of relation. */
export function relationName(kind: string): string {
  const name = names[kind];
  return name ? say(name.id, name.text) : capitalized(kind);
}

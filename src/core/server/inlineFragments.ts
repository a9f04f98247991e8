import { DocumentTransform } from "@apollo/client";
import { Kind, type SelectionNode, type SelectionSetNode, visit } from "graphql";

/**
 * Puts a document's fragments where they are used. A fragment names its type, and a server refuses the whole document
 * for a type that it calls otherwise.
 */
export const inlineFragments = new DocumentTransform((document) => {
  const fragments = new Map(
    document.definitions.flatMap((definition) =>
      definition.kind === Kind.FRAGMENT_DEFINITION ? [[definition.name.value, definition.selectionSet]] : [],
    ),
  );
  const fieldsOf = ({ selections }: SelectionSetNode): SelectionNode[] =>
    selections.flatMap((selection) =>
      selection.kind === Kind.FRAGMENT_SPREAD ? fieldsOf(fragments.get(selection.name.value)!) : selection,
    );
  return visit(document, {
    FragmentDefinition: () => null,
    SelectionSet: (fields) => ({ ...fields, selections: fieldsOf(fields) }),
  });
});

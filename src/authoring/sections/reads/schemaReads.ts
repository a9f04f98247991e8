/*
 * Lists which keys of a data definition are read, so that the tests can hold them against the
 * fields of the form that sets them.
 */
import type { DataDefinition } from "../../../people/users/DataSchema";
import type { FormReads, Read } from "./FormReads";

const definition: Read<DataDefinition> = {
  title: true,
  default: true,
  $template: true,
  template: "an older name of $template",
  properties: true,
};

export const schemaReads: readonly FormReads[] = [
  {
    of: "the data that are kept of people",
    list: "schema",
    path: "properties",
    read: definition,
    // For the console's raw data.
    unread: ["type"],
  },
];

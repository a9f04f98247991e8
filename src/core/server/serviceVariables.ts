import type { AnyDocument } from "./GraphEndpoint";
import type { ResultOf, VariablesOf } from "./graphql";

/** What a document answers, and the variables that a caller may give to it. */
export type ResultFor<Document> =
  NonNullable<Document> extends AnyDocument ? ResultOf<NonNullable<Document>> : never;
export type VariablesFor<Document> =
  NonNullable<Document> extends AnyDocument ? Partial<VariablesOf<NonNullable<Document>>> : never;

/**
 * The caller's variables over those of the service. They travel as JSON and so are copied as JSON, in which a
 * name without a value vanishes and leaves the service's own as it is.
 */
export function mergeVariables(own: object, given: object = {}): object {
  return { ...own, ...JSON.parse(JSON.stringify(given)) };
}

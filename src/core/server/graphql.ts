import { initGraphQLTada } from "gql.tada";
import type { introspection as adminContract } from "./contract/admin";
import type { introspection as userContract } from "./contract/user";

type Scalars = { DateTime: string; LocalDate: string; Long: number; Uuid: string };

/** A document for the user endpoint, its variables and result typed from contract/user.graphql. */
export const graphql = initGraphQLTada<{
  introspection: userContract;
  scalars: Scalars;
  disableMasking: true;
}>();

/** A document for the admin endpoint, typed from contract/admin.graphql. */
export const adminGraphql = initGraphQLTada<{
  introspection: adminContract;
  scalars: Scalars;
  disableMasking: true;
}>();

export type { ResultOf, VariablesOf } from "gql.tada";

/** Writes the type files of the server contract from contract/*.graphql. */
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { minifyIntrospection, outputIntrospectionFile } from "@gql.tada/internal";
import { buildSchema, introspectionFromSchema } from "graphql";

const folder = new URL("../src/core/server/contract/", import.meta.url);
mkdirSync(folder, { recursive: true });

for (const endpoint of ["user", "admin"]) {
  const schema = buildSchema(
    readFileSync(new URL(`../contract/${endpoint}.graphql`, import.meta.url), "utf8"),
  );
  const introspection = minifyIntrospection(introspectionFromSchema(schema));
  const types = outputIntrospectionFile(introspection, { fileType: ".d.ts", shouldPreprocess: true });
  // The client speaks to two schemas, so neither may declare itself the only one.
  const ownTypes = types.slice(0, types.indexOf("import * as gqlTada"));
  writeFileSync(new URL(`${endpoint}.d.ts`, folder), ownTypes);
}

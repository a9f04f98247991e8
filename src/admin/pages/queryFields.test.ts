import { expect, test } from "vitest";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

const modules = import.meta.glob<{ default?: { fields?: FieldSpec[] } }>(["./*.{ts,tsx}", "!./*.test.ts"], {
  eager: true,
});

test("queries and settings stand in the console as they are stored, not as prose with curly quotes", () => {
  const fields = Object.values(modules).flatMap((module) => module.default?.fields ?? []);
  const forMachines = fields.filter(({ path }) => /query|options|configuration/i.test(path));
  expect(forMachines.map(({ path }) => path)).toContain("dispatchQuery");
  expect(forMachines.filter(({ kind }) => kind === FieldKind.BLOCK)).toEqual([]);
});

import { expect, test } from "vitest";
import { spokenLanguage } from "../../../core/support/platform/spokenLanguage";
import { SchemaPaths } from "./SchemaPaths";

test("a schema's frame has a place for each value", () => {
  const schema = {
    properties: {
      name: { type: "string" },
      isMember: { type: "boolean" },
      address: { type: "object", properties: { rooms: { type: "number" }, streets: { type: "array" } } },
    },
  };
  expect(SchemaPaths.buildFrame(schema, true)).toEqual({
    name: "string",
    isMember: "boolean",
    address: { rooms: "number", streets: "array" },
  });
  expect(SchemaPaths.buildFrame(schema)).toEqual({
    name: undefined,
    isMember: undefined,
    address: { rooms: undefined, streets: undefined },
  });
  expect(SchemaPaths.buildFrame({})).toEqual({});
});

test("paths into schemas and stored documents", () => {
  expect(SchemaPaths.pathToSchema(["a", "b"])).toBe("properties.a.properties.b");
  expect(SchemaPaths.pathToQuery(["a", "b"])).toBe("$.a.b");
});

test.each([
  { stored: true, typed: "false", becomes: false },
  { stored: true, typed: "no", becomes: undefined },
  { stored: 3, typed: "4", becomes: 4 },
  { stored: 3, typed: "", becomes: null },
  { stored: 3, typed: "four", becomes: undefined },
  { stored: "3", typed: "4", becomes: "4" },
  { stored: "3", typed: "4", type: "number", becomes: 4 },
  { stored: undefined, typed: "true", type: "boolean", becomes: true },
  { stored: undefined, typed: '["a"]', type: "array", becomes: ["a"] },
  { stored: { a: 1 }, typed: '{"a":', becomes: undefined },
])("$stored changed to '$typed' (schema: $type) is $becomes", ({ stored, typed, type, becomes }) => {
  const node = type ? { type } : undefined;
  expect(SchemaPaths.readAs(SchemaPaths.typeOf(stored, node), typed)).toEqual(becomes);
});

test("numbers are typed as their writer's language has them", () => {
  spokenLanguage.code = "de";
  expect(["1,5", "1.200", "1e3"].map((text) => SchemaPaths.readAs("number", text))).toEqual([
    1.5, 1200, 1000,
  ]);
  spokenLanguage.code = "en";
});

import { expect, test } from "vitest";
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
    isMember: {},
    address: { rooms: "number", streets: "array" },
  });
  expect(SchemaPaths.buildFrame(schema)).toEqual({
    name: undefined,
    isMember: {},
    address: { rooms: undefined, streets: undefined },
  });
  expect(SchemaPaths.buildFrame({})).toEqual({});
});

test("paths into schemas and stored documents", () => {
  expect(SchemaPaths.pathToSchema(["a", "b"])).toBe("properties.a.properties.b");
  expect(SchemaPaths.pathToQuery(["a", "b"])).toBe("$.a.b");
});

import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { IconColorTable } from "../icons/IconColorTable";
import { aliasStyleSheet, glyphCodes } from "./aliasStyleSheet";
import { iconAliases } from "./iconAliases";
import { userColor } from "./userColors";

const fontSheet = (name: string) =>
  readFileSync(`node_modules/@fortawesome/fontawesome-free/css/${name}.min.css`, "utf8");
const codes = glyphCodes(fontSheet("fontawesome"), fontSheet("brands"));

test("the style sheet of icon aliases is the one that the table gives", () => {
  const written = readFileSync("src/ui/styles/iconAliases.css", "utf8");
  const rules = (sheet: string) => sheet.replace(/\s/g, "").split("}");
  expect(rules(written)).toEqual(rules(aliasStyleSheet(codes)));
});

test("every icon that documents can choose has a glyph", () => {
  const without = IconColorTable.Instance.iconNames().filter((name) => {
    const glyph = IconColorTable.iconClass(name)?.split(" ").at(-1);
    return glyph && !iconAliases[glyph] && !codes.has(glyph.replace("fa-", ""));
  });
  expect(without).toEqual([]);
});

test("users' colours go round the colour wheel", () => {
  expect([0, 120, 240].map(userColor)).toEqual(["#4f4fed", "#4fed4f", "#ed4f4f"]);
  expect(userColor(60)).toBe("#4feded");
});

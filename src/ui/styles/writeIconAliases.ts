/** Run with `npx tsx src/ui/styles/writeIconAliases.ts` after a change of iconAliases.ts. */
import { readFileSync, writeFileSync } from "node:fs";
import { aliasStyleSheet, glyphCodes } from "./aliasStyleSheet";

const sheets = ["fontawesome", "brands"].map((name) =>
  readFileSync(`node_modules/@fortawesome/fontawesome-free/css/${name}.min.css`, "utf8"),
);
writeFileSync("src/ui/styles/iconAliases.css", aliasStyleSheet(glyphCodes(...sheets)));

/** `npm run bench [name]`: runs the measurements and prints them beside what they should reach. */
import { readdirSync } from "node:fs";
import type { Row } from "../bench/Row";

const wanted = process.argv[2] ?? "";
const files = readdirSync("bench").filter((file) => file.endsWith(".bench.ts") && file.includes(wanted));

for (const file of files) {
  const { default: measure } = (await import(`../bench/${file}`)) as { default: () => Promise<Row[]> };
  console.log(`\n${file.replace(".bench.ts", "")}`);
  console.table(await measure());
}
process.exit();

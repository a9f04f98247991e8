import fc from "fast-check";
import { expect, test } from "vitest";
import { merge } from "./merge";

type Cell = { tile: string; title?: string; form: { property: string }; display?: { span: number } };
type Row = { cols: Cell[] };
type Step = { act: string; row: number; col: number; to: number; value: number };

const kinds = ["text", "chart", "field", "button"];
const cellsOf = (rows: readonly Row[]) => rows.flatMap(({ cols }) => cols);
const nameOf = ({ form }: Cell) => form.property;
const cell = (name: string, kind: number): Cell => ({
  tile: kinds[kind % 4]!,
  title: `Title ${name}`,
  form: { property: name },
  ...(kind > 4 && { display: { span: kind } }),
});

/** What an admin does on the canvas, one thing after the other. */
function edited(page: readonly Row[], steps: readonly Step[], who: string) {
  const rows = structuredClone(page) as Row[];
  const removed = new Set<string>();
  for (const [index, { act, row: at, col, to, value }] of steps.entries()) {
    const row = rows[at % rows.length]!;
    const chosen = row.cols[col % row.cols.length];
    if (act === "add row") rows.push({ cols: [] });
    else if (act === "add") row.cols.push({ tile: kinds[value % 4]!, form: { property: `${who}${index}` } });
    else if (!chosen) continue;
    else if (act === "rename") chosen.title = `${who} ${value}`;
    else if (act === "resize") chosen.display = { span: value };
    else {
      row.cols.splice(row.cols.indexOf(chosen), 1);
      if (act === "move") rows[to % rows.length]!.cols.push(chosen);
      else removed.add(nameOf(chosen));
    }
  }
  return { rows, removed };
}

const looks = fc.integer({ min: 1, max: 12 });
const pages = fc
  .array(fc.array(looks, { maxLength: 3 }), { minLength: 1, maxLength: 4 })
  .map((rows) => rows.map((cols, row) => ({ cols: cols.map((kind, col) => cell(`c${row}${col}`, kind)) })));
const acts = fc.constantFrom("add row", "add", "rename", "resize", "remove", "move", "move");
const steps = fc.array(
  fc.record({ act: acts, row: fc.nat(3), col: fc.nat(2), to: fc.nat(3), value: looks }),
  {
    minLength: 1,
    maxLength: 2,
  },
);

test("whatever two admins do to a page, each cell stands once, and what both left there stays", () => {
  fc.assert(
    fc.property(pages, steps, steps, (from, mySteps, theirSteps) => {
      const [mine, theirs] = [edited(from, mySteps, "m"), edited(from, theirSteps, "t")];
      let isAsked = false;
      const both = merge({ from, mine: mine.rows, theirs: theirs.rows }, (part) => {
        isAsked = true;
        return part.mine;
      }) as Row[];
      const names = cellsOf(both).map(nameOf);
      expect(new Set(names).size).toBe(names.length);
      // An answer may take something away.
      if (isAsked) return;
      const before = new Map(cellsOf(from).map((each) => [nameOf(each), each]));
      const left = [mine, theirs].flatMap(({ rows }) => cellsOf(rows));
      const expected = left.filter(
        (each) => ![mine, theirs].some(({ removed }) => removed.has(nameOf(each))),
      );
      expect(new Set(names)).toEqual(new Set(expected.map(nameOf)));
      for (const each of cellsOf(both)) {
        const versions = left.filter((other) => nameOf(other) === nameOf(each));
        for (const field of ["title", "display"] as const) {
          const changed = versions.find(
            (version) => JSON.stringify(version[field]) !== JSON.stringify(before.get(nameOf(each))?.[field]),
          );
          expect(each[field]).toEqual((changed ?? versions[0])![field]);
        }
      }
    }),
    // The same pairs in each run.
    { numRuns: 2000, seed: 1 },
  );
});

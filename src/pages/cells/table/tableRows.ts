/*
 * Turns folded series into the rows of a table. `tableRows` picks one of three shapes: listed
 * people, groups, or one row a series. The first two put a heading above each series and, where it
 * has a `vTotal`, a row of totals below. In all three, figures go through the `main` method of
 * `RowMaker`, which adds sub-rows for a second dimension. Those cells are made lazily, while the
 * totals are computed at once from the values. A series without the data for the chosen shape is
 * left out.
 */
import { isMissing } from "../../../core/support/documents/isMissing";
import { formatNumber } from "../../../core/support/numbers/numbers";
import { compareNumbers, compareText } from "../../../core/support/texts/texts";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { ChartCompute } from "../../../expressions/charts/ChartCompute";
import type { FoldResult } from "../../../expressions/charts/chartRecords";
import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import { shownNumber } from "../../../expressions/templates/shownNumber";
import { say } from "../../../locales/say";
import type { UserRecord } from "../../../people/users/UserRecord";
import type { FoldedSeries, SeriesFold } from "../series/DataSeries";
import { nameFromCode } from "./countryNames";
import type { TableConnection, TableSettings, TableTotal } from "./TableSettings";

type Series = FoldedSeries<TableConnection>;
type Figures = FoldResult<Dispatch>;

export type TableCell = {
  text: string;
  colors?: { backgroundColor: string; color: string };
  /** What the number was made from. Totals have none. */
  dispatches?: Dispatch[];
};

export type TableRow = {
  /** A heading has a title alone. A parent is a main row with sub-rows below it. */
  kind: "heading" | "main" | "parent" | "sub" | "total";
  title: string;
  /** Whose name is the title, as long as `title` is empty. */
  userId?: string;
  /** Made when somebody looks at them: a table may have thousands of rows. */
  readonly cells: readonly TableCell[];
};

/** The rows of a table: one a series, or one a group or listed person below the heading of each series. */
export function tableRows(
  { series, labels = [] }: SeriesFold<TableConnection>,
  settings: TableSettings,
  users?: readonly UserRecord[],
): TableRow[] {
  const [dimension] = ChartCompute.splitGroupBy(settings.groupBy ?? "");
  const rows = new RowMaker(labels, settings);
  // Listed people fit only groups by person. With any other dimension the list is passed over and
  // the groups are shown.
  if (users && (!dimension || dimension === "$user")) {
    return series.flatMap((one) => (one.dataGrouped ? rows.ofUsers(one, one.dataGrouped, users) : []));
  }
  if (dimension) {
    return series.flatMap((one) => (one.dataGrouped ? rows.ofGroups(one, one.dataGrouped, dimension) : []));
  }
  return series
    .toSorted(byTitle)
    .flatMap((one) => (one.dataAll ? rows.main(one, one.dataAll, { title: one.title ?? "" }) : []));
}

class RowMaker {
  constructor(
    private readonly labels: readonly SeriesLabel[],
    private readonly settings: TableSettings,
  ) {}

  ofGroups(series: Series, groups: Record<string, Figures>, dimension: string): TableRow[] {
    const rows = Object.entries(groups).map(([key, figures]) => ({
      figures,
      ...groupTitle(key, dimension, series.names, this.settings.groupByTransform),
    }));
    // One empty title, as of a person whose name isn't known here, keeps all groups in the order
    // they came in, as there is nothing to sort that row by.
    const isNamed = rows.every(({ title }) => title !== "");
    const ordered = isNamed ? rows.toSorted((one, other) => order(one.title, other.title)) : rows;
    return [
      { kind: "heading", title: series.title ?? "", cells: [] },
      ...ordered.flatMap(({ figures, ...title }) => this.main(series, figures, title)),
      ...this.totals(series, groups),
    ];
  }

  /**
   * Keeps the order of the list. The totals below still count all groups, also those of people who
   * aren't listed.
   */
  ofUsers(series: Series, groups: Record<string, Figures>, users: readonly UserRecord[]): TableRow[] {
    return [
      { kind: "heading", title: `${series.title ?? ""} **`, cells: [] },
      ...users.flatMap(({ id, name }): TableRow[] => {
        // `hasOwn` keeps an id such as "constructor" from finding something on the prototype.
        const figures = Object.hasOwn(groups, id) && groups[id];
        const title = name || "----";
        if (figures) return this.main(series, figures, { title });
        // Someone without entries gets "--" under each label and no cell for the row total. The
        // empty list still lets the cell be opened.
        return [{ kind: "main", title, cells: this.labels.map(() => ({ text: "--", dispatches: [] })) }];
      }),
      ...this.totals(series, groups),
    ];
  }

  /**
   * Sub-rows come right after their parent and go one level deep: a `combined` inside a sub-row
   * isn't followed.
   */
  main(series: Series, figures: Figures, title: Pick<TableRow, "title" | "userId">): TableRow[] {
    const below = Object.entries(figures.combined ?? {}).map(
      ([key, sub]): TableRow =>
        withCells({ kind: "sub", title: key || "----" }, () => this.cells(series, sub, series.groupedFormat)),
    );
    const kind = below.length > 0 ? "parent" : "main";
    return [withCells({ kind, ...title }, () => this.cells(series, figures, series.format)), ...below];
  }

  private cells(series: Series, figures: Figures, format?: string): TableCell[] {
    const { conditionalBackground } = this.settings;
    const cells = this.labels.map(({ key }): TableCell => {
      const value = valueAt(figures, key, series);
      // The rules look at the folded value itself, with 0 where there is none, and not at the
      // default that the text may show.
      const colors = ChartCompute.backgroundColor(conditionalBackground, { n: figures.values[key] ?? 0 });
      return {
        text: isMissing(value) && series.empty !== undefined ? series.empty : formatValue(value, format),
        colors: ChartCompute.backgroundToStyle(colors),
        dispatches: figures.dispatches[key] ?? [],
      };
    });
    if (!series.hTotal) return cells;
    const values = this.labels.map(({ key }) => valueAt(figures, key, series));
    return [...cells, { text: formatTotal(totalOf(series.hTotal, values), series.hTotal, series) }];
  }

  /** Below the groups of a series: what each column comes to, and the sum of that. */
  private totals(series: Series, groups: Record<string, Figures>): TableRow[] {
    const { vTotal: total } = series;
    if (!total) return [];
    // Only the groups' own values count. Sub-rows split the same figures and would add them a
    // second time.
    const rows = Object.values(groups).map((figures) =>
      this.labels.map(({ key }) => valueAt(figures, key, series)),
    );
    const results = this.labels.map((_, column) =>
      totalOf(
        total,
        rows.map((row) => row[column]),
      ),
    );
    // Adds up the column results, whatever the expression: averages of 10 and 17.5 make 27.5.
    // Results that aren't numbers count as 0.
    const whole = results.reduce<number>((sum, result) => sum + (Number(result) || 0), 0);
    const cells = [...results, whole].map((result) => ({ text: formatTotal(result, total, series) }));
    return [{ kind: "total", title: total[1] || say("table.total", "Total"), cells }];
  }
}

/**
 * Makes the cells at the first read and keeps them. Copying such a row with a spread would read
 * `cells` and so make them.
 */
function withCells(row: Omit<TableRow, "cells">, make: () => TableCell[]): TableRow {
  let cells: TableCell[] | undefined;
  return {
    ...row,
    get cells() {
      cells ??= make();
      return cells;
    },
  };
}

function valueAt({ values }: Figures, key: string, { default: standIn }: Series): unknown {
  // `||` and not `??`: a 0 also gives way to the default, and without a default it counts as
  // missing.
  return values[key] || standIn;
}

function totalOf([expression]: TableTotal, values: unknown[]): unknown {
  return ChartCompute.compileAndCompute(expression, { ls: values.filter((value) => !isMissing(value)) });
}

function formatTotal(result: unknown, [, , pattern]: TableTotal, { format }: Series): string {
  // An empty result reads as 0, unlike an empty cell, which may stay blank.
  return formatValue(result || 0, pattern || format);
}

/** "check" shows whether there is anything; any other format is a number pattern. */
export function formatValue(value: unknown, format?: string): string {
  if (!format) return isMissing(value) ? "" : String(value);
  const number = isMissing(value) ? 0 : shownNumber(value);
  if (format === "check") return number > 0 ? "✓" : "";
  return formatNumber(number, format);
}

function groupTitle(
  key: string,
  dimension: string,
  names: Record<string, string> = {},
  transform?: string,
): Pick<TableRow, "title" | "userId"> {
  // Keys in brackets, such as "[No value]", stand for no person and get no `userId`.
  if (dimension === "$user" && !key.startsWith("[")) return { title: names[key] ?? "", userId: key };
  return { title: transform === "system:countryIso" ? nameFromCode(key) : key };
}

function byTitle({ title: one }: Series, { title: other }: Series): number {
  // Series without a title go last: 1 - 0 puts `one` after `other`. Two of them are equal and keep
  // their order.
  if (one === undefined || other === undefined)
    return Number(one === undefined) - Number(other === undefined);
  return compareText(one, other);
}

const collator = new Intl.Collator();

function order(one: string, other: string): number {
  // Numbers decide first, so 5 stands before 10, where as text "10" would come first. Where they
  // settle nothing the text does, in any letter case.
  return compareNumbers(one, other) || collator.compare(one.toLowerCase(), other.toLowerCase());
}

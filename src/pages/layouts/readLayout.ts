import { isRecord } from "../../core/support/documents/isRecord";
import { getPath, setPath } from "../../core/support/documents/paths";
import { withoutNulls } from "../../core/support/documents/withoutNulls";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import type { LayoutDataSource, LayoutDocument, LayoutRow, PageStyles, WizardPage } from "../LayoutDocument";

type Stored = Readonly<Record<string, unknown>>;

/** A stored document as a page can be drawn from it. What has the wrong shape is left out; the rest stays. */
export function readLayout(stored: unknown): LayoutDocument {
  const document = asRecord(stored);
  const page = asRecord(document.page);
  const pages = asList(document.pages).filter(isRecord).map(readWizardPage);
  return {
    ...document,
    page: { ...page, title: asText(page.title), styles: readStyles(page.styles) },
    rows: Array.isArray(document.rows) ? readRows(document.rows) : undefined,
    // Editors leave an empty list behind.
    pages: pages.length > 0 ? pages : undefined,
    dataSources: asList(document.dataSources).filter(isDataSource),
  };
}

function readRows(rows: unknown): LayoutRow[] {
  return asList(rows).map((row) => ({
    cols: asList(asRecord(row).cols).filter(isRecord).map(withoutNulls).map(withNames),
  }));
}

/** People also name a field by a number, as in `property: 1`. */
const withNames = (cell: MarkupCellConfig): MarkupCellConfig =>
  ["name", "form.property"].reduce((read, path) => {
    const name = getPath(read, path);
    return typeof name === "number" ? setPath(read, path, String(name)) : read;
  }, cell);

function readWizardPage({ rows, config }: Stored): WizardPage {
  const rules = asRecord(config);
  const readRules = (name: string) => asList(rules[name]).filter(isRecord);
  return {
    rows: readRows(rows),
    config: {
      nextRules: readRules("nextRules"),
      prevRules: readRules("prevRules"),
      showPage: readRules("showPage"),
    },
  };
}

/** "background-color" and "backgroundColor" mean the same. A cell keeps its place on the page. */
function readStyles(styles: unknown): PageStyles {
  return Object.fromEntries(
    Object.entries(asRecord(styles))
      .map(([name, value]) => [
        name.replace(/-+(\w)/g, (_, letter: string) => letter.toUpperCase()),
        typeof value === "number" ? value : String(value),
      ])
      .filter(([name]) => name !== "position"),
  );
}

function isDataSource(source: unknown): source is LayoutDataSource {
  return isRecord(source) && typeof source.id === "string" && asList([source.query].flat()).some(asText);
}

const asRecord = (value: unknown): Stored => (isRecord(value) ? value : {});
const asList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const asText = (value: unknown): string | undefined => (typeof value === "string" ? value : undefined);

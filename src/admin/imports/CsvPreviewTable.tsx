import { type CSSProperties, useMemo, useRef } from "react";
import { FormattedMessage } from "react-intl";
import { TableVirtuoso, type TableVirtuosoHandle } from "react-virtuoso";
import TextLink from "../../ui/buttons/TextLink";
import { scrolledByKeys } from "../../ui/keyboard/scrolledByKeys";
import type { CsvFile, CsvLine } from "./parseCsv";

const faultTexts: Record<NonNullable<CsvLine["fault"]>, string> = {
  short: "too few values",
  long: "too many values",
  quotes: "wrong quotation marks",
};

const mostFaultsNamed = 12;

/** A file's lines under the names of its columns. Only those in sight are drawn. */
export default function CsvPreviewTable({ data }: { data: CsvFile }) {
  const { fields, lines } = data;
  const table = useRef<TableVirtuosoHandle>(null);
  const widths = useMemo(() => columnWidths(data), [data]);
  const faulty = useMemo(
    () => lines.map((line, index) => ({ ...line, index })).filter(({ fault }) => fault),
    [lines],
  );

  return (
    <>
      {faulty.length > 0 && (
        <p className="csv-faults">
          <FormattedMessage
            id="admin.import.faults"
            defaultMessage="{count, plural, one {# line doesn't fit} other {# lines don't fit}} the columns:"
            values={{ count: faulty.length }}
          />
          {faulty.slice(0, mostFaultsNamed).map(({ number, fault, index }) => (
            <TextLink key={number} onClick={() => table.current?.scrollToIndex({ index, align: "center" })}>
              {`${number} (${faultTexts[fault!]})`}
            </TextLink>
          ))}
          {faulty.length > mostFaultsNamed && "…"}
        </p>
      )}
      <TableVirtuoso
        ref={table}
        className="csv-table"
        {...scrolledByKeys}
        style={{ "--width": `${widths.reduce((sum, width) => sum + width, lineColumn)}ch` } as CSSProperties}
        data={lines}
        fixedHeaderContent={() => (
          <tr>
            <th scope="col" style={{ width: `${lineColumn}ch` }}>
              <FormattedMessage id="admin.import.line" defaultMessage="Line" />
            </th>
            {fields.map((field, column) => (
              <th key={column} scope="col" style={{ width: `${widths[column]}ch` }}>
                {field}
              </th>
            ))}
          </tr>
        )}
        itemContent={(_, { number, values, fault }) => (
          <>
            <th scope="row" className={fault && "is-faulty"}>
              {number}
            </th>
            {fields.map((_, column) => (
              <td key={column} title={values[column]}>
                {values[column]}
              </td>
            ))}
          </>
        )}
      />
    </>
  );
}

const lineColumn = 9;
const sampleLength = 200;

/** In characters, by what the first lines hold: columns that followed the lines in sight would jump. */
function columnWidths({ fields, lines }: CsvFile): number[] {
  const samples = [fields, ...lines.slice(0, sampleLength).map(({ values }) => values)];
  return fields.map((_, column) => {
    const longest = Math.max(...samples.map((values) => values[column]?.length ?? 0));
    return Math.min(Math.max(longest, 5), 40) + 4;
  });
}

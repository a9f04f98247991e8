import { FormattedMessage } from "react-intl";
import { useLookAgain } from "../../../core/support/state/useLookAgain";
import LongList from "../../../ui/lists/LongList";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import AddRowForm from "./AddRowForm";
import SubListLine from "./SubListLine";
import type { SubListOption } from "./SubListOption";
import { useRows } from "./useRows";
import "./lists.css";

/** Rows that belong to a record, with the means to add and remove them. */
export default function SubList({ option, entityId }: { option: SubListOption; entityId: string }) {
  const { list, isRemoved, remove } = useRows(option, entityId);
  const lookAgain = useLookAgain(list);
  const { fields, formats = [], headers, identity = "id" } = option;
  const columns = fields.map((_, index) => {
    const { kind, flex = 1 } = formats[index] ?? {};
    // A date without its end says nothing.
    return `minmax(${kind === "datetime" ? "128px" : 0}, ${flex}fr)`;
  });
  return (
    <div
      className="sub-list"
      style={{ "--columns": `minmax(30px, max-content) ${columns.join(" ")}` } as object}
    >
      {option.form && <AddRowForm option={option} entityId={entityId} onAdded={lookAgain} />}
      {headers && (
        <div className="sub-list-line is-header">
          <span />
          {headers.map((title, index) => (
            <span key={index}>{title}</span>
          ))}
        </div>
      )}
      <WhenLoaded of={list}>
        {(rows) =>
          rows.length === 0 ? (
            <Empty title={<FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />} />
          ) : (
            <LongList
              items={rows}
              itemKey={(row, index) => String(row[identity] ?? index)}
              label={option.title}
              renderItem={(row) => (
                <SubListLine
                  row={row}
                  option={option}
                  isRemoved={isRemoved(row)}
                  onRemove={remove && (() => remove(row))}
                />
              )}
            />
          )
        }
      </WhenLoaded>
    </div>
  );
}

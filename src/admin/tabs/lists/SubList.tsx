import { FormattedMessage } from "react-intl";
import Empty from "../../../ui/components/Empty";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
import LongList from "../../../ui/components/LongList";
import AddRowForm from "./AddRowForm";
import SubListLine from "./SubListLine";
import type { SubListOption, SubListRow } from "./SubListOption";
import { useRemovedRows } from "./useRemovedRows";
import { useSubList } from "./useSubList";
import "./lists.css";

/** Rows that belong to a record, with the means to add and remove them. */
export default function SubList({ option, entityId }: { option: SubListOption; entityId: string }) {
  const { rows, error, refetch } = useSubList(option, entityId);
  const { isRemoved, remove } = useRemovedRows(option, refetch);
  const { fields, formats = [], headers, identity = "id" } = option;
  const columns = fields.map((_, index) => `minmax(0, ${formats[index]?.flex ?? 1}fr)`);
  const keyOf = (row: SubListRow, index: number) => String(row[identity] ?? index);
  return (
    <div className="sub-list" style={{ "--columns": `30px ${columns.join(" ")}` } as object}>
      {option.form && <AddRowForm option={option} onAdded={refetch} />}
      {headers && (
        <div className="sub-list-line is-header">
          <span />
          {headers.map((title, index) => (
            <span key={index}>{title}</span>
          ))}
        </div>
      )}
      {!rows && (error ? <LoadFailed error={error} onRetry={refetch} /> : <ListSkeleton shape="line" />)}
      {rows?.length === 0 && (
        <Empty title={<FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />} />
      )}
      {rows && rows.length > 0 && (
        <LongList
          items={rows}
          itemKey={keyOf}
          label={option.title}
          renderItem={(row, index) => (
            <SubListLine
              row={row}
              option={option}
              isRemoved={isRemoved(keyOf(row, index))}
              onRemove={option.remove && (() => remove(keyOf(row, index), row))}
            />
          )}
        />
      )}
    </div>
  );
}

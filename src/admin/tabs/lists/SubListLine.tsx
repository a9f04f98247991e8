import { dayjs } from "../../../core/support/dates/dates";
import { getPath } from "../../../core/support/documents/paths";
import { isUuid } from "../../../core/support/records/ids";
import { DisplayTransform } from "../../../expressions/templates/DisplayTransform";
import UserNameText from "../../../people/users/UserNameText";
import RemoveButton from "../../../ui/forms/RemoveButton";
import { asText } from "../../../ui/forms/text/asText";
import { classNames } from "../../../ui/layout/classNames";
import type { SubListField, SubListOption, SubListRow } from "./SubListOption";

type SubListLineProps = {
  row: SubListRow;
  option: SubListOption;
  isRemoved: boolean;
  onRemove?: () => void;
};

/** A row of a record's list, with a cell for each column. */
export default function SubListLine({ row, option, isRemoved, onRemove }: SubListLineProps) {
  return (
    <div className={classNames("sub-list-line", isRemoved && "is-removed")}>
      <span>{onRemove && !isRemoved && <RemoveButton size="small" onRemove={onRemove} />}</span>
      {option.fields.map((field, index) => (
        <span key={index} data-title={option.headers?.[index]}>
          <Cell value={shownValue(row, field)} kind={option.formats?.[index]?.kind} />
        </span>
      ))}
    </div>
  );
}

function shownValue(row: SubListRow, field: SubListField): unknown {
  const value = getPath(row, typeof field === "string" ? field : field[0]);
  return DisplayTransform.applyWithFields(field as string | string[], value);
}

function Cell({ value, kind }: { value: unknown; kind?: string }) {
  const text = asText(value);
  if (kind === "uid" && isUuid(text)) return <UserNameText id={text} />;
  if (kind === "datetime") return text && dayjs(text).format("ddd, ll");
  return text;
}

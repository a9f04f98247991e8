import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ConfirmButton from "../../ui/forms/ConfirmButton";
import type { ResourceAvailability } from "./AvailabilityService";
import { readWindow, windowText } from "./weekWindow";

type Props = {
  window: ResourceAvailability;
  isSelected: boolean;
  isBusy: boolean;
  onSelect: (id?: string) => void;
  onEdit: (id: string) => void;
  onDelete: (id: string) => void;
};

export const unnamedWindow = "-- New --";

/** One window to read; the selected one is open. */
export default function AvailabilityItem({ window, isSelected, isBusy, onSelect, onEdit, onDelete }: Props) {
  const { id, name, description, timeExpression, timezone } = window;
  const hours = readWindow(timeExpression);
  return (
    <article className={isSelected ? "is-selected" : undefined}>
      <button
        type="button"
        className="row-button"
        aria-expanded={isSelected}
        onClick={() => onSelect(isSelected ? undefined : id)}
      >
        {name || unnamedWindow}
      </button>
      {isSelected && (
        <div className="availability-body">
          {description && <p dir="auto">{description}</p>}
          {hours && (
            <p className="text-muted">
              {[windowText(hours), timezone?.replaceAll("_", " ")].filter(Boolean).join(", ")}
            </p>
          )}
          <Button size="small" variant="outlined" disabled={isBusy} onClick={() => onEdit(id)}>
            <FormattedMessage id="button.edit" defaultMessage="Edit" />
          </Button>{" "}
          <ConfirmButton
            size="small"
            disabled={isBusy}
            onConfirm={() => onDelete(id)}
            confirm={<FormattedMessage id="button.delete" defaultMessage="Delete" />}
          >
            <FormattedMessage id="button.delete" defaultMessage="Delete" />
          </ConfirmButton>
        </div>
      )}
    </article>
  );
}

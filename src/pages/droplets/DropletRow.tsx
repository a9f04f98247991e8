import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import ConfirmDeleteButton from "../../ui/forms/ConfirmDeleteButton";
import FaIcon from "../../ui/icons/FaIcon";
import type { DropletEntry } from "./DropletService";
import { dropletColumns } from "./dropletRows";

type Props = { row: DropletEntry; onEdit: () => void; onDelete: () => void };

export default function DropletRow({ row, onEdit, onDelete }: Props) {
  const { formatMessage } = useIntl();
  return (
    <tr>
      {dropletColumns.map(({ field }) => (
        <td key={field} dir="auto">
          {row[field]}
        </td>
      ))}
      <td className="droplet-actions">
        <IconButton
          aria-label={formatMessage({ id: "button.edit", defaultMessage: "Edit" })}
          data-row={row.id}
          onClick={onEdit}
        >
          <FaIcon icon="pen" />
        </IconButton>
        <ConfirmDeleteButton variant="button" onDelete={onDelete} />
      </td>
    </tr>
  );
}

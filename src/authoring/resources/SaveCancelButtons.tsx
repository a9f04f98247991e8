import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { whenSettled } from "../../ui/forms/whenSettled";

type Props = { onSave: () => void; onCancel: () => void; disabled?: boolean };

export default function SaveCancelButtons({ onSave, onCancel, disabled }: Props) {
  return (
    <div className="availability-buttons">
      <Button size="small" variant="outlined" disabled={disabled} onClick={whenSettled(onSave)}>
        <FormattedMessage id="button.save" defaultMessage="Save" />
      </Button>
      <Button size="small" variant="outlined" color="inherit" disabled={disabled} onClick={onCancel}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
    </div>
  );
}

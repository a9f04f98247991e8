import { Button, IconButton } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import { whenSettled } from "../../ui/forms/whenSettled";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";

type Props = {
  title: ReactNode;
  action: ReactNode;
  isReady?: boolean;
  isSending?: boolean;
  onAction?: () => void;
  onCancel: () => void;
  /** While sending, too. */
  canCancel?: boolean;
};

/** The top of the forms for related people. */
export default function RelatedPersonHeader(props: Props) {
  const {
    title,
    action,
    isReady = false,
    isSending = false,
    onAction = () => {},
    onCancel,
    canCancel = false,
  } = props;
  const { formatMessage } = useIntl();
  return (
    <>
      <header className="relations-header">
        <h1 ref={takeLostFocus} tabIndex={-1} className="screen-title">
          {title}
        </h1>
        <Button variant="outlined" disabled={!isReady || isSending} onClick={whenSettled(onAction)}>
          {action}
        </Button>
        <IconButton
          aria-label={formatMessage({ id: "button.cancel", defaultMessage: "Cancel" })}
          disabled={isSending && !canCancel}
          onClick={onCancel}
          className="relations-cancel"
        >
          <i aria-hidden className="fal fa-times" />
        </IconButton>
      </header>
      <LoadingSpinner sending={isSending} />
    </>
  );
}

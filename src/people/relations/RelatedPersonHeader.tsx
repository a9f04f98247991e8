import { Button, IconButton } from "@mui/material";
import { type ReactNode, useEffect, useRef } from "react";
import { useIntl } from "react-intl";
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
  const heading = useRef<HTMLHeadingElement>(null);
  // The button that led here has gone, and the focus with it.
  useEffect(() => heading.current?.focus(), []);
  return (
    <>
      <header className="relations-header">
        <h1 ref={heading} tabIndex={-1} className="screen-title">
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

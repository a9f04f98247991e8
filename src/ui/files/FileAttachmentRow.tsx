/*
 * Draws one file as an icon, a shortened name and its size, with controls only where the caller
 * passes handlers. With onClick the text becomes a button, without it a plain block, and onDelete
 * adds the cross. The title keeps the full name, because the visible one may be cut.
 */
import { ButtonBase, IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { FileKinds } from "../../core/files/FileKinds";
import { formatNumber } from "../../core/support/numbers/numbers";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../icons/FaIcon";
import { classNames } from "../layout/classNames";

type FileAttachmentRowProps = {
  name?: string | null;
  contentType?: string | null;
  /** Bytes. */
  length?: number | null;
  className?: string;
  onClick?: () => void;
  onDelete?: () => void;
};

/** Keeps the end of a long name: it tells the kind of file. */
export function shortenName(name: string): string {
  // On a phone a name of 60 characters keeps its first 36 and last 4 with two dots between, 42 in
  // all; elsewhere it keeps 46 and 4, which makes 52.
  const limit = Platform.isPhone ? 40 : 50;
  return name.length < limit ? name : `${name.slice(0, limit - 4)}..${name.slice(-4)}`;
}

export default function FileAttachmentRow(props: FileAttachmentRowProps) {
  const { name, contentType, length, className, onClick, onDelete } = props;
  const { formatMessage } = useIntl();
  // Worked out once per mount. The size and the title follow later props, but the icon and the
  // visible name don't, so another file needs a row with another key.
  const [shown] = useState(() => ({
    icon: FileKinds.iconFromFileInfo(contentType, name),
    name: shortenName(name ?? ""),
  }));
  const text = (
    <>
      <span dir="auto" className="file-row-name">
        {shown.name}
      </span>
      {length != null && (
        <span dir="auto" className="file-row-size text-muted">
          {formatNumber(length, "0.0 b")}
        </span>
      )}
    </>
  );
  return (
    <div className={classNames("file-row", className)}>
      <span className="file-row-icon">
        <FaIcon icon={shown.icon} />
      </span>
      {onClick ? (
        <ButtonBase className="file-row-text" title={name ?? undefined} onClick={() => onClick()}>
          {text}
        </ButtonBase>
      ) : (
        <div className="file-row-text" title={name ?? undefined}>
          {text}
        </div>
      )}
      {onDelete && (
        <IconButton
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => onDelete()}
          sx={{ width: 32, height: 32, fontSize: 15 }}
        >
          <i aria-hidden className="far fa-times" />
        </IconButton>
      )}
    </div>
  );
}

/*
 * Draws a stored file as a row and offers what can be done with it. A tap on the row opens an
 * action sheet, whose entries save the file, open it in a new tab or pass its address to a
 * document viewer. Each entry first checks that there is an address, and the first two also raise
 * a notice. Deleting is left to the parent through `action`, and a readonly row has neither sheet
 * nor notice.
 */
import { Box, Link, Snackbar } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Link as RouterLink } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { fileAddress } from "../../core/files/attachmentAddress";
import { FileDownloader } from "../../core/files/FileDownloader";
import { FileKinds } from "../../core/files/FileKinds";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { withoutTurns } from "../../core/support/texts/texts";
import ActionSheet from "../menus/ActionSheet";
import { AttachmentTileMode } from "./AttachmentTileMode";
import FileAttachmentRow from "./FileAttachmentRow";
import OwnClicks from "./OwnClicks";

type AttachmentFileProps = {
  attachment: Partial<AttachmentRecord>;
  /** Shown as the row's type. */
  contentPrimary?: string;
  className?: string;
  readonly?: boolean;
  allowDelete?: boolean;
  /**
   * The row only reports the wish to delete; nothing here removes the file.
   */
  action?: (name: "delete") => void;
  variant?: AttachmentTileMode;
};

/** A stored file as a row; a tap offers to save it or to look at it. */
export default function AttachmentFile(props: AttachmentFileProps) {
  const { attachment, contentPrimary, className, readonly, allowDelete, action, variant } = props;
  const { formatMessage } = useIntl();
  // The address of the first drawing is kept, so a later change of `attachment.url` is ignored
  // unless there was none at first. To show another file in the same place, the parent must give a
  // new `key`, as the tile does with the record's id.
  const [first] = useState(attachment.url);
  const url = fileAddress(first || attachment.url || "");
  const [isSheetShown, setSheetShown] = useState(false);
  // True from the tap until the notice closes; it doesn't follow the transfer.
  const [isSaving, setSaving] = useState(false);
  // An empty name falls through to the next one, and the dashes stand in when both are missing.
  const name = withoutTurns(attachment.displayName || attachment.fileName || "-------");
  const row = { name, contentType: contentPrimary, length: attachment.contentLength };
  // This return comes after the last hook, so `readonly` may change between drawings without
  // upsetting their order.
  if (readonly) return <FileAttachmentRow {...row} className={className} />;

  // The address is checked at the tap, not while drawing: an entry without one is still listed and
  // answers with an alert.
  const withUrl = (act: () => void) => () => {
    if (url) act();
    else window.alert(formatMessage({ id: "file.broken-link", defaultMessage: "An error with the link" }));
  };
  const buttons = [
    {
      id: "save",
      label: formatMessage({ id: "file.save-device", defaultMessage: "Save to device" }),
      condition: Platform.isNative,
      fn: withUrl(() => {
        setSaving(true);
        void FileDownloader.backgroundSave(url, attachment.contentType, attachment.contentLength);
      }),
    },
    {
      id: "download",
      label: formatMessage({ id: "file.download", defaultMessage: "Download file" }),
      condition: Platform.notNative,
      fn: withUrl(() => {
        setSaving(true);
        // With `noopener` the call returns null even when a tab opens, so its result can't tell
        // whether the browser blocked it.
        window.open(url, "_blank", "noopener");
      }),
    },
    {
      id: "google",
      label: formatMessage({ id: "file.google", defaultMessage: "Open with Google Docs" }),
      condition: FileKinds.isUniversalDocument(name, true),
      fn: withUrl(() => NativeBridge.openUrl(settings.DOCUMENT_VIEWER + url)),
    },
  ];

  // A wrapped tile brings its own border and padding, and the parent's `className` is then not
  // applied.
  const isWrapped = variant === AttachmentTileMode.Wrapped;
  return (
    <OwnClicks>
      <Box
        className={isWrapped ? undefined : className}
        sx={
          isWrapped
            ? {
                minWidth: 190,
                maxWidth: "100%",
                minHeight: 56,
                px: 1,
                py: "3px",
                border: 1,
                borderColor: "divider",
                borderRadius: "10px",
                bgcolor: "#fff",
              }
            : undefined
        }
      >
        <FileAttachmentRow
          {...row}
          onClick={() => setSheetShown(true)}
          onDelete={allowDelete ? () => action?.("delete") : undefined}
        />
      </Box>
      <ActionSheet
        bottom
        show={isSheetShown}
        close={() => setSheetShown(false)}
        opts={{
          title: name,
          cancelButton: formatMessage({ id: "button.close", defaultMessage: "Close" }),
          buttons,
        }}
      />
      <DownloadNotice open={isSaving} close={() => setSaving(false)} />
    </OwnClicks>
  );
}

/**
 * No hiding time is set, so the notice stays until a click elsewhere or Escape closes it. `orgId`
 * is needed only for the link to the files page, which the mobile text carries.
 */
function DownloadNotice({ open, close }: { open: boolean; close: () => void }) {
  const { orgId } = useAppContext();
  return (
    <Snackbar
      open={open}
      onClose={close}
      anchorOrigin={{ vertical: "top", horizontal: "center" }}
      // A click on another attachment ends there.
      slotProps={{ clickAwayListener: { mouseEvent: "onMouseDown" } }}
      // Not in `sx`: on wide screens the kit's own distance would win.
      style={{ top: LayoutMetrics.calcHeaderOffset(LayoutMetrics.standardHeader) }}
      message={
        Platform.isMobile ? (
          <FormattedMessage
            id="file.download-started-mobile"
            defaultMessage="Your download has started and available in {files}"
            values={{
              files: (
                <Link
                  key="files"
                  component={RouterLink}
                  to={`/${orgId}/files`}
                  color="inherit"
                  underline="always"
                  // The notice stands in a chat message, whose dark links would win.
                  style={{ color: "inherit" }}
                >
                  <FormattedMessage id="file.local-files" defaultMessage="Files" />
                </Link>
              ),
            }}
          />
        ) : (
          <FormattedMessage id="file.download-started" defaultMessage="Your download has started" />
        )
      }
    />
  );
}

/*
 * Lists the files that are stored in the device's folder, with controls to open, share and delete
 * them, and below them the downloads still under way. The folder is read on mount, and again after
 * a deletion or a completed download. Download events feed a separate list, which knows only what
 * arrives while the screen is mounted. A completed download leaves that list, and the new reading
 * of the folder is what brings it into the other.
 */
import { Box, ButtonBase, IconButton } from "@mui/material";
import { useCallback, useEffect, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { fileNameOf } from "../../core/files/attachmentAddress";
import { FileDownloader } from "../../core/files/FileDownloader";
import { FileKinds } from "../../core/files/FileKinds";
import type { LocalFileRecord } from "../../core/files/LocalFileRecord";
import type { ShellEntry } from "../../core/files/shellFiles";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { Log } from "../../core/support/Log";
import { formatNumber } from "../../core/support/numbers/numbers";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { say } from "../../locales/say";
import FaIcon from "../icons/FaIcon";
import ScreenTitle from "../layout/ScreenTitle";
import ScrollArea from "../layout/ScrollArea";
import EmptyState from "../loading/EmptyState";
import BusyDialog from "./BusyDialog";

const row = {
  display: "flex",
  alignItems: "center",
  minHeight: 56,
  borderBottom: 1,
  borderColor: "divider",
} as const;
const oneLine = {
  flex: 1,
  minWidth: 0,
  overflow: "hidden",
  textOverflow: "ellipsis",
  whiteSpace: "nowrap",
} as const;

/** The files that were saved on this device. */
export default function LocalFilesScreen() {
  // Outside the shell there is no folder to wait for.
  const [entries, setEntries] = useState<ShellEntry[] | undefined>(Platform.notNative ? [] : undefined);
  const [pending, setPending] = useState<LocalFileRecord[]>([]);
  const [isSharing, setSharing] = useState(false);

  // The stable identity keeps the effect below to the mount, and the block body returns nothing,
  // since React would take a returned value for the effect's clean-up.
  const readFolder = useCallback(() => {
    void FileDownloader.readDirectory(
      (found) => {
        Log.info("Recieved directory callback");
        setEntries(found.filter(({ name }) => FileDownloader.isReady(name)));
      },
      (failure) => {
        Log.error(failure);
        // A list that was read earlier survives a failed reading. If the very first one fails,
        // undefined becomes an empty list, so the screen says that there are no files instead of
        // staying blank.
        setEntries((earlier) => earlier ?? []);
      },
    );
  }, []);

  useEffect(readFolder, [readFolder]);
  useBusEvent(EventBus.MsgFiles, (_name, _kind, record) => {
    // There is one row for each url: a new record replaces the earlier one and goes to the end.
    // Whatever isn't complete stays, so a failed download remains visible with its error.
    setPending((earlier) => {
      const others = earlier.filter(({ url }) => url !== record.url);
      return record.status === "complete" ? others : [...others, record];
    });
    if (record.status === "complete") readFolder();
  });

  const share = (name: string) => {
    // An iPhone's sheet takes each letter of a path as it stands.
    const path = FileDownloader.location + name;
    Log.info(`opening ${path}`);
    setSharing(true);
    // Passed for success and failure alike, so the busy dialog also goes when the sheet is
    // cancelled or can't be opened.
    const done = () => setSharing(false);
    const shareFile = say("files-view.share", "Share file");
    NativeBridge.socialShare({ subject: shareFile, message: name, files: [path] }, shareFile, done, done);
  };

  const open = (name: string) => {
    if (!name) {
      Log.error("No full path information");
      return;
    }
    const path = FileDownloader.addressOf(name);
    Log.info(`opening ${path}`);
    // The last argument lets the bridge fall back on the sharing sheet for the same file.
    NativeBridge.openFile(path, FileKinds.mimeFromExtension(name, true), () => share(name));
  };

  const remove = (entry: ShellEntry, row: Element) => {
    if (!window.confirm(say("files-view.delete", "Delete - are you sure?"))) return;
    // The focus moves before the row goes, because removing the focused button would drop the
    // focus to the page's body. With three rows, deleting the second puts it on the first button
    // of the third, the one that opens the file. A neighbour without a button, such as a title,
    // leaves the focus where it is.
    const neighbour = row.nextElementSibling ?? row.previousElementSibling;
    neighbour?.querySelector("button")?.focus();
    // The list isn't changed here: readFolder is handed over as the callback, so what is shown
    // comes from the folder itself.
    void FileDownloader.deleteFile(entry, readFolder);
  };

  // While entries is undefined neither the list nor the empty state is drawn, so the screen
  // doesn't claim that there are no files before the folder has been read.
  return (
    <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header)}>
      <Box sx={{ maxWidth: 720, mx: "auto", px: 2, "& h1": { pt: 2, pb: 1 } }}>
        {entries?.length === 0 && <EmptyState messageId="files-view.no-files" icon="far fa-download" />}
        {entries && entries.length > 0 && (
          <>
            <ScreenTitle id="files-view.title" label="Local files" />
            {entries.map((entry) => (
              <FileRow key={entry.fullPath} entry={entry} onOpen={open} onShare={share} onDelete={remove} />
            ))}
          </>
        )}
        {pending.length > 0 && (
          <>
            <ScreenTitle id="files-view.pending" label="In progress" />
            {pending.map((record) => (
              <PendingRow key={record.url} record={record} />
            ))}
          </>
        )}
      </Box>
      <BusyDialog open={isSharing} close={() => setSharing(false)} />
    </ScrollArea>
  );
}

type FileRowProps = {
  entry: ShellEntry;
  onOpen: (name: string) => void;
  onShare: (name: string) => void;
  /**
   * The row is the DOM element whose siblings are searched for the next focus. FileRow passes the
   * parent of the delete button, so that button must stay a direct child of the row's box.
   */
  onDelete: (entry: ShellEntry, row: Element) => void;
};

function FileRow({ entry, onOpen, onShare, onDelete }: FileRowProps) {
  const { formatMessage } = useIntl();
  const record = FileDownloader.getFileInfo(entry.name);
  // A path that ends in a slash is a directory. An entry without a download record is left out
  // too, as its name and size are taken from there.
  if (entry.fullPath.endsWith("/") || !record) return null;
  // This name is only for reading. The handlers get entry.name, the one the file has in the
  // folder, because paths are built from it.
  const name = fileNameOf(record.name ?? entry.name);
  return (
    <Box sx={row}>
      <ButtonBase
        onClick={() => onOpen(entry.name)}
        sx={{ ...row, border: 0, flex: 1, minWidth: 0, font: "inherit" }}
      >
        <FaIcon
          icon={FileKinds.iconFromName(entry.name, true)}
          className="text-muted"
          style={{ width: 42, flex: "none", fontSize: 22 }}
        />
        <Box component="span" sx={{ ...oneLine, textAlign: "start" }}>
          {name}
        </Box>
        <Box component="span" className="text-muted" sx={{ flex: "none", px: 1, typography: "body2" }}>
          {record.size ? formatNumber(record.size, "0.0 b") : null}
        </Box>
      </ButtonBase>
      <IconButton
        aria-label={formatMessage({ id: "file.share", defaultMessage: "Share {name}" }, { name })}
        onClick={() => onShare(entry.name)}
        sx={{ width: 44, height: 44, fontSize: 17 }}
      >
        <FaIcon icon="fal fa-share-alt" />
      </IconButton>
      <IconButton
        aria-label={formatMessage({ id: "file.delete", defaultMessage: "Delete {name}" }, { name })}
        onClick={({ currentTarget }) => onDelete(entry, currentTarget.parentElement!)}
        sx={{ width: 44, height: 44, fontSize: 17 }}
      >
        <FaIcon icon="fal fa-trash" />
      </IconButton>
    </Box>
  );
}

function PendingRow({ record }: { record: LocalFileRecord }) {
  const { bytesReceived = 0, totalBytesToReceive } = record;
  // A total that is missing or 0 is replaced by 1, so a download that hasn't begun gives 0 / 1, or
  // 0%, and not NaN. With 1 of 3 bytes the result is 33.
  const percentage = Math.round((bytesReceived / (totalBytesToReceive || 1)) * 100);
  return (
    <Box sx={{ ...row, gap: 1.5, fontVariantNumeric: "tabular-nums" }}>
      <Box component="span" sx={oneLine}>
        {fileNameOf(record.name)}
      </Box>
      {record.status === "error" && (
        <Box component="span" sx={{ color: "error.main" }}>
          <FormattedMessage id="button.failed" defaultMessage="Failed" />
        </Box>
      )}
      <span>{percentage}%</span>
      <Box component="span" className="text-muted" sx={{ typography: "body2" }}>
        {formatNumber(totalBytesToReceive ?? 0, "0.0 b")}
      </Box>
    </Box>
  );
}

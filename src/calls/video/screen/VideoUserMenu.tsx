/*
 * Draws the account button, its menu and the dialog that the menu's one entry opens. The dialog
 * shows what the video service says of itself, next to some fixed lines. Menu and dialog have
 * separate states, and closing the dialog ends both.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogTitle, Menu, MenuItem } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useVideo } from "../room/VideoProvider";
import { roomTexts } from "./roomTexts";
import ToolButton from "./ToolButton";

export default function VideoUserMenu() {
  // The pressed button, to which the menu is attached; while it is undefined the menu is closed.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const [isAbout, setAbout] = useState(false);
  return (
    <>
      <ToolButton
        text={roomTexts.account}
        icon="fas fa-user-circle"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      />
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={() => setAnchor(undefined)}>
        <MenuItem onClick={() => setAbout(true)}>
          <FormattedMessage {...roomTexts.about} />
        </MenuItem>
      </Menu>
      <VideoAboutDialog
        open={isAbout}
        onClose={() => {
          setAbout(false);
          // Choosing the entry leaves the menu open beneath the dialog, so it would show again if
          // it weren't closed here.
          setAnchor(undefined);
        }}
      />
    </>
  );
}

/** For those who help others by phone; it speaks English in every language. */
function VideoAboutDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  const { isSupported, version } = useVideo().service;
  // Only the first two lines depend on the service. Each line is also its own React key, so no two
  // may be alike.
  const lines = [
    `Browser supported: ${isSupported}`,
    `SDK Version: ${version}`,
    "App Version: 1.0",
    "Deployed Tag: N/A",
    "Deployed Commit Hash: N/A",
  ];
  return (
    <Dialog open={open} onClose={onClose} fullWidth maxWidth="xs" aria-labelledby="video-about">
      <DialogTitle id="video-about">
        <FormattedMessage {...roomTexts.about} />
      </DialogTitle>
      <DialogContent>
        {lines.map((line) => (
          <p key={line}>{line}</p>
        ))}
      </DialogContent>
      <DialogActions>
        <Button autoFocus onClick={onClose}>
          OK
        </Button>
      </DialogActions>
    </Dialog>
  );
}

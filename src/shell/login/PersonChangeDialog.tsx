/*
 * Asks whether another person's sign-in should go on, and hands the answer to decide: true from
 * the sign-in button, false from Cancel and from closing the dialog in another way, such as
 * Escape. While somebody is signed in, it also names the sign-out of that person and their
 * uncredited purchases. With nobody signed in, LostWorkList gets the earlier person's name
 * instead, through leftBy.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  ThemeProvider,
  Typography,
} from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { PersonChange } from "../../core/server/SessionOwner";
import { storedLook } from "../root/storedLook";
import LostWorkList from "./LostWorkList";
import UncreditedPurchases from "./UncreditedPurchases";

/** Asks whoever is here before somebody else is signed in in their place. */
export default function PersonChangeDialog({ from, to, isSignedIn, decide }: PersonChange) {
  // It lies over all screens, and so outside of their frames.
  const [{ theme }] = useState(storedLook);
  // The dialog is open for as long as it is rendered, so whoever receives the answer has to take
  // it away. Cancel has the focus at first, which makes a quick Enter decline. The theme was read
  // once by useState, so a later change of the stored look doesn't reach an open dialog.
  return (
    <ThemeProvider theme={theme}>
      <Dialog open maxWidth="sm" fullWidth aria-labelledby="person-change" onClose={() => decide(false)}>
        <DialogTitle component="h2" id="person-change" sx={{ overflowWrap: "anywhere" }}>
          <FormattedMessage id="person-change.title" defaultMessage="Sign in as {to}?" values={{ to }} />
        </DialogTitle>
        <DialogContent>
          {isSignedIn && (
            <Typography sx={{ mb: 2, overflowWrap: "anywhere" }}>
              <FormattedMessage
                id="person-change.signed-in"
                defaultMessage="{from} would be signed out. What you write then belongs to {to}. Go on only if that is you."
                values={{ from, to }}
              />
            </Typography>
          )}
          <LostWorkList leftBy={isSignedIn ? undefined : from} />
          {isSignedIn && <UncreditedPurchases />}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" onClick={() => decide(true)}>
            <FormattedMessage id="session-link.sign-in" defaultMessage="Sign in" />
          </Button>
          <Button variant="contained" autoFocus onClick={() => decide(false)}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </DialogActions>
      </Dialog>
    </ThemeProvider>
  );
}

import { Button, Dialog, DialogActions, DialogContent, DialogTitle, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { PersonChange } from "../../core/server/SessionOwner";
import LostWorkList from "./LostWorkList";

/** Asks whoever is here before somebody else is signed in in their place. */
export default function PersonChangeDialog({ from, to, isSignedIn, decide }: PersonChange) {
  return (
    <Dialog open maxWidth="sm" fullWidth onClose={() => decide(false)}>
      <DialogTitle component="h2">
        <FormattedMessage id="person-change.title" defaultMessage="Sign in as {to}?" values={{ to }} />
      </DialogTitle>
      <DialogContent>
        <Typography sx={{ mb: 2, overflowWrap: "anywhere" }}>
          {isSignedIn ? (
            <FormattedMessage
              id="person-change.signed-in"
              defaultMessage="{from} is signed in here, and would be signed out. Whatever is written afterwards belongs to {to}. Go on only if this is your own address."
              values={{ from, to }}
            />
          ) : (
            <FormattedMessage
              id="person-change.left"
              defaultMessage="{from} was signed in here and has left something that is not sent yet."
              values={{ from }}
            />
          )}
        </Typography>
        <LostWorkList />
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
  );
}

import { Button, Dialog, DialogActions, DialogContent, DialogContentText, DialogTitle } from "@mui/material";
import { Suspense, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { Contest, Side } from "../../../core/saving/mergeAsking";
import { useSession } from "../../../core/server/useSession";
import { dialogName } from "../../dialogs/dialogName";
import ListSkeleton from "../../loading/ListSkeleton";
import PartChoice from "./PartChoice";

const bySomebody = {
  title: { id: "console.contested", defaultMessage: "Somebody else has changed this, too" },
  theirs: { id: "console.theirs", defaultMessage: "Saved by somebody else" },
};
const elsewhere = {
  title: { id: "contest.elsewhere", defaultMessage: "This has been changed elsewhere, too" },
  theirs: { id: "contest.saved-elsewhere", defaultMessage: "Saved elsewhere" },
};

export type ContestDialogProps = { contest: Contest };

/** Somebody else changed the same: whose version stays is said for each part. */
export default function ContestDialog({
  contest: { parts, fields, isPersonal, isFormless, visit, decide },
}: ContestDialogProps) {
  const [sides, setSides] = useState<readonly Side[]>(() => parts.map(() => "mine"));
  const { formatMessage } = useIntl();
  const session = useSession();
  const otherOrg = visit && !visit.isOpen && session.getOrgList().find(({ id }) => id === visit.org)?.name;
  const texts = isPersonal ? elsewhere : bySomebody;
  const title = formatMessage(texts.title);
  const versions = {
    mine: formatMessage({ id: "console.mine", defaultMessage: "Yours" }),
    theirs: formatMessage(texts.theirs),
  };
  return (
    <Dialog open maxWidth="sm" fullWidth onClose={() => decide()} slotProps={{ paper: dialogName(title) }}>
      <DialogTitle component="h2">{title}</DialogTitle>
      <Suspense
        fallback={
          <DialogContent>
            <ListSkeleton shape="line" rows={4} />
          </DialogContent>
        }
      >
        <DialogContent>
          {otherOrg && <DialogContentText gutterBottom>{otherOrg}</DialogContentText>}
          {parts.map((part, index) => (
            <PartChoice
              key={part.path.join()}
              part={part}
              fields={fields}
              versions={versions}
              side={sides[index]!}
              onChoose={(side) => setSides(sides.with(index, side))}
            />
          ))}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" onClick={() => decide()}>
            {isFormless ? (
              <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
            ) : (
              <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
            )}
          </Button>
          <Button variant="contained" onClick={() => decide(sides)}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
        </DialogActions>
      </Suspense>
    </Dialog>
  );
}

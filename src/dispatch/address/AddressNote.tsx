import { Alert, Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { SessionService } from "../../core/server/SessionService";
import { isUuid } from "../../core/support/records/ids";
import type { EntryAddress } from "./entryAddress";
import ReadersNote from "./ReadersNote";

type AddressNoteProps = {
  address?: EntryAddress;
  /** Where it would go without what isn't allowed, and how its author chooses that. */
  without?: EntryAddress;
  onGoWithout?: () => void;
};

/** What an entry's author has to know of its address: its readers, or why it can't go. Nothing while nobody knows. */
export default function AddressNote({ address, without, onGoWithout }: AddressNoteProps) {
  if (address?.state === "ready") return <ReadersNote {...address} />;
  if (address?.state !== "refused") return null;
  const { reason, name } = address;
  const lanes = SessionService.Instance.getSwimlaneList();
  const lane = lanes.find(({ id, handle }) => id === name || handle === name);
  const laneName = lane?.name ?? (name && !isUuid(name) ? name : undefined);
  return (
    <Alert severity="warning">
      {reason === "tracker" ? (
        <FormattedMessage id="dispatch.no-tracker" defaultMessage="This kind of entry no longer exists." />
      ) : laneName ? (
        <FormattedMessage
          id="dispatch.no-lane"
          defaultMessage="You can’t post to {name}."
          values={{ name: <bdi>{laneName}</bdi> }}
        />
      ) : (
        <FormattedMessage
          id="dispatch.unsent.closed-lane"
          defaultMessage="You can’t post where it belongs."
        />
      )}
      {without?.state === "ready" && onGoWithout && (
        <>
          <Button size="small" color="inherit" onClick={onGoWithout}>
            <FormattedMessage id="dispatch.post-without" defaultMessage="Post without it" />
          </Button>
          <ReadersNote {...without} />
        </>
      )}
    </Alert>
  );
}

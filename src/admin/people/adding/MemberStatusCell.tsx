import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { EntityStatus } from "../../../core/support/records/EntityStatus";
import ConfirmButton from "../../../ui/forms/ConfirmButton";
import FaIcon from "../../../ui/icons/FaIcon";

type Props = {
  /** In the org; empty for somebody who is no member. */
  status?: string | null;
  /** How far it has come, where the person is being added. */
  adding?: { value: boolean; isChanging: boolean };
  onAdd: () => void;
};

/** What somebody is in the org, or the way to bring them in. */
export default function MemberStatusCell({ status, adding, onAdd }: Props) {
  if (status === EntityStatus.Active) {
    return (
      <span className="member-status is-active">
        <FaIcon icon="fas fa-check" /> {status}
      </span>
    );
  }
  const isFormer = status === EntityStatus.Retired;
  if (status && !isFormer) return status;
  if (adding?.value) {
    return (
      // A disabled button can't have the focus after the press, and nobody would hear how it went.
      <span role="status">
        <Button size="small" disabled>
          {adding.isChanging ? "pending" : "completed"}
        </Button>
      </span>
    );
  }
  return (
    <>
      {isFormer && !adding && (
        <span className="member-status">
          <FaIcon icon="fas fa-times" /> {status}
        </span>
      )}
      {adding && <span className="member-status is-failed">fail</span>}
      <ConfirmButton
        size="small"
        color="primary"
        onConfirm={onAdd}
        confirm={<FormattedMessage id="button.confirm" defaultMessage="Confirm" />}
      >
        {isFormer ? (
          <FormattedMessage id="admin.user.let-in" defaultMessage="Let in again" />
        ) : (
          <FormattedMessage id="button.add" defaultMessage="Add" />
        )}
      </ConfirmButton>
    </>
  );
}

import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ConfirmButton from "../../../ui/forms/ConfirmButton";
import FaIcon from "../../../ui/icons/FaIcon";

/** How far the adding of a found person has come. */
export type AddState = "pending" | "completed" | "fail";

type Props = {
  /** In the org; empty for somebody who is no member. */
  status?: string | null;
  state?: AddState;
  onAdd: () => void;
};

const icons: Record<string, string> = { active: "fas fa-check", retired: "fas fa-times" };

/** What somebody is in the org, or the way to bring them in. */
export default function MemberStatusCell({ status, state, onAdd }: Props) {
  if (status) {
    if (!Object.hasOwn(icons, status)) return status;
    return (
      <span className={`member-status is-${status}`}>
        <FaIcon icon={icons[status]!} /> {status}
      </span>
    );
  }
  if (state === "pending" || state === "completed") {
    return (
      <Button size="small" disabled>
        {state}
      </Button>
    );
  }
  return (
    <>
      {state && <span className="member-status is-failed">{state}</span>}
      <ConfirmButton
        size="small"
        color="primary"
        onConfirm={onAdd}
        confirm={<FormattedMessage id="button.confirm" defaultMessage="Confirm" />}
      >
        <FormattedMessage id="button.add" defaultMessage="Add" />
      </ConfirmButton>
    </>
  );
}

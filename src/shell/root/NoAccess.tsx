import { FormattedMessage } from "react-intl";
import Empty from "../../ui/loading/Empty";
import HomeButton from "../routes/HomeButton";

export default function NoAccess() {
  return (
    <Empty
      icon="fas fa-lock"
      title={
        <FormattedMessage
          id="shell.admins-only"
          defaultMessage="This page is for the admins of your organization."
        />
      }
    >
      <HomeButton />
    </Empty>
  );
}

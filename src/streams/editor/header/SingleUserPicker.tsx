import { useIntl } from "react-intl";
import UserQuerySelect from "./UserQuerySelect";

type SingleUserPickerProps = {
  query?: string;
  userId?: string | null;
  updateUser: (userId: string) => void;
};

/** Whom the dispatch is about, where the tracker names those who come into question. */
export default function SingleUserPicker({ query, userId, updateUser }: SingleUserPickerProps) {
  const title = useIntl().formatMessage({ id: "dispatch.choose-user", defaultMessage: "Choose user" });
  return (
    <UserQuerySelect
      component={{ title, $api: "user", $capture: { query, input: "radioList" } }}
      value={userId}
      onChange={updateUser}
    />
  );
}

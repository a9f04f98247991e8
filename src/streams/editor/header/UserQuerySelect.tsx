import { useMemo } from "react";
import type { UserRecord } from "../../../people/users/UserRecord";
import UserSearchLoader from "../../../people/users/UserSearchLoader";
import { UserService } from "../../../people/users/UserService";
import ConditionalField from "../../../ui/forms/ConditionalField";

type UserQuerySelectProps = {
  component: { title?: string; $api: string; $capture: { query?: string; input?: string } };
  value?: string | null;
  disabled?: boolean;
  onChange: (userId: string) => void;
};

/** One of the people whom a query finds. */
export default function UserQuerySelect(props: UserQuerySelectProps) {
  return (
    <UserSearchLoader query={props.component.$capture.query}>
      {(users) => <UserSelect {...props} users={users} />}
    </UserSearchLoader>
  );
}

type UserSelectProps = UserQuerySelectProps & { users: readonly UserRecord[] };

function UserSelect({ component, users, value, disabled, onChange }: UserSelectProps) {
  const { title, $api, $capture } = component;
  // They may be thousands, and the editor draws all of itself at every keystroke.
  const choices = useMemo(
    () => users.map((user) => ({ value: user.id, display: UserService.displayName(user) })),
    [users],
  );
  return (
    <ConditionalField
      kind={$capture.input === "radio" ? "radioList" : "dropdown"}
      title={title ?? $api}
      path={$api}
      value={value ?? ""}
      flat
      enum={choices}
      hash={users}
      disabled={disabled}
      onChange={(_path, userId) => userId && onChange(String(userId))}
    />
  );
}

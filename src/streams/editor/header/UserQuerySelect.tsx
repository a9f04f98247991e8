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
export default function UserQuerySelect({ component, value, disabled, onChange }: UserQuerySelectProps) {
  const { title, $api, $capture } = component;
  return (
    <UserSearchLoader query={$capture.query}>
      {(users) => (
        <ConditionalField
          kind={$capture.input === "radio" ? "radioList" : "dropdown"}
          title={title ?? $api}
          path={$api}
          value={value ?? ""}
          flat
          enum={users.map((user) => ({ value: user.id, display: UserService.displayName(user) }))}
          hash={users}
          disabled={disabled}
          onChange={(_path, userId) => userId && onChange(String(userId))}
        />
      )}
    </UserSearchLoader>
  );
}

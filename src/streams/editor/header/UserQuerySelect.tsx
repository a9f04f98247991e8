import { useLatest } from "../../../core/support/useLatest";
import { UserService } from "../../../people/users/UserService";
import WhenLoaded from "../../../ui/components/WhenLoaded";
import ConditionalField from "../../../ui/forms/ConditionalField";

type UserQuerySelectProps = {
  component: { title?: string; $api: string; $capture: { query?: string; input?: string } };
  value?: string | null;
  disabled?: boolean;
  onChange: (userId: string) => void;
};

const mostChoices = 100;

/** One of the people whom a query finds. */
export default function UserQuerySelect({ component, value, disabled, onChange }: UserQuerySelectProps) {
  const { title, $api, $capture } = component;
  const choices = useLatest(() => readChoices($capture.query), [$capture.query]);
  return (
    <WhenLoaded of={choices}>
      {(people) => (
        <ConditionalField
          kind={$capture.input === "radio" ? "radioList" : "dropdown"}
          title={title ?? $api}
          path={$api}
          value={value ?? ""}
          flat
          enum={people}
          hash={people}
          disabled={disabled}
          onChange={(_path, userId) => userId && onChange(String(userId))}
        />
      )}
    </WhenLoaded>
  );
}

async function readChoices(query?: string) {
  if (!query) return [];
  const { data } = await UserService.Instance.userQuery(query, mostChoices);
  return (data?.users?.entries ?? []).map((user) => ({
    value: user.id ?? "",
    display: UserService.displayName(user),
  }));
}

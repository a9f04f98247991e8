import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import ValuePairSelect from "../../../ui/forms/ValuePairSelect";
import SearchInput from "../../../ui/lists/SearchInput";
import type { FinderField } from "./UserFinderService";

const fields: readonly (readonly [FinderField, string])[] = [
  ["name", "Last name"],
  ["email", "Email"],
  ["mobile", "Mobile number"],
  ["externalId", "External Id"],
];

type Props = {
  onSearch: (field: FinderField, text: string) => void;
  /** How many the last search has found. */
  found?: number;
};

/** Asks by what somebody is to be found on the platform. */
export default function UserFinderForm({ onSearch, found }: Props) {
  const [field, setField] = useState<FinderField>("name");
  const [text, setText] = useState("");
  const [sought, setSought] = useState("");
  const { formatMessage } = useIntl();
  return (
    <form
      className="user-finder"
      onSubmit={(event) => {
        event.preventDefault();
        if (!text.trim()) return;
        onSearch(field, text.trim());
        setSought(text);
      }}
    >
      <SearchInput
        style={{ width: 350, maxWidth: "100%" }}
        filter={text}
        change={(typed = "") => setText(typed)}
        found={text === sought ? found : undefined}
        placeholder={formatMessage({ id: "admin.user.search-by", defaultMessage: "Search by..." })}
      />
      <ValuePairSelect
        field="filter"
        label={formatMessage({ id: "admin.user.filter", defaultMessage: "Filter" })}
        value={field}
        opts={{ values: fields }}
        change={(_field, chosen) => setField(chosen as FinderField)}
      />
      <Button type="submit" variant="contained" disabled={!text.trim()}>
        <FormattedMessage id="search" defaultMessage="Search" />
      </Button>
    </form>
  );
}

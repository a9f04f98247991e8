import { Button, FormHelperText } from "@mui/material";
import { useId, useState } from "react";
import { FormattedMessage } from "react-intl";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FieldCaption from "../../ui/forms/FieldCaption";
import type { FieldWidgetProps } from "../../ui/forms/FieldWidgetProps";
import RemoveButton from "../../ui/forms/RemoveButton";
import UserNameText from "../users/UserNameText";
import UserSearch from "./UserSearch";
import "./search.css";

type Participant = { id: string; role: string };

/** Who takes part in what a document describes. */
export default function ParticipantsField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled } = props;
  const [isSearching, setSearching] = useState(false);
  const captionId = useId();
  const participants = Array.isArray(value) ? (value as Participant[]) : [];
  const remove = (id: string) =>
    change(
      field,
      participants.filter((each) => each.id !== id),
    );
  return (
    <fieldset disabled={disabled} className="participants-field" aria-labelledby={captionId}>
      <FieldCaption id={captionId}>{label}</FieldCaption>
      {isSearching ? (
        <UserSearch
          autoFocus
          ids={participants.map(({ id }) => id)}
          onAdd={({ id }) => change(field, [...participants, { id, role: "participant" }])}
          onRemove={({ id }) => remove(id)}
          onClose={() => setSearching(false)}
        />
      ) : (
        <>
          {participants.map(({ id }) => (
            <div key={id} className="user-search-row">
              <UserAvatar id={id} size={32} />
              <UserNameText id={id} className="user-search-name" />
              <RemoveButton onRemove={() => remove(id)} />
            </div>
          ))}
          <Button size="small" variant="outlined" onClick={() => setSearching(true)}>
            <FormattedMessage id="button.add" defaultMessage="Add" />
          </Button>
          {config?.help && <FormHelperText>{config.help}</FormHelperText>}
        </>
      )}
    </fieldset>
  );
}

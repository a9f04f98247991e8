/*
 * Picks a swimlane or a user and reports the kind with the id through close, or calls close
 * without arguments on cancelling. The open tab decides which kind is edited and saved, and
 * choices holds one id per tab, so switching back and forth loses nothing. The user tab shows a
 * search until somebody is chosen, then that user with a button to clear. Saving needs a choice in
 * the open tab as well as some action since opening.
 */
import { FormControlLabel, IconButton, Radio, RadioGroup, Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import UserSearch from "../../people/search/UserSearch";
import UserNameText from "../../people/users/UserNameText";
import UserAvatar from "../../ui/avatars/UserAvatar";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import FaIcon from "../../ui/icons/FaIcon";
import Icon from "../../ui/icons/Icon";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { readSwimlanes } from "./readSwimlanes";
import "./schedules.css";

type DestinationKind = "swimlane" | "user";
type Choice = { id: string };

export type DestinationDialogProps = {
  kind?: string | null;
  /** The id of who or what it is so far. */
  current?: string | null;
  /** Without arguments when nothing was chosen. */
  close: (kind?: DestinationKind, id?: string) => void;
};

/** Chooses the swimlane or the user for which a schedule makes entries. Each tab remembers its choice. */
export default function DestinationDialog({ kind, current, close }: DestinationDialogProps) {
  // Any kind other than user, null included, opens the swimlane tab, and current is then filed
  // under that tab.
  const [tab, setTab] = useState<DestinationKind>(kind === "user" ? "user" : "swimlane");
  const [choices, setChoices] = useState<{ [kind in DestinationKind]?: Choice }>(
    current ? { [tab]: { id: current } } : {},
  );
  // Switching tabs counts as a change too, since the kind is part of the result. Opened with user
  // u1, then a look at the swimlanes and back, the dialog can save u1 again.
  const [isTouched, setTouched] = useState(false);
  const { formatMessage } = useIntl();
  const choice = choices[tab];

  const choose = (chosen?: Choice) => {
    // Writes only the open tab's choice. Without an argument it clears that choice, which brings
    // the user search back and makes the dialog pristine.
    setChoices((earlier) => ({ ...earlier, [tab]: chosen }));
    setTouched(true);
  };
  return (
    <ResponsiveDialog
      open
      title={formatMessage({ id: "schedules.destination", defaultMessage: "Create entries for" })}
      close={() => close()}
      onSave={() => choice && close(tab, choice.id)}
      pristine={!isTouched || !choice}
    >
      <Tabs
        value={tab}
        onChange={(_event, next: DestinationKind) => {
          setTab(next);
          setTouched(true);
        }}
      >
        <Tab
          value="swimlane"
          label={formatMessage({ id: "admin.module.swimlane", defaultMessage: "Swimlane" })}
        />
        <Tab value="user" label={formatMessage({ id: "admin.module.user", defaultMessage: "User" })} />
      </Tabs>
      <div className="schedule-destination">
        {tab === "swimlane" && <SwimlaneChoice chosen={choice?.id} onChoose={choose} />}
        {tab === "user" && !choice && (
          <UserSearch autoFocus variant="single" onAdd={({ id }) => choose({ id })} />
        )}
        {tab === "user" && choice && (
          <div className="schedule-user">
            <UserAvatar id={choice.id} size={40} />
            <UserNameText id={choice.id} />
            <IconButton
              aria-label={formatMessage({ id: "button.clear", defaultMessage: "Clear" })}
              onClick={() => choose()}
            >
              <FaIcon icon="far fa-times" />
            </IconButton>
          </div>
        )}
      </div>
    </ResponsiveDialog>
  );
}

type SwimlaneChoiceProps = { chosen?: string; onChoose: (choice: Choice) => void };

function SwimlaneChoice({ chosen, onChoose }: SwimlaneChoiceProps) {
  const { data: swimlanes, error, retry } = useLatest(readSwimlanes, []);
  if (error) return <LoadFailed error={error} onRetry={retry} />;
  // Missing data means still loading; an empty list passes on and draws no radio buttons.
  if (!swimlanes) return <ListSkeleton shape="line" />;
  // MUI decides on the first render whether the group is controlled, and undefined would make it
  // uncontrolled, hence the empty string while nothing is chosen.
  return (
    <RadioGroup value={chosen ?? ""}>
      {swimlanes.map(({ id, name, icon, color }) => (
        <FormControlLabel
          key={id}
          value={id}
          control={<Radio onChange={() => onChoose({ id: id! })} />}
          label={
            <>
              <Icon icon={icon} color={color} className="me-2" />
              {name}
            </>
          }
        />
      ))}
    </RadioGroup>
  );
}

import { Button, FormControlLabel, Switch } from "@mui/material";
import { FormattedMessage } from "react-intl";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import AvailabilityItem from "./AvailabilityItem";
import type { ResourceAvailability } from "./AvailabilityService";

type Props = {
  windows: readonly ResourceAvailability[];
  /** There are windows that the switch leaves out. */
  hasOthers: boolean;
  selectedId?: string;
  isBusy: boolean;
  showsActive: boolean;
  onShowActive: (showsActive: boolean) => void;
  onSelect: (id?: string) => void;
  onAdd: () => void;
  onEdit: (id: string) => void;
  onDelete: (id: string) => void;
};

/** A resource's windows. */
export default function AvailabilityList(props: Props) {
  const { windows, hasOthers, selectedId, isBusy, showsActive } = props;
  return (
    <div className="availability-list">
      <header>
        <Button variant="outlined" disabled={isBusy} onClick={props.onAdd}>
          <FormattedMessage id="button.add" defaultMessage="Add" />
        </Button>
        <FormControlLabel
          control={
            <Switch checked={showsActive} onChange={(_event, checked) => props.onShowActive(checked)} />
          }
          label={
            showsActive ? (
              <FormattedMessage id="admin.module.resource.active" defaultMessage="Active Resource" />
            ) : (
              <FormattedMessage id="admin.module.resource.inactive" defaultMessage="Inactive Resources" />
            )
          }
        />
      </header>
      {windows.length === 0 &&
        (isBusy ? (
          <ListSkeleton shape="line" rows={3} />
        ) : (
          <Empty
            title={
              hasOthers ? (
                <FormattedMessage id="dispatch.empty" defaultMessage="No entries" />
              ) : (
                <FormattedMessage
                  id="console.no-hours"
                  defaultMessage="No opening hours yet. Add some, then draw them into the week."
                />
              )
            }
          />
        ))}
      {windows.map((window) => (
        <AvailabilityItem
          key={window.id}
          window={window}
          isSelected={window.id === selectedId}
          isBusy={isBusy}
          onSelect={props.onSelect}
          onEdit={props.onEdit}
          onDelete={props.onDelete}
        />
      ))}
    </div>
  );
}

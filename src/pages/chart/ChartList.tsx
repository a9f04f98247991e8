/*
 * Shows charts by name as a navigation list and marks the selected one. It keeps no selection
 * itself: a click reports the id, and the mark moves when the parent passes a new `selected`.
 */
import { List, ListItemButton, ListItemText, ListSubheader } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { LayoutRecord } from "../layouts/LayoutLoader";

type ChartListProps = {
  charts: readonly LayoutRecord[];
  selected?: string;
  /**
   * Isn't called for a chart without an id.
   */
  onSelect: (id: string) => void;
};

export default function ChartList({ charts, selected, onSelect }: ChartListProps) {
  return (
    <List
      component="nav"
      className="chart-list"
      subheader={
        <ListSubheader component="h1">
          <FormattedMessage id="chartlist.title" defaultMessage="Charts" />
        </ListSubheader>
      }
    >
      {charts.map(({ id, name }) => (
        <ListItemButton key={id} selected={id === selected} onClick={() => id && onSelect(id)}>
          <ListItemText primary={name} />
        </ListItemButton>
      ))}
    </List>
  );
}

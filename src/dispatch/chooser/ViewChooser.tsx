import { Button, IconButton, Menu, MenuItem } from "@mui/material";
import { type ReactNode, useEffect, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import FaIcon from "../../ui/icons/FaIcon";
import ActionSheet from "../../ui/menus/ActionSheet";
import { firstView, type View } from "./programViews";
import { useViews } from "./useViews";
import type { ViewChooserEntry, ViewProgram } from "./ViewChooserEntry";

type ViewChooserProps = {
  /** Read once, as soon as there are any. An owner with other entries makes another chooser. */
  ls?: readonly ViewChooserEntry[] | null;
  selectedId?: string | null;
  /** Also called for the view to begin with, then with position 0. */
  onSelect: (index: number, entry: ViewChooserEntry, param?: ViewProgram) => void;
  /** None of the entries is for this member. */
  onNone?: () => void;
  /** Draws a round button with this icon. */
  icon?: ReactNode;
  /** Opens a sheet in place of a menu. */
  sheet?: boolean;
  className?: string;
};

/** Switches between named views of somebody's data. */
export default function ViewChooser(props: ViewChooserProps) {
  const { ls, selectedId, onSelect, onNone, icon, sheet, className } = props;
  const { formatMessage } = useIntl();
  const isSheet = Boolean(sheet && !icon);
  const { views, ask } = useViews(ls, isSheet);
  const [selected, setSelected] = useState<View>();
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);

  function select(index: number, view: View) {
    setSelected(view);
    onSelect(index, view, view.param);
  }

  const first = selected ? undefined : views && firstView(views, selectedId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first view is chosen once
  useEffect(() => {
    if (first) select(0, first);
  }, [first]);

  const tellNone = useStableCallback(onNone);
  const isEmpty = views?.length === 0;
  useEffect(() => {
    if (isEmpty) tellNone();
  }, [isEmpty, tellNone]);

  if (!views || isEmpty) return null;
  const choose = formatMessage({ id: "views.choose", defaultMessage: "Choose" });
  return (
    <>
      {icon ? (
        <IconButton
          className={className}
          aria-label={choose}
          aria-haspopup="menu"
          sx={{ width: 48, height: 48, fontSize: "1rem", lineHeight: "48px" }}
          onClick={({ currentTarget }) => setAnchor(currentTarget)}
        >
          {icon}
        </IconButton>
      ) : (
        <Button
          className={className}
          aria-haspopup={sheet ? "dialog" : "menu"}
          startIcon={<FaIcon icon="far fa-angle-down" />}
          sx={{ minHeight: 44, maxWidth: "100%" }}
          onClick={({ currentTarget }) => setAnchor(currentTarget)}
        >
          <span dir="auto" className="text-truncate">
            {selected ? selected.name || "---" : choose}
          </span>
        </Button>
      )}
      {isSheet ? (
        <ActionSheet
          bottom
          show={anchor !== undefined}
          close={close}
          selectedId={selected?.id}
          opts={{
            title: choose,
            buttons: views.map((view, index) => ({
              id: view.id,
              label: <SheetLabel view={view} onRetry={() => ask(view)} />,
              readonly: view.state !== undefined,
              fn: () => select(index, view),
            })),
          }}
        />
      ) : (
        <Menu open={anchor !== undefined} anchorEl={anchor} onClose={close}>
          {views.map((view, index) => (
            <MenuItem
              key={view.id}
              selected={view.id === selected?.id}
              onClick={() => {
                select(index, view);
                close();
              }}
            >
              {view.icon && <FaIcon icon={view.icon} className="fa-fw me-2" />}
              {view.name || "---"}
            </MenuItem>
          ))}
        </Menu>
      )}
    </>
  );
}

function SheetLabel({ view: { name, state }, onRetry }: { view: View; onRetry: () => void }) {
  if (!state) return name || "---";
  if (state === "error") {
    return (
      <Button size="small" onClick={onRetry}>
        <FormattedMessage id="button.try-again" defaultMessage="Try again" />
      </Button>
    );
  }
  return (
    <>
      <FaIcon icon="far fa-spinner fa-spin" className="me-2" />
      <FormattedMessage id="status.loading" defaultMessage="Loading" />
    </>
  );
}

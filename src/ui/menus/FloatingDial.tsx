import { SpeedDial, SpeedDialAction } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useBackKey } from "../dialogs/backKey";
import FaIcon from "../icons/FaIcon";
import { IconColorTable } from "../icons/IconColorTable";
import { useKeyboardOpen } from "../keyboard/useKeyboardOpen";

type DialAction = {
  key: string | number;
  title: string;
  /** By name, as org documents do, or as icon classes. */
  icon?: string | null;
  onClick: () => void;
};

type FloatingDialProps = {
  actions: DialAction[];
  open: boolean;
  toggle: (isOpen: boolean) => void;
  color?: "primary" | "secondary";
};

/** As much of a name as stands beside its action on a narrow screen. */
const oneLine = {
  maxWidth: "min(264px, 100vw - 92px)",
  overflow: "hidden",
  textOverflow: "ellipsis",
  whiteSpace: "nowrap",
} as const;

/** Milliseconds in which the browser says that a resting mouse has left the dial which a finger opened. */
const closeDelay = 500;

/** The round button over a screen, with what it opens; none where nothing is offered. */
export default function FloatingDial(props: FloatingDialProps) {
  const { actions, open, toggle, color = "secondary" } = props;
  const openedAt = useRef(0);
  const button = useRef<HTMLButtonElement>(null);
  const isKeyboardOpen = useKeyboardOpen();
  const { formatMessage } = useIntl();
  useBackKey(open, button, () => toggle(false));
  if (actions.length === 0) return null;
  const closeUnlessNew = () => Date.now() - openedAt.current >= closeDelay && toggle(false);
  const { foot } = LayoutMetrics;
  return (
    <SpeedDial
      data-one-press
      ariaLabel={formatMessage({ id: "shell.new", defaultMessage: "New" })}
      className="floating-primary floating-button"
      icon={<FaIcon icon="fas fa-plus" style={{ fontSize: 20 }} />}
      open={open}
      onOpen={(_, reason) => {
        // Passing over the dial or through it by keyboard doesn't open it.
        if (reason !== "toggle") return;
        openedAt.current = Date.now();
        toggle(true);
      }}
      onClose={closeUnlessNew}
      // A press beside it takes the focus from it, but Safari gives none to buttons.
      onClick={({ target, currentTarget }) => target === currentTarget && closeUnlessNew()}
      FabProps={{ color, ref: button }}
      // In a low window some actions lie above it, and the mouse still rests on the round button.
      onWheel={({ currentTarget, target, deltaY }) => {
        const list = currentTarget.querySelector("[role=menu]");
        if (open && list && !list.contains(target as Node)) list.scrollTop += deltaY;
      }}
      sx={{
        position: "fixed",
        right: 20,
        zIndex: ({ zIndex }) => zIndex.appBar + (open ? 2 : -1),
        bottom: `calc(20px + ${foot})`,
        // Above a soft keyboard it would cover what one writes. Dialogs that it opened still give the focus back to it.
        transform: isKeyboardOpen && !open ? "scale(0)" : undefined,
        // With little height the actions scroll, together with the names that stand beside them.
        "& .MuiSpeedDial-actions": {
          maxHeight: `calc(100dvh - 76px - ${foot})`,
          overflowY: "auto",
          scrollbarWidth: "none",
          mb: 0,
          pb: "16px",
          ml: "-280px",
          pl: "280px",
        },
        "@media (max-height: 480px)": { "& .MuiSpeedDialAction-fab": { my: "4px" } },
        // Screen readers would read out the names of closed actions at the end of each screen.
        "& .MuiSpeedDial-actionsClosed": { visibility: "hidden", transition: "visibility 0s 0.3s" },
        // A mouse that leaves the dial would close it, and press what lies below.
        "@media (hover: hover)": {
          "&::before": {
            content: open ? '""' : "none",
            position: "fixed",
            inset: 0,
            zIndex: -1,
            pointerEvents: "auto",
          },
        },
      }}
    >
      {actions.map(({ key, title, icon: name, onClick }) => (
        <SpeedDialAction
          key={key}
          icon={<i aria-hidden className={`${IconColorTable.Instance.iconClass(name) ?? ""} align-middle`} />}
          // The dial closes when it loses the focus, which a press on a name would take before it ends.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => {
            // What opens gives the focus back to what had it, and the action vanishes.
            button.current?.focus();
            onClick();
            toggle(false);
          }}
          slotProps={{
            tooltip: { title: <bdi>{title}</bdi>, open: true },
            staticTooltipLabel: { sx: title ? oneLine : { display: "none" } },
          }}
        />
      ))}
    </SpeedDial>
  );
}

/*
 * Maps layout names to an item component, the class of the box around the items and whether the
 * cell's title is drawn. `MarkupActions` looks a name up and gives each item its action and a
 * click handler; the items hold no state and decide nothing about what a press does. Most take
 * their look from `colors` or `picture`, which turn the colours in the document into styles.
 */
import { Button, type ButtonProps } from "@mui/material";
import type { ComponentType, CSSProperties } from "react";
import { BrandConfig } from "../../../core/support/brand/BrandConfig";
import FaIcon from "../../../ui/icons/FaIcon";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import { withInk } from "../withInk";
import type { LayoutAction } from "./LayoutAction";

type ActionItemProps = { action: LayoutAction; onClick: () => void };
type ActionLayout = { Item: ComponentType<ActionItemProps>; className: string; hasTitle: boolean };

/**
 * A missing or empty colour skips the lookup and stays as it is, so it sets no style of its own.
 */
const chosenColors = ({ background, foreground }: LayoutAction): CSSProperties => ({
  background: background && IconColorTable.colorHex(background, background),
  color: foreground && IconColorTable.colorHex(foreground, foreground),
});

const colors = (action: LayoutAction) => withInk(chosenColors(action));

/** A picture instead of the colour, where there is one. */
const picture = (action: LayoutAction): CSSProperties =>
  action.backgroundImage
    ? {
        ...chosenColors(action),
        background: `url(${JSON.stringify(action.backgroundImage)}) center / cover no-repeat`,
      }
    : colors(action);

/**
 * Takes a whole action, so that items can spread theirs into it, and draws nothing where no icon
 * is named.
 */
const Icon = ({ icon }: LayoutAction) => (icon ? <FaIcon icon={icon} /> : null);

function ActionGridItem({ action, onClick }: ActionItemProps) {
  return (
    <button type="button" className="plain-button action-grid-item" onClick={onClick}>
      <span className="action-round" style={colors(action)}>
        <Icon {...action} />
      </span>
      <strong>{action.title}</strong>
      {action.description && <small className="text-muted">{action.description}</small>}
    </button>
  );
}

/**
 * `picture` is spread last, so its keys win over `padding` and `border`. With a `backgroundImage`
 * the address is quoted by `JSON.stringify`: a space or bracket in it doesn't end the `url(...)`.
 * The foreground colour still applies on top of the picture.
 */
function ActionTile({ action, onClick }: ActionItemProps) {
  const { padding, border } = action;
  return (
    <button
      type="button"
      className="plain-button action-tile"
      style={{ padding, border, ...picture(action) }}
      onClick={onClick}
    >
      <span className="action-tile-icon">
        <Icon {...action} />
      </span>
      <span>
        <strong>{action.title}</strong>
        {action.description && <small>{action.description}</small>}
      </span>
    </button>
  );
}

/**
 * A disabled button gets no inline colours, which would otherwise win over the stylesheet's look
 * for that state.
 */
function ActionRoundButton({ action, onClick }: ActionItemProps) {
  return (
    <button
      type="button"
      className="plain-button action-circle"
      style={action.disabled ? undefined : colors(action)}
      disabled={action.disabled}
      onClick={onClick}
    >
      <Icon {...action} />
      <small>{action.title}</small>
    </button>
  );
}

/**
 * The only item that leaves `background` and `foreground` unread: its look comes from `variant`,
 * `size` and `color`. These are plain strings from the document, and the casts only quiet the
 * types without checking the values. "outlined" applies where `variant` is absent.
 */
function ActionPlainButton({ action, onClick }: ActionItemProps) {
  const { variant = "outlined", size, color, disabled, icon, title } = action;
  return (
    <Button
      variant={variant as ButtonProps["variant"]}
      size={size as ButtonProps["size"]}
      color={color as ButtonProps["color"]}
      disabled={disabled}
      startIcon={icon && <FaIcon icon={icon} />}
      onClick={onClick}
    >
      {title}
    </Button>
  );
}

/**
 * An icon with a dot in it counts as a file name: "cup.svg" is loaded from the path for
 * "/static/brand/cup.svg", while "far fa-share" has no dot and draws no image. The `alt` is empty
 * because the title beside it already names the button.
 */
function ActionBrandTile({ action, onClick }: ActionItemProps) {
  const { boxShadow, icon, title } = action;
  return (
    <button
      type="button"
      className="plain-button action-brand-tile"
      style={{ boxShadow, ...picture(action) }}
      onClick={onClick}
    >
      <span>{title}</span>
      {icon?.includes(".") && <img src={BrandConfig.path(`/static/brand/${icon}`)} alt="" />}
    </button>
  );
}

/**
 * Here the icon goes to `FaIcon` whatever it contains, unlike in the brand tiles.
 */
function ActionBrandButton({ action, onClick }: ActionItemProps) {
  return (
    <button
      type="button"
      className="plain-button action-brand-button"
      style={{ boxShadow: action.boxShadow, ...picture(action) }}
      onClick={onClick}
    >
      <Icon {...action} />
      <span>{action.title}</span>
    </button>
  );
}

/**
 * The arrow is hidden from screen readers, which get the title as the button's name.
 */
function ActionRowItem({ action, onClick }: ActionItemProps) {
  return (
    <button type="button" className="plain-button action-row" style={colors(action)} onClick={onClick}>
      <Icon {...action} />
      <span>{action.title}</span>
      <i aria-hidden className="far fa-angle-right" />
    </button>
  );
}

/**
 * One object for two names in the table below, so that both stay alike.
 */
const brandTiles = { Item: ActionBrandTile, className: "action-brand-tiles", hasTitle: true };

/**
 * Exported by itself because `MarkupActions` falls back on it. "rows" is no key of the table and
 * arrives here in the same way as an unknown name.
 */
export const rowsLayout: ActionLayout = { Item: ActionRowItem, className: "action-rows", hasTitle: false };

/** By the name that documents give. */
export const actionLayouts: Record<string, ActionLayout | undefined> = {
  grid: { Item: ActionGridItem, className: "action-grid", hasTitle: true },
  tile: { Item: ActionTile, className: "action-tiles", hasTitle: true },
  round: { Item: ActionRoundButton, className: "action-wrap", hasTitle: true },
  buttons: { Item: ActionPlainButton, className: "action-wrap", hasTitle: true },
  pressona: brandTiles,
  "pressona-tiles": brandTiles,
  "pressona-buttons": { Item: ActionBrandButton, className: "action-wrap", hasTitle: true },
};

import { Badge, IconButton } from "@mui/material";
import { useContext } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { useLayoutActions } from "./actions/useLayoutActions";
import { CellFrame } from "./CellFrame";
import type { MarkupCellConfig } from "./MarkupCellConfig";
import { withInk } from "./withInk";

export type CellTitleProps = {
  cell: MarkupCellConfig;
  /** Shown as a badge on the title. */
  count?: number;
  /** Hears what the title's link stands for, which else runs as the page's actions do. */
  onLink?: (entry: object) => void;
  /** Adds a button that loads the cell's content again. */
  onRefresh?: () => void;
};

/** The title of a cell, with what an org put beside it. */
export default function CellTitle({ cell, count, onLink, onRefresh }: CellTitleProps) {
  const { formatMessage } = useIntl();
  const { title, options } = cell;
  if (!title) return null;
  const link = options?.links && <TitleLink cell={cell} onLink={onLink} />;
  if (options?.title) {
    return (
      <div className="cell-title" style={withInk(options.title)}>
        <span className="cell-title-text">
          <bdi>{title}</bdi>
        </span>
        {link}
      </div>
    );
  }
  return (
    <h2 className="cell-title">
      <span className="cell-title-text">
        <Badge color="secondary" badgeContent={count}>
          <bdi>{title}</bdi>
        </Badge>
      </span>
      {link}
      {onRefresh && (
        <IconButton
          size="small"
          aria-label={formatMessage({ id: "button.refresh", defaultMessage: "Refresh" })}
          onClick={onRefresh}
        >
          <FaIcon icon="far fa-redo" className="cell-title-refresh" />
        </IconButton>
      )}
    </h2>
  );
}

function TitleLink({ cell: { title, options }, onLink }: Pick<CellTitleProps, "cell" | "onLink">) {
  const { run, dialog } = useLayoutActions(useContext(CellFrame));
  const { icon, variant, entry } = options?.links ?? {};
  const name = (entry as { title?: string } | undefined)?.title ?? title;
  return (
    <>
      <IconButton
        aria-label={name}
        className={variant === "flat" ? "cell-link-flat" : "cell-link"}
        onClick={() => entry && (onLink ?? run)(entry)}
      >
        {icon && <FaIcon icon={icon} />}
      </IconButton>
      {dialog}
    </>
  );
}

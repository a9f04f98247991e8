import { memo, type ReactNode } from "react";
import FaIcon from "../../../ui/icons/FaIcon";
import EntryButton from "./EntryButton";
import type { EntryTexts } from "./entryTexts";

type Props = EntryTexts & {
  path: string;
  /** Place among the rows. */
  index: number;
  isSelected: boolean;
  isTabStop: boolean;
  /** Where a dragged row would land beside this one. */
  drop?: "before" | "after";
  onClick: (path: string) => void;
  children?: ReactNode;
};

/** An entry of a list that can be dragged. A list can have hundreds, of which typing changes one. */
export default memo(function BuilderDragRow(props: Props) {
  const { path, title, details, index, isSelected, isTabStop, drop, onClick, children } = props;
  return (
    <li draggable data-row={index} data-drop={drop}>
      <FaIcon icon="far fa-grip-lines" />
      <EntryButton
        path={path}
        isSelected={isSelected}
        isTabStop={isTabStop}
        keys="Alt+ArrowUp Alt+ArrowDown"
        onClick={() => onClick(path)}
      >
        {title}
        {details && <small>{details}</small>}
      </EntryButton>
      {children}
    </li>
  );
});

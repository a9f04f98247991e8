/*
 * Filters the cell's actions, picks a layout by the name in `options.layout` and draws one item
 * for each action left. Presses go to `run` of `useLayoutActions`, as does the title's link, and
 * the dialog that it may open is drawn here too, even where no action is shown.
 */
import { useState } from "react";
import { EntryVisibility } from "../../../core/org/EntryVisibility";
import { useAppContext } from "../../../core/server/useSession";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";
import { actionLayouts, rowsLayout } from "./actionLayouts";
import type { LayoutAction } from "./LayoutAction";
import { useLayoutActions } from "./useLayoutActions";
import "./actions.css";

type ActionSettings = { actions?: LayoutAction[]; body?: string };

/** What the page offers to do, as buttons, tiles or rows. */
export default function MarkupActions({ cell, scope, callback }: CellProps<ActionSettings>) {
  const { userId } = useAppContext();
  const { run, dialog } = useLayoutActions({ scope, callback });
  // Who may see an action is decided when the page opens.
  const [actions] = useState(() =>
    (cell.actions ?? []).filter(({ condition }) => RuleEngine.run(condition, { userId, date: new Date() })),
  );
  // Unlike the conditions, this is asked again on every drawing.
  const shown = actions.filter((action) => EntryVisibility.shouldDisplay(action));
  const name = String(cell.options?.layout ?? "");
  // `Object.hasOwn` keeps a name such as "constructor" from finding an inherited member. Unknown
  // and empty names get rows.
  const { Item, className, hasTitle } = Object.hasOwn(actionLayouts, name)
    ? actionLayouts[name]!
    : rowsLayout;
  // Goes by the name and not by the layout found: an unknown name with this prefix shows the body
  // above plain rows.
  const isBrand = name.startsWith("pressona") && name !== "pressona-buttons";
  return (
    <>
      {hasTitle && <CellTitle cell={cell} onLink={run} />}
      {isBrand && cell.body && <p>{cell.body}</p>}
      {shown.length > 0 && (
        <div className={className}>
          {shown.map((action, index) => (
            <Item key={index} action={action} onClick={() => run(action)} />
          ))}
        </div>
      )}
      {dialog}
    </>
  );
}

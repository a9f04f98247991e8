import {
  type CSSProperties,
  memo,
  Suspense,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/state/useLatest";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { classNames } from "../../ui/layout/classNames";
import DeviceModeSwitcher from "../../ui/layout/DeviceModeSwitcher";
import PartBoundary from "../../ui/loading/PartBoundary";
import { CellFrame } from "../cells/CellFrame";
import type { PageFrame } from "../cells/CellProps";
import { cellKindOf, kindName } from "../cells/cellKinds";
import FaultyCell from "../cells/FaultyCell";
import { faultySetting } from "../cells/faultySetting";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { CellView } from "./CellView";
import { CellContext, PageContext } from "./usePage";

type MarkupCellProps = PageFrame & { cell: MarkupCellConfig };

/** The place of one cell on its page. It loads and fails there, and all around it stays. */
export default memo(function MarkupCell(props: MarkupCellProps) {
  const { cell, layout } = props;
  const name = kindName(cell);
  const isShown = useCondition(cell.condition);
  const page = useContext(PageContext);
  const view = useMemo(() => new CellView(page), [page]);
  useLayoutEffect(() => view.follow(), [view]);
  if (!name || !isShown) return null;
  return (
    <div
      ref={view.place}
      className={classNames(
        "layout-cell",
        DeviceModeSwitcher.getWidth(cell, "display"),
        cell.display?.edge && "full-band",
        cellKindOf(cell)?.isWritten && "written-cell",
        "p-0",
        cell.options?.rootClasses,
      )}
      style={{ ...layout.page?.styles, ...columns(cell) }}
    >
      <CellContext value={view}>
        <PartBoundary name={cell.title} of={cell}>
          <Suspense>
            <CellContent name={name} {...props} />
          </Suspense>
        </PartBoundary>
      </CellContext>
    </div>
  );
});

function CellContent({ name, ...props }: MarkupCellProps & { name: string }) {
  const kind = cellKindOf(props.cell);
  useEffect(() => {
    if (!kind) console.log(`${name} not available as component`);
  }, [kind, name]);

  if (!kind) return null;
  const { cell, context, callback, layout } = props;
  const fault = faultySetting(cell, kind, layout);
  const isTold = kind.sells ? AppContext.isAdmin : fault?.shape;
  const notice = fault && isTold && <FaultyCell title={cell.title} {...fault} />;
  if (fault && !fault.showsRest) return notice || null;
  const scope = layout.page?.scope;
  return (
    <CellFrame value={{ scope, context, callback }}>
      {notice}
      <kind.Part {...props} scope={scope} />
    </CellFrame>
  );
}

/** Where there is little room each cell takes the whole width, unless it says how much of a phone it wants. */
function columns(cell: MarkupCellConfig): CSSProperties {
  const span = DeviceModeSwitcher.getSpan(cell, "display");
  const isMeantForPhone = DeviceModeSwitcher.getMode() === "mobile" && cell.display?.mSpan;
  return isMeantForPhone ? { gridColumn: `span ${span}` } : ({ "--span": span } as CSSProperties);
}

/** Whether the person may see the cell. It is decided once, and some conditions have to ask the server first. */
function useCondition(condition?: string): boolean {
  const decide = () => RuleEngine.run(condition, { userId: AppContext.userId }, true);
  const [first] = useState(decide);
  const isFirst = useRef(true);
  // An answer that failed is no answer: the server is asked again.
  const { data: isTrue = false } = useLatest(() => {
    const truth = isFirst.current ? first : decide();
    isFirst.current = false;
    return truth;
  }, []);
  return first === true || isTrue;
}

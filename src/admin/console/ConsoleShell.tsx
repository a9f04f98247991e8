import { useMediaQuery } from "@mui/material";
import { Suspense, useEffect, useRef, useState } from "react";
import { useLocation } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { enterScreen } from "../../ui/focus/enterScreen";
import { onKeys } from "../../ui/keyboard/onKeys";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import PartBoundary from "../../ui/loading/PartBoundary";
import { useAccent } from "../../ui/styles/useAccent";
import { PageName } from "../frame/pageName";
import AdminMenuToggle from "./AdminMenuToggle";
import AdminSidebarMenu from "./AdminSidebarMenu";
import type { AdminMenuGroup } from "./ConsoleMenu";
import ConsolePage from "./ConsolePage";
import LeaveDialog from "./LeaveDialog";
import "./console.css";

/** What a page begins with. Further down, boards, tables and texts have a use of their own for Escape. */
const beginnings = "h1, h2, .row-button, [role=tab]";

/** Leads from a page back to its entry, for whoever looks for another page. */
const returnToMenu = onKeys({
  escape: () => document.querySelector<HTMLElement>(".console-link[aria-current]")?.focus(),
});

type Props = {
  menu: readonly AdminMenuGroup[];
  /** The address of the page in it. */
  target?: string;
};

/** A menu of pages beside the one of the current address. */
export default function ConsoleShell({ menu, target }: Props) {
  const { orgId } = useAppContext();
  const { key } = useLocation();
  const accent = useAccent();
  // There the menu lies over the page, and leaves with the choice.
  const isNarrow = useMediaQuery(LayoutMetrics.narrowWindow, { noSsr: true });
  const besidePage = useState(true);
  const overPage = useState(false);
  const [isOpen, setOpen] = isNarrow ? overPage : besidePage;
  const page = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page is entered anew, also the one that is open
  useEffect(() => {
    // The rest of the menu lies between an entry and its page: too far for whoever goes by keyboard.
    const isChosen = document.activeElement?.matches(".console-link");
    if (isChosen && page.current) enterScreen(page.current);
  }, [key]);
  if (AppContext.notAdmin) return null;
  const entry = menu.flatMap(({ submodule }) => submodule).find((candidate) => candidate.target === target);
  const style = { height: LayoutMetrics.calcHeight(LayoutMetrics.header), ...accent };
  return (
    <div className="console" style={style}>
      <div className={isOpen ? "console-side is-open" : "console-side"}>
        {isOpen && (
          <AdminSidebarMenu menu={menu} current={target} onChoose={() => isNarrow && setOpen(false)} />
        )}
      </div>
      <AdminMenuToggle isOpen={isOpen} onToggle={() => setOpen(!isOpen)} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of what it begins with */}
      <div
        ref={page}
        className="console-page"
        tabIndex={-1}
        onKeyDown={(event) => (event.target as Element).matches(beginnings) && returnToMenu(event)}
      >
        {entry && (
          // Another org has other records, under the same address or not.
          <PartBoundary key={`${orgId} ${target}`} name={`admin.menu.${entry.label}`}>
            <PageName value={`admin.menu.${entry.label}`}>
              <Suspense fallback={<ListSkeleton shape="line" rows={12} />}>
                <ConsolePage entry={entry} />
              </Suspense>
            </PageName>
          </PartBoundary>
        )}
      </div>
      <LeaveDialog />
    </div>
  );
}

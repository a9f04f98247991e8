import type { ReactNode } from "react";
import { useNavigate } from "react-router";
import type { MenuEntry } from "../../shell/routes/MenuEntry";
import { classNames } from "../../ui/components/classNames";
import { BehaviorRunner } from "../behaviors/BehaviorRunner";
import CellTitle, { type CellTitleProps } from "./CellTitle";

type CellCardProps = CellTitleProps & { className?: string; children?: ReactNode };

/** The surface that most cells stand on, with their title, whose link leads where its entry says. */
export default function CellCard({ children, className, ...title }: CellCardProps) {
  const navigate = useNavigate();
  return (
    <section className={classNames("cell-card", className)} aria-label={title.cell.title}>
      <CellTitle onLink={(entry) => BehaviorRunner.runAction(entry as MenuEntry, navigate)} {...title} />
      {children}
    </section>
  );
}

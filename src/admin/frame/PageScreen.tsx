import type { ReactNode } from "react";
import { usePageName } from "./pageName";
import "./frame.css";

type Props = {
  /** Stands beside the heading. */
  actions?: ReactNode;
  /** The bar of a page that has tabs. */
  tabs?: ReactNode;
  children: ReactNode;
};

/** The frame of a console page that is no list of records. */
export default function PageScreen({ actions, tabs, children }: Props) {
  return (
    <section className="page-screen">
      <header>
        <h1>{usePageName()}</h1>
        {actions}
      </header>
      {tabs}
      <div className="page-content">{children}</div>
    </section>
  );
}

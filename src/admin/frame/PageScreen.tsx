import type { ReactNode } from "react";
import PageHeading from "./PageHeading";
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
        <PageHeading>{usePageName()}</PageHeading>
        {actions}
      </header>
      {tabs}
      <div className="page-content">{children}</div>
    </section>
  );
}

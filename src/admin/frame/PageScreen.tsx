import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import "./frame.css";

type Props = {
  /** Id and English text of the heading. */
  id: string;
  text: string;
  /** Stands beside the heading. */
  actions?: ReactNode;
  /** The bar of a page that has tabs. */
  tabs?: ReactNode;
  children: ReactNode;
};

/** The frame of a console page that is no list of records. */
export default function PageScreen({ id, text, actions, tabs, children }: Props) {
  return (
    <section className="page-screen">
      <header>
        <h1>
          <FormattedMessage id={id} defaultMessage={text} />
        </h1>
        {actions}
      </header>
      {tabs}
      <div className="page-content">{children}</div>
    </section>
  );
}

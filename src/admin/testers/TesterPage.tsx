import type { ReactNode } from "react";
import PageScreen from "../frame/PageScreen";
import type { HelpSection } from "./queryHelp";
import "./testers.css";

type Props = { id: string; text: string; help: readonly HelpSection[]; children: ReactNode };

/** A tester, and beside it the language that it takes. */
export default function TesterPage({ id, text, help, children }: Props) {
  return (
    <PageScreen id={id} text={text}>
      <div className="tester">
        <div className="tester-run">{children}</div>
        <aside className="query-help">
          {help.map(({ title, blocks }, index) => (
            <section key={index}>
              <h2>{title}</h2>
              {blocks.map((block) => (
                <pre key={block}>{block}</pre>
              ))}
            </section>
          ))}
        </aside>
      </div>
    </PageScreen>
  );
}

import type { ReactNode } from "react";
import PageScreen from "../frame/PageScreen";
import type { HelpSection } from "./queryHelp";
import "./testers.css";

type Props = { help: readonly HelpSection[]; children: ReactNode };

/** A tester, and beside it the language that it takes. */
export default function TesterPage({ help, children }: Props) {
  return (
    <PageScreen>
      <div className="tester">
        <div className="tester-run">{children}</div>
        {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus */}
        <aside className="query-help" tabIndex={0}>
          {help.map(({ title, blocks }, index) => (
            <section key={index}>
              <h2>{title}</h2>
              {blocks.map((block) => (
                <pre key={block} dir="ltr">
                  {block}
                </pre>
              ))}
            </section>
          ))}
        </aside>
      </div>
    </PageScreen>
  );
}

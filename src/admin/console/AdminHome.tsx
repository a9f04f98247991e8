import { FormattedMessage } from "react-intl";
import { Link, useLocation } from "react-router";
import Icon from "../../ui/icons/Icon";
import { addressBeside } from "../frame/addressBeside";
import { AdminConsoleMenu } from "./AdminConsoleMenu";
import { offeredEntries } from "./ConsoleMenu";
import { wrapName } from "./wrapName";

/** What the console's pages are for, for somebody who opens it once a month. */
export default function AdminHome() {
  const { pathname } = useLocation();
  return (
    <div className="console-home scroll-area">
      <h1>
        <FormattedMessage id="console.title" defaultMessage="Administration" />
      </h1>
      {AdminConsoleMenu.map((group) => {
        const entries = offeredEntries(group).filter(({ about }) => about);
        return (
          entries.length > 0 && (
            <section key={group.name}>
              <h2>{group.name}</h2>
              <ul>
                {entries.map(({ label, target, icon, about }) => (
                  <li key={target}>
                    <Link className="home-link" to={addressBeside(pathname, target)}>
                      <Icon icon={icon} />
                      <strong>{wrapName(label)}</strong>
                      <span>
                        <FormattedMessage id={`console.about.${target}`} defaultMessage={about} />
                      </span>
                    </Link>
                  </li>
                ))}
              </ul>
            </section>
          )
        );
      })}
    </div>
  );
}

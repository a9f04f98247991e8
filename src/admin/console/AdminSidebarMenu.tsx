import { Link, useLocation } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import Icon from "../../ui/components/Icon";
import { type AdminMenuGroup, offeredEntries } from "./ConsoleMenu";
import { wrapName } from "./wrapName";

/** The menu is longer than most windows. */
const showCurrent = (menu: HTMLElement | null) =>
  menu?.querySelector("[aria-current]")?.scrollIntoView({ block: "nearest" });

type Props = { menu: readonly AdminMenuGroup[]; area: string; onChoose: () => void };

export default function AdminSidebarMenu({ menu, area, onChoose }: Props) {
  const { orgId } = useAppContext();
  const { pathname } = useLocation();
  return (
    <nav ref={showCurrent} className="console-menu">
      {menu.map((group) => {
        const entries = offeredEntries(group);
        return (
          entries.length > 0 && (
            <section key={group.name}>
              <h2>{group.name}</h2>
              {entries.map(({ label, target, icon }) => (
                <Link
                  key={target}
                  className="console-link"
                  // The address keeps its org, also where it isn't the session's.
                  to={pathname.replace(/[^/]*$/, target)}
                  onClick={onChoose}
                  aria-current={pathname === `/${orgId}/${area}/${target}` ? "page" : undefined}
                >
                  <Icon icon={icon} />
                  <span>{wrapName(label)}</span>
                </Link>
              ))}
            </section>
          )
        );
      })}
    </nav>
  );
}

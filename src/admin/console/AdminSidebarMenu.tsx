import { Link, useLocation } from "react-router";
import Icon from "../../ui/icons/Icon";
import { addressBeside } from "../frame/addressBeside";
import { type AdminMenuGroup, offeredEntries } from "./ConsoleMenu";
import { wrapName } from "./wrapName";

/** The menu is longer than most windows. */
const showCurrent = (menu: HTMLElement | null) =>
  menu?.querySelector("[aria-current]")?.scrollIntoView({ block: "nearest" });

type Props = {
  menu: readonly AdminMenuGroup[];
  /** The address of the open page. */
  current?: string;
  onChoose: () => void;
};

export default function AdminSidebarMenu({ menu, current, onChoose }: Props) {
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
                  to={addressBeside(pathname, target)}
                  onClick={onChoose}
                  aria-current={target === current ? "page" : undefined}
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

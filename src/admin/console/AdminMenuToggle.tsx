import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";

type Props = { isOpen: boolean; onToggle: () => void };

export default function AdminMenuToggle({ isOpen, onToggle }: Props) {
  const { formatMessage } = useIntl();
  const label = formatMessage({ id: "console.menu", defaultMessage: "Menu of the console" });
  return (
    <button
      type="button"
      className="console-toggle"
      aria-label={label}
      aria-expanded={isOpen}
      title={label}
      onClick={onToggle}
    >
      <FaIcon icon={isOpen ? "far fa-chevron-left" : "far fa-bars"} />
    </button>
  );
}

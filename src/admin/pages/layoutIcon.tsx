import { Log } from "../../core/support/Log";
import FaIcon from "../../ui/icons/FaIcon";
import type { AdminEntity } from "../frame/AdminEntity";

const icons: Readonly<Record<string, string>> = {
  data: "far fa-database",
  config: "far fa-cogs",
  page: "far fa-window",
  chart: "far fa-chart-area",
  form: "far fa-window-restore",
  menu: "far fa-bars",
  shortcut: "far fa-circle",
  barcode: "far fa-barcode-scan",
  // Kinds of the past, in red, so that somebody gives them a kind of today.
  navigation: "far fa-bars text-danger",
  recipe: "far fa-circle text-danger",
};

/** Tells the kinds of layouts apart in a list. */
export function layoutIcon({ kind }: AdminEntity) {
  const icon = icons[String(kind)];
  if (!icon) Log.debug(`Unknown kind: '${kind}'`);
  return <FaIcon icon={icon ?? "far fa-question-circle"} />;
}

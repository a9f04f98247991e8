import type { TextIdAfter } from "../../locales/TextId";
import type { KindPart } from "../../ui/kinds/Kind";
import type { EntityPage } from "../frame/EntityPage";

/** A page of the console. */
export type AdminMenuEntry = {
  /** Ends the id of its text, which begins with "admin.menu.". */
  label: TextIdAfter<"admin.menu.">;
  /** Its address within the console. */
  target: string;
  icon: string;
  /** A line for the console's home page on what the page is for. */
  about: string;
  /** Reached by its address only. */
  beta?: true;
  /** A list of records with tabs, described by data. */
  page?: () => Promise<{ default: EntityPage }>;
  /** A page with a screen of its own. */
  Screen?: KindPart<object>;
};

export type AdminMenuGroup = { name: string; submodule: readonly AdminMenuEntry[] };

/** Those that can be opened in this version and are meant to be found. */
export const offeredEntries = ({ submodule }: AdminMenuGroup): readonly AdminMenuEntry[] =>
  submodule.filter(({ beta, page, Screen }) => !beta && (page || Screen));

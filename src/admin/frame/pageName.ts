import { createContext, useContext } from "react";
import { useIntl } from "react-intl";
import type { TextId } from "../../locales/TextId";

/** Names the open page as the menu does. */
export const PageName = createContext<TextId>("admin.menu.home");

export const usePageName = (): string => useIntl().formatMessage({ id: useContext(PageName) });

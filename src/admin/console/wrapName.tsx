import { FormattedMessage } from "react-intl";

/** The text of a menu entry. */
export const wrapName = (label: string) => (
  <FormattedMessage id={`admin.menu.${label}`} defaultMessage={label} />
);

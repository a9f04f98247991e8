import { createIntl, createIntlCache, type IntlShape } from "react-intl";
import type { MessageCatalogue } from "./catalogues";
import { isolated } from "./isolated";

/**
 * The formatter that every screen asks for its texts. An id that the chosen language lacks shows the
 * screen's own default text, else the English one. A text that is no id at all shows as it stands:
 * organisations' forms name their labels in plain words.
 */
export function createTexts(code: string, catalogue: MessageCatalogue, english: MessageCatalogue): IntlShape {
  const intl = createIntl(
    { locale: code, defaultLocale: "en", messages: catalogue, onError: () => {} },
    createIntlCache(),
  );
  const format = intl.formatMessage as (
    descriptor: { id?: string; defaultMessage?: unknown },
    values?: object,
    options?: object,
  ) => string;

  const formatMessage: typeof format = (descriptor, values, options) => {
    const { id = "", defaultMessage } = descriptor;
    const own = defaultMessage ?? english[id];
    const text = id in catalogue ? undefined : typeof own === "string" ? isolated(own, code) : own;
    // Catalogue texts may hold angle brackets, which stand for themselves.
    return format({ id, defaultMessage: text }, values, { ...options, ignoreTag: true });
  };
  return { ...intl, formatMessage: formatMessage as IntlShape["formatMessage"] };
}

import { useIntl } from "react-intl";

/** The hint of an empty block: a sentence of the org's own, or the name of one of ours. */
export function usePlaceholder(placeholder?: string): string | undefined {
  const { formatMessage } = useIntl();
  if (!placeholder || placeholder.includes(".")) return placeholder;
  return formatMessage({ id: `dispatch.block.${placeholder}`, defaultMessage: placeholder });
}

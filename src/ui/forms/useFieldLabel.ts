import { useIntl } from "react-intl";
import type { FieldSpec } from "./FieldSpec";

/** Names a described field, in the person's language where the description gives a message. */
export function useFieldLabel(): (spec: Pick<FieldSpec, "resource" | "title">) => string | undefined {
  const { formatMessage } = useIntl();
  return ({ resource, title }) => (resource ? formatMessage({ id: resource, defaultMessage: title }) : title);
}

/*
 * Translates a section's title if it has a message id, and otherwise shows it as it is.
 */
import { FormattedMessage } from "react-intl";
import type { BuilderSection } from "../../sections/BuilderSection";

export default function SectionTitle({ resource, title }: Pick<BuilderSection, "resource" | "title">) {
  return resource ? <FormattedMessage id={resource} defaultMessage={title} /> : title;
}

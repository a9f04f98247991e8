import type { IntlShape } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { getPath } from "../../core/support/documents/paths";
import { escapeHtml } from "../../core/support/texts/texts";
import { phoneOf } from "./phoneOf";
import type { UserProfile } from "./UserProfile";
import type { UserRecord } from "./UserRecord";

/** Where a placeholder's value lies in a user's data document. */
export type TemplateAttribute = { key: string; source: string };

const missing = "----";
const placeholders = /:(\w+)|\{([\w|.]+)\}/g;

/** Fills the org's lines about a user: ":first :last", "Coach since :createdAt", "{about.motto}". */
export const UserTemplate = {
  /** Gives HTML, which reaches the page sanitised. */
  templateAttribute(
    template: string | null | undefined,
    user?: UserRecord | UserProfile | null,
    attributes?: readonly TemplateAttribute[] | null,
    document?: object | null,
    intl?: IntlShape | null,
  ): string {
    return (template ?? "").replace(placeholders, (placeholder, field?: string, key?: string) => {
      if (key !== undefined) return documentValue(key, attributes, document);
      return user ? userValue(field!, user, intl) : placeholder;
    });
  },
};

function documentValue(
  key: string,
  attributes?: readonly TemplateAttribute[] | null,
  document?: object | null,
): string {
  const path = attributes ? attributes.find((attribute) => attribute.key === key)?.source : key;
  const value = document && path ? getPath(document, path) : undefined;
  if (value === undefined) return missing;
  // Formatted texts are kept as HTML.
  return value === null || value === 0 ? "" : String(value);
}

function userValue(field: string, user: UserRecord, intl?: IntlShape | null): string {
  switch (field) {
    case "lastInitial":
      return user.last ? `${plain([...user.last][0])}.` : "";
    case "timezone":
      return plain(user.timezone?.replace("_", " "));
    case "createdAt":
      return user.createdAt ? dayjs(user.createdAt).format("MMM YYYY") : "";
    case "dob":
      return user.dob ? `${dayjs(user.dob).format("ll")} (${dayjs().diff(user.dob, "year")})` : "";
    case "email":
      return user.email ? link(`mailto:${user.email}`, user.email) : missing;
    case "gender":
      return gender(user.gender, intl);
    case "mobile":
      return mobile(user.mobile);
    default:
      return plain(user[field as keyof UserRecord]);
  }
}

/** People choose their names, and the name of one must not become markup on the screen of another. */
const plain = (value: unknown): string => (value ? escapeHtml(value) : "");

const link = (address: string, text: string, target = "") =>
  `<a href="${escapeHtml(address)}"${target}>${escapeHtml(text)}</a>`;

function gender(value?: string | null, intl?: IntlShape | null): string {
  if (!value || !intl) return plain(value);
  return intl.formatMessage({ id: `gender.${value}`, defaultMessage: plain(value) });
}

function mobile(text?: string | null): string {
  if (!text) return "";
  const number = phoneOf(text);
  const target = ' target="_system"';
  return number
    ? link(number.getURI(), number.formatInternational(), target)
    : link(`tel:${text}`, text, target);
}

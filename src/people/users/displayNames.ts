import { LanguageService } from "../../core/start/LanguageService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { settings } from "../../core/support/platform/settings";
import { currentContext } from "../../core/support/records/currentContext";

type Text = string | null | undefined;
type Named = { first?: string | null; last?: string | null };

const nobody = "---";

/** "Smith" as "S.", while "Li" stays. */
function shortForm(name: Text): string {
  const characters = [...(name ?? "")];
  return characters.length > 2 ? `${characters[0]}.` : characters.join("");
}

/** Names stand as people wrote them: "McDonald", "de Wit". Only "anna" and "SMITH" were typed in haste. */
function properName(name: Text): string {
  const text = name ?? "";
  const isHasty = text === text.toLowerCase() || (text === text.toUpperCase() && text.length > 2);
  if (!isHasty) return text;
  return text.toLowerCase().replace(/(^|[^\p{L}\p{M}])\p{L}/gu, (start) => start.toUpperCase());
}

/** A missing name leaves no blank behind, nor does the one that phones put after a name picked from their keyboard. */
const inOrder = (...names: string[]) =>
  names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(" ");

const isShortNameOrg = () =>
  Boolean(settings.SHORT_NAME_ORG_ID) && currentContext.orgId === settings.SHORT_NAME_ORG_ID;

export function fullName(first: Text, last: Text): string {
  if (LanguageService.isFirstLast()) return (last ?? "") + (first ?? "");
  return inOrder(properName(first), properName(last));
}

/** The name that a new user is stored under. */
export function createDisplayName(first: Text, last: Text): string {
  if (!BrandConfig.informalName() || LanguageService.isFirstLast()) return fullName(first, last);
  return inOrder(first ?? "", shortForm(last));
}

export function displayName(user: Named | Text): string {
  if (!user) return nobody;
  if (typeof user === "string") return isShortNameOrg() ? shortenedName(user) : user;
  const name = isShortNameOrg()
    ? inOrder(properName(user.first), properName(shortForm(user.last)))
    : fullName(user.first, user.last);
  return name || nobody;
}

function shortenedName(name: string): string {
  const pieces = name.split(" ").filter(Boolean);
  const first = pieces[0] ?? "";
  const last = pieces.length > 1 ? shortForm(pieces.at(-1)) : "";
  return LanguageService.isFirstLast() ? last + first : inOrder(properName(first), properName(last));
}

/** The name by which messages mention somebody. */
export const userName = (user: Named | Text): string =>
  `@${displayName(user).replace(/[^A-Za-z0-9_-]/g, "")}`;

/** What stands in a user's circle while there is no picture. */
export function firstInitial(user?: Named | null): string {
  const [letter] = user?.first?.trim() ?? "";
  if (!letter) return "?";
  return letter
    .normalize("NFD")
    .replace(/^(\p{Script=Latin})\p{M}+/u, "$1")
    .toUpperCase();
}

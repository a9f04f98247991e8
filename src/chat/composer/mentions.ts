import { UserService } from "../../people/users/UserService";

export type Mention = { username: string; id: string };

/** The name that somebody types behind an "@". */
type MentionSearch = {
  /** Where the "@" stands. */
  at: number;
  /** Begins with the "@" as it was typed. */
  text: string;
};

type Person = { id?: string | null; first?: string | null; last?: string | null };

/** Names in other scripts than Latin leave nothing of the common form. */
export function mentionOf(person: Person): Mention {
  const common = UserService.userName(person);
  const username = common.length > 1 ? common : `@${asOneWord(UserService.displayName(person))}`;
  return { username, id: person.id ?? "" };
}

/** Arabic letters join: with nothing between them, nobody could tell two names apart. */
const asOneWord = (name: string) => name.trim().replace(/\s+/g, /\p{Script=Arabic}/u.test(name) ? "_" : "");

/** While a Japanese input method is on, the key gives "＠". All letters keep their places. */
export const withPlainSigns = (text: string): string => text.replaceAll("＠", "@");

/**
 * An "@" behind a Latin letter belongs to an address, and one before a blank means "at". Chinese, Japanese and Thai have
 * no blanks between words.
 */
export function findMentionSearch(text: string, caret: number): MentionSearch | undefined {
  const match = /(?:^|[^\p{Script=Latin}\p{N}])([@＠](?!\s)[^@＠\n]{0,40})$/u.exec(text.slice(0, caret));
  return match ? { at: caret - match[1]!.length, text: match[1]! } : undefined;
}

/** Puts the mention in the place of what was typed for it. */
export function insertMention(text: string, search: MentionSearch, username: string) {
  const before = `${text.slice(0, search.at)}${username} `;
  return { text: before + text.slice(search.at + search.text.length), caret: before.length };
}

/** The people whose mention is still in the text. */
export const idsFromMessage = (text: string, mentions: readonly Mention[]): string[] => [
  ...new Set(mentions.filter(({ username }) => text.includes(username)).map(({ id }) => id)),
];

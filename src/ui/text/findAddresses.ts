import { find } from "linkifyjs";

/** Signs that end a sentence or quote outside of ASCII, as "،", "؟", "。" or ”: the finder takes them into the address. */
const end = /(?![!-~])\p{P}\p{P}{0,9}$/u;

/** The web and mail addresses in a word. */
export const findAddresses = (word: string, kind?: string): ReturnType<typeof find> =>
  find(word.replace(end, ""), kind);

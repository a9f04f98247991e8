import { ListItemButton } from "@mui/material";
import {
  type KeyboardEvent,
  type Ref,
  type RefObject,
  useEffect,
  useId,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { useBackKey } from "../../ui/dialogs/backKey";
import FaIcon from "../../ui/icons/FaIcon";
import { type Mention, mentionOf, withPlainSigns } from "./mentions";
import { useMentionedPeople } from "./useMentionedPeople";

/** Stands for everybody in the channel. */
export const everybody = "@channel";

/**
 * What may be a name, such as "@ann" and "@Ann Lee", other than "@Ann thank you" and "@7pm". Behind "＠" many write a
 * place: "７時に＠渋谷".
 */
const name = /^@[\p{L}\p{M}'‘’-]*( \p{Lu}[\p{L}\p{M}'‘’-]*)*$/u;

export type MentionKeys = {
  /** `isSending` says whether the key would send the text. */
  handleKey: (event: KeyboardEvent, isSending: boolean) => boolean;
};

type MentionPopupProps = {
  channelId: string;
  /** What was typed, with its "@". */
  search: string;
  /** A person's mention, "@channel", or nothing when the search ends without a choice. */
  onClose: (chosen?: Mention | typeof everybody) => void;
  /** The text, which keeps the focus. */
  field: RefObject<HTMLElement | null>;
  ref: Ref<MentionKeys>;
};

const idOf = (choice: UserRecord | typeof everybody) => (choice === everybody ? everybody : choice.id);

/** The people whom an "@" can mean, above the text; the text's own keys move through them. */
export default function MentionPopup({ channelId, search, onClose, field, ref }: MentionPopupProps) {
  const { formatMessage } = useIntl();
  const people = useMentionedPeople(channelId, search.slice(1));
  const choices: (UserRecord | typeof everybody)[] = [
    ...(everybody.startsWith(withPlainSigns(search).trimEnd()) ? [everybody as typeof everybody] : []),
    ...people,
  ];
  const [position, setPosition] = useState({ search, index: 0 });
  // Another text brings other people.
  const index = position.search === search ? Math.min(position.index, choices.length - 1) : 0;

  const choose = (choice: UserRecord | typeof everybody | undefined) =>
    onClose(choice && choice !== everybody ? mentionOf(choice) : choice);
  const step = (by: number) => setPosition({ search, index: (index + by + choices.length) % choices.length });

  useImperativeHandle(ref, () => ({
    handleKey(event, isSending) {
      // With nobody to choose from, the keys belong to the text. Only an Enter behind a name ends the search.
      if (choices.length === 0 && !(isSending && name.test(search))) return false;
      if (event.key === "Escape") onClose();
      else if (event.key === "Enter" || event.key === "Tab") choose(choices[index]);
      else if (event.key === "ArrowDown") step(1);
      else if (event.key === "ArrowUp") step(-1);
      else return false;
      event.preventDefault();
      event.stopPropagation();
      return true;
    },
  }));

  const list = useRef<HTMLDivElement>(null);
  useBackKey(choices.length > 0, list, onClose);

  const listId = useId();
  const current = choices[index] && `${listId}${idOf(choices[index])}`;
  // Whoever doesn't see the list hears whom Enter would choose.
  useEffect(() => {
    const text = field.current;
    if (!text || !current) return;
    text.setAttribute("aria-controls", listId);
    text.setAttribute("aria-activedescendant", current);
    return () => {
      text.removeAttribute("aria-controls");
      text.removeAttribute("aria-activedescendant");
    };
  }, [field, listId, current]);

  if (choices.length === 0) return null;
  return (
    <div
      ref={list}
      id={listId}
      className="mention-popup"
      role="listbox"
      aria-label={formatMessage({ id: "composer.mention", defaultMessage: "Mention somebody" })}
    >
      {choices.map((choice, place) => (
        <ListItemButton
          key={idOf(choice)}
          id={`${listId}${idOf(choice)}`}
          role="option"
          selected={place === index}
          aria-selected={place === index}
          ref={
            place === index ? (line: HTMLElement | null) => line?.scrollIntoView({ block: "nearest" }) : null
          }
          // Whoever writes keeps the focus.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => choose(choice)}
          tabIndex={-1}
        >
          {choice === everybody ? (
            <>
              <FaIcon icon="fa fa-user-friends" className="mention-icon text-muted" />
              <span>
                {everybody}{" "}
                <span className="text-muted">
                  <FormattedMessage id="chat.notify-everyone" defaultMessage="Notify everyone" />
                </span>
              </span>
            </>
          ) : (
            <>
              <UserAvatar id={choice.id} size={32} />
              <span dir="auto">{UserService.displayName(choice)}</span>
            </>
          )}
        </ListItemButton>
      ))}
    </div>
  );
}

import { Chip } from "@mui/material";
import UserNameText from "../../../people/users/UserNameText";
import UserAvatar from "../../../ui/avatars/UserAvatar";

type RecipientChipsProps = {
  recipients: readonly string[];
  canRemove: (userId: string) => boolean;
  remove: (userId: string) => void;
};

/** Whom the dispatch goes to. */
export default function RecipientChips({ recipients, canRemove, remove }: RecipientChipsProps) {
  if (recipients.length === 0) return null;
  return (
    <div className="editor-recipients">
      {recipients.map((id) => (
        <Chip
          key={id}
          avatar={<UserAvatar id={id} size={30} />}
          label={<UserNameText id={id} />}
          onDelete={canRemove(id) ? () => remove(id) : undefined}
          sx={{ height: 38, borderRadius: 19, "& .MuiChip-avatar": { width: 30, height: 30 } }}
        />
      ))}
    </div>
  );
}

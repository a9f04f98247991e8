import { IconButton } from "@mui/material";
import { LRUCache } from "lru-cache";
import { useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { useLatest } from "../../core/support/state/useLatest";
import { TemplateRenderer } from "../../expressions/templates/TemplateRenderer";
import UserAvatar from "../../ui/avatars/UserAvatar";
import RemoveButton from "../../ui/forms/RemoveButton";
import { AdminUserService } from "../users/AdminUserService";
import { ProfileBatcher } from "../users/ProfileBatcher";
import type { UserRecord } from "../users/UserRecord";
import { UserService } from "../users/UserService";
import "./relations.css";

type UserCardProps = {
  id: string;
  /** Where the user is known already, nothing is read. */
  user?: UserRecord;
  /** Stands there until the user is read, and where the server doesn't know them any more. */
  name?: string | null;
  /** What the second line says. */
  template?: string;
  templateParams?: object;
  /** A new value reads the user from the server again. */
  hash?: unknown;
  /** Reads the user as admins see them. */
  admin?: boolean;
  /** Shows the user's labels. */
  labels?: boolean;
  color?: string;
  onEdit?: (id: string) => void;
  onDelete?: (id: string) => void;
};

/** What was read last, and under which hash: the card may have left the screen while the user was changed. */
const knownUsers = new LRUCache<string, { user: UserRecord; hash: unknown }>({ max: 256 });
signedOut.listen(() => knownUsers.clear());

/** One user, known by id only, with a line about them. */
export default function UserCard(props: UserCardProps) {
  const { id, name, template, templateParams, hash, admin = false, labels, color, onEdit, onDelete } = props;
  const { formatMessage } = useIntl();
  const isKnown = props.user !== undefined;
  const { data } = useLatest(
    () => (isKnown ? undefined : loadUser(id, admin, hash)),
    [id, admin, hash, isKnown],
    { keep: true },
  );
  const user = props.user ?? (data?.id === id ? data : undefined);
  const line = user && TemplateRenderer.run(template, user, templateParams);

  return (
    <div className="user-card" style={{ backgroundColor: color }}>
      <UserAvatar id={id} size={40} hash={hash} profilePopup />
      <div className="user-card-lines">
        <div className="user-card-name text-truncate" dir="auto">
          {UserService.displayName(user?.first || user?.last ? user : name)}
        </div>
        {line && (
          <div className="user-card-about text-truncate" dir="auto">
            {line}
            {labels &&
              user.labels?.map((label) => (
                <span key={label} className="user-card-label">
                  {label}
                </span>
              ))}
          </div>
        )}
      </div>
      {onEdit && (
        <IconButton
          aria-label={formatMessage({ id: "button.edit", defaultMessage: "Edit" })}
          onClick={() => onEdit(id)}
        >
          <i aria-hidden className="fal fa-edit fa-fw" />
        </IconButton>
      )}
      {onDelete && <RemoveButton size="small" onRemove={() => onDelete(id)} />}
    </div>
  );
}

async function loadUser(id: string, admin: boolean, hash: unknown): Promise<UserRecord> {
  // Admins are told more of the same user, and something else in each org.
  const key = `${AppContext.orgId} ${id} ${admin}`;
  const known = knownUsers.get(key);
  if (known && Object.is(known.hash, hash)) return known.user;
  const found = admin
    ? (await AdminUserService.Instance.getUser(id)).data?.users?.entries?.[0]
    : await ProfileBatcher.Instance.requestProfile(id, known !== undefined);
  const user = { ...found, id } as UserRecord;
  knownUsers.set(key, { user, hash });
  return user;
}

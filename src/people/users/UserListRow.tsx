import { IconButton } from "@mui/material";
import { memo, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { type CardConfig, OrgConfig } from "../../core/org/OrgConfig";
import UserAvatar from "../../ui/avatars/UserAvatar";
import RemoveButton from "../../ui/forms/RemoveButton";
import { classNames } from "../../ui/layout/classNames";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import InnerHtml from "../../ui/text/InnerHtml";
import { sanitizeInline } from "../../ui/text/sanitize";
import UserDataDocumentLoader from "./UserDataDocumentLoader";
import type { UserRecord } from "./UserRecord";
import { type TemplateAttribute, UserTemplate } from "./UserTemplate";
import "./users.css";

export type CardTemplate = CardConfig & { attributes?: TemplateAttribute[] };

type UserListRowProps = {
  user: UserRecord;
  /** What the two lines say; when not given, what the org configured for the user's groups. */
  label?: CardTemplate;
  onClick?: (user: UserRecord) => void;
  /** The row is gone at once, and comes back when this rejects. */
  onRemove?: (id: string) => unknown;
  onClose?: () => void;
};

/** One user in a list: picture and two lines. A list that scrolls draws only its new rows. */
export default memo(function UserListRow({ user, label, onClick, onRemove, onClose }: UserListRowProps) {
  const [isRemoving, setRemoving] = useState(false);
  const { formatMessage } = useIntl();
  const template: CardTemplate = label ?? OrgConfig.cardConfig(user.groups);
  const lines = { user, template, onClick };
  return (
    <div className={classNames("user-row", isRemoving && "user-row-removing")}>
      <div className="user-row-avatar">
        <UserAvatar id={user.id} size={40} profilePopup={!onClick} />
      </div>
      {template.attributes ? (
        <UserDataDocumentLoader user={user.id}>
          {(document) => <UserLines {...lines} document={document} />}
        </UserDataDocumentLoader>
      ) : (
        <UserLines {...lines} />
      )}
      {onClose && (
        <IconButton
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => onClose()}
        >
          <i aria-hidden className="far fa-times fa-fw" />
        </IconButton>
      )}
      {onRemove && (
        <RemoveButton
          disabled={isRemoving}
          onRemove={async () => {
            setRemoving(true);
            try {
              await onRemove(user.id);
            } catch (failure) {
              setRemoving(false);
              tellUnsaved(failure);
            }
          }}
        />
      )}
    </div>
  );
});

type UserLinesProps = Pick<UserListRowProps, "user" | "onClick"> & {
  template: CardTemplate;
  document?: object;
};

function UserLines({ user, template, document, onClick }: UserLinesProps) {
  const [title, description] = useMemo(
    () =>
      [template.title ?? ":name", template.description].map((line) =>
        sanitizeInline(UserTemplate.templateAttribute(line, user, template.attributes, document)),
      ),
    [template, user, document],
  );
  const name = <InnerHtml tag="span" html={title!} />;
  return (
    <div className="user-row-lines">
      {onClick ? (
        <button type="button" className="user-row-title" data-user={user.id} onClick={() => onClick(user)}>
          {name}
        </button>
      ) : (
        <div className="user-row-title">{name}</div>
      )}
      <div className="user-row-description">
        <InnerHtml tag="span" html={description!} />
      </div>
    </div>
  );
}

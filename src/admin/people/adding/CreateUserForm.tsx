import { Alert, Button } from "@mui/material";
import { useMemo, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Refusal, refusalReason } from "../../../core/server/Refusal";
import { Visit } from "../../../core/server/Visit";
import { setPath } from "../../../core/support/documents/paths";
import { withoutHiddenDetail } from "../../../core/support/records/Gender";
import { useUnfinished } from "../../../core/unfinished/useUnfinished";
import { AdminUserService, type NewUser } from "../../../people/users/AdminUserService";
import { groupMembers } from "../../../people/users/memberships";
import { firstText } from "../../../ui/focus/firstText";
import { isFocusLost } from "../../../ui/focus/lostFocus";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { whenSettled } from "../../../ui/forms/whenSettled";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import DraftNotice from "../../../ui/notices/DraftNotice";
import { notices } from "../../../ui/notices/notices";
import { isReady, newUserForm } from "./newUserForm";
import { orgMembers, saveMember } from "./orgMembers";
import { UserFinderService } from "./UserFinderService";
import "./adding.css";

type Outcome = {
  email: string;
  failure?: unknown;
  /** Has this address, and was let out of the org. */
  formerId?: string;
};

const nobody: Partial<NewUser> = {};

const created = { id: "admin.user.created", defaultMessage: "User {email} added successfully" };
const notCreated = { id: "admin.user.not-created", defaultMessage: "Error adding {email}" };

/** The form is longer than many windows, and its outcome stands at the end. */
const bringIntoView = (notice: HTMLElement | null) => notice?.scrollIntoView({ block: "nearest" });

/** Brings somebody into the org whom the platform doesn't know yet. */
export default function CreateUserForm() {
  const intl = useIntl();
  const form = useMemo(() => newUserForm(intl), [intl]);
  const {
    content: user = nobody,
    writtenAt,
    keep,
    drop,
    finish,
  } = useUnfinished<Partial<NewUser>>("record", "new-user");
  const [isSending, setSending] = useState(false);
  const [outcome, setOutcome] = useState<Outcome>();
  /** Missing once its tab has been left. */
  const place = useRef<HTMLElement>(null);
  /** Fields that were emptied from outside start anew. */
  const [edition, setEdition] = useState(0);
  const focusNext = useNextFocus();

  async function bringIn(email: string, send: () => Promise<unknown>): Promise<void> {
    const focused = document.activeElement as HTMLElement | null;
    setSending(true);
    setOutcome(undefined);
    try {
      await send();
      // Somebody else may be typed by now, after a look at another tab or in another window.
      if (finish(user)) {
        setEdition(edition + 1);
        // Others are to follow. Until they are typed, the outcome stays in view.
        focusNext(() => firstText(place.current), { preventScroll: true });
      }
      if (place.current) setOutcome({ email });
      else notices.show({ ...created, values: { email } });
    } catch (failure) {
      const formerId = await formerWith(email, failure);
      if (place.current) setOutcome({ email, failure, formerId });
      else notices.fail(failure, { ...notCreated, values: { email } });
      // Fields lose the focus while they are disabled.
      focusNext(() => (isFocusLost(place.current) ? focused : null), { preventScroll: true });
    }
    setSending(false);
  }

  const create = async () => {
    if (!isReady(user)) return;
    const person = { ...user, ...withoutHiddenDetail(user) };
    await bringIn(user.email, () => AdminUserService.Instance.createUser(person));
  };
  const letIn = ({ email, formerId }: Outcome) =>
    bringIn(email, async () => {
      const visit = Visit.now();
      await orgMembers.change({ ids: [formerId!], from: false, to: true }, visit);
      const { groupId, externalId } = user;
      if (externalId) await saveMember(formerId!, { changes: { externalId }, from: {} }, visit);
      if (groupId) await groupMembers.change({ ids: [formerId!, groupId], from: false, to: true }, visit);
    });

  function change(path: string, value: unknown): void {
    // What was found out about one address says nothing of the next.
    if (path === "email" && outcome?.failure) setOutcome(undefined);
    const changed = setPath(user, path, value);
    const name = changed.email || changed.first || changed.last;
    if (Object.values(changed).some(Boolean)) keep(changed, name || undefined);
    else drop();
  }

  return (
    <section ref={place} className="add-user">
      <h2>
        <FormattedMessage id="admin.user.createUser" defaultMessage="Create a new user" />
      </h2>
      <LoadingSpinner sending={isSending} />
      <DraftNotice
        writtenAt={writtenAt}
        onDiscard={() => {
          drop();
          setEdition(edition + 1);
        }}
      />
      <form
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          whenSettled(create)();
        }}
      >
        <FormFieldList key={edition} form={form} data={user} disabled={isSending} onChange={change} />
        <Button type="submit" size="small" variant="contained" disabled={isSending || !isReady(user)}>
          <FormattedMessage id="admin.button.createUser" defaultMessage="Create user" />
        </Button>
      </form>
      {outcome && <OutcomeNotice {...outcome} onLetIn={() => letIn(outcome)} />}
    </section>
  );
}

/** Whoever may create people may not always look for those who have left. */
const formerWith = async (email: string, failure: unknown) =>
  failure instanceof Refusal
    ? UserFinderService.Instance.findFormer(email).catch(() => undefined)
    : undefined;

function OutcomeNotice({ email, failure, formerId, onLetIn }: Outcome & { onLetIn: () => void }) {
  const reason = refusalReason(failure);
  if (formerId) {
    return (
      <Alert
        ref={bringIntoView}
        severity="info"
        action={
          <Button color="inherit" size="small" onClick={onLetIn}>
            <FormattedMessage id="admin.user.let-in" defaultMessage="Let in again" />
          </Button>
        }
      >
        <FormattedMessage
          id="admin.user.former"
          defaultMessage="{email} was a member here before."
          values={{ email }}
        />
      </Alert>
    );
  }
  return (
    <Alert ref={bringIntoView} severity={failure ? "error" : "success"}>
      <FormattedMessage {...(failure ? notCreated : created)} values={{ email }} />
      {reason && <div>{reason}</div>}
    </Alert>
  );
}

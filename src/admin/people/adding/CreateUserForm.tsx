import { Alert, Button } from "@mui/material";
import { type ReactNode, useMemo, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Refusal } from "../../../core/server/Refusal";
import { Log } from "../../../core/support/Log";
import { setPath } from "../../../core/support/paths";
import { useUnfinished } from "../../../core/unfinished/useUnfinished";
import { AdminUserService, type NewUser } from "../../../people/users/AdminUserService";
import DraftNotice from "../../../ui/components/DraftNotice";
import LoadingSpinner from "../../../ui/components/LoadingSpinner";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { whenSettled } from "../../../ui/forms/whenSettled";
import { isReady, newUserForm } from "./newUserForm";
import { UserFinderService } from "./UserFinderService";
import "./adding.css";

type Outcome = { email: string; failure?: unknown };

const nobody: Partial<NewUser> = {};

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
  } = useUnfinished<Partial<NewUser>>("record", "new-user");
  const [isSending, setSending] = useState(false);
  const [outcome, setOutcome] = useState<Outcome>();
  /** Fields that were emptied from outside start anew. */
  const [edition, setEdition] = useState(0);

  async function create(): Promise<void> {
    if (!isReady(user)) return;
    const { email } = user;
    setSending(true);
    setOutcome(undefined);
    try {
      await createOrFind(user);
      drop();
      setEdition(edition + 1);
      setOutcome({ email });
    } catch (failure) {
      Log.error(failure);
      setOutcome({ email, failure });
    }
    setSending(false);
  }

  function change(path: string, value: unknown): void {
    const changed = setPath(user, path, value);
    const name = changed.email || changed.first || changed.last;
    if (Object.values(changed).some(Boolean)) keep(changed, name || undefined);
    else drop();
  }

  return (
    <section className="add-user">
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
      <FormFieldList key={edition} form={form} data={user} disabled={isSending} onChange={change} />
      <Button
        size="small"
        variant="contained"
        disabled={isSending || !isReady(user)}
        onClick={whenSettled(create)}
      >
        <FormattedMessage id="admin.button.createUser" defaultMessage="Create user" />
      </Button>
      {outcome && <OutcomeNotice {...outcome} />}
    </section>
  );
}

/** Without an answer, the person may have been created all the same. */
async function createOrFind(user: NewUser): Promise<void> {
  try {
    await AdminUserService.Instance.createUser(user);
  } catch (failure) {
    if (failure instanceof Refusal) throw failure;
    const { data } = await UserFinderService.Instance.findByField("email", user.email.trim());
    if (!data.findUserBy?.some(({ memberStatus }) => memberStatus === "active")) throw failure;
  }
}

function OutcomeNotice({ email, failure }: Outcome) {
  let text: ReactNode = (
    <FormattedMessage
      id="admin.user.created"
      defaultMessage="User {email} added successfully"
      values={{ email }}
    />
  );
  if (failure) {
    text = (
      <>
        <FormattedMessage
          id="admin.user.not-created"
          defaultMessage="Error adding {email}"
          values={{ email }}
        />
        {failure instanceof Refusal && failure.reason && <div>{failure.reason}</div>}
      </>
    );
  }
  return (
    <Alert ref={bringIntoView} severity={failure ? "error" : "success"}>
      {text}
    </Alert>
  );
}

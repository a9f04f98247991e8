import { useState } from "react";
import { FormattedMessage } from "react-intl";
import PageScreen from "../../../admin/frame/PageScreen";
import { ticketStates } from "../../../admin/participants/ticketStates";
import AddPerson from "../../../admin/people/lists/AddPerson";
import {
  type ProgramTicket,
  ProgramTicketAdminService,
} from "../../../core/entities/ProgramTicketAdminService";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { useLookAgain } from "../../../core/support/state/useLookAgain";
import ConditionalField from "../../../ui/forms/ConditionalField";
import { FieldKind } from "../../../ui/forms/FieldKind";
import LongList from "../../../ui/lists/LongList";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import TicketRow from "./TicketRow";
import "./tickets.css";

const headers = [
  { id: "admin.module.created", defaultMessage: "Created" },
  { id: "tickets.login", defaultMessage: "User login" },
  { id: "admin.user.program", defaultMessage: "Program" },
  { id: "menu.actions", defaultMessage: "Actions" },
  { id: "admin.user.state", defaultMessage: "State" },
];

/** Tickets that wait to be used, and the way to give out more. */
export default function ProgramTicketsPage() {
  const model = ProgramTicketAdminService.Instance;
  const tickets = useLatest(async () => {
    const askedAt = performance.now();
    const ready = await model.searchTickets("ready");
    return { ready: ready.toSorted((one, other) => (one.createdAt! < other.createdAt! ? 1 : -1)), askedAt };
  }, []);
  const lookAgain = useLookAgain(tickets);
  useStore(ticketStates);
  const [kind, setKind] = useState<{ programKindId?: string }>({});

  async function give(userId: string): Promise<void> {
    await model.give(userId, kind.programKindId!);
    lookAgain();
  }

  const idsOf = ({ id, userId, programKindId }: ProgramTicket) => [id!, userId!, programKindId!] as const;
  return (
    <PageScreen>
      <div className="people-tab">
        <AddPerson onAdd={give} isIncomplete={!kind.programKindId}>
          <ConditionalField
            path="programKindId"
            resource="admin.module.programKind"
            kind={FieldKind.PROGRAM_KINDS}
            value={kind}
            onChange={(_path, programKindId) => setKind({ programKindId: programKindId as string })}
          />
        </AddPerson>
        <div className="ticket-list">
          <div className="ticket-row is-header">
            <span />
            <span />
            {headers.map((title) => (
              <span key={title.id}>
                <FormattedMessage {...title} />
              </span>
            ))}
          </div>
          <WhenLoaded of={tickets}>
            {({ ready, askedAt }) => {
              const stateOf = (ticket: ProgramTicket) =>
                ticketStates.since(askedAt, idsOf(ticket))?.value ?? ticket.state;
              const shown = ready.filter((ticket) => stateOf(ticket) === "ready");
              return shown.length === 0 ? (
                <Empty
                  icon="ticket"
                  title={
                    <FormattedMessage
                      id="tickets.none"
                      defaultMessage="No ticket waits to be used. Find somebody to give them one."
                    />
                  }
                />
              ) : (
                <LongList
                  items={shown}
                  itemKey={({ id }) => id!}
                  renderItem={(ticket) => (
                    <TicketRow
                      ticket={ticket}
                      onCancel={() =>
                        ticketStates.press({ ids: idsOf(ticket), from: "ready", to: "canceled" })
                      }
                    />
                  )}
                />
              );
            }}
          </WhenLoaded>
        </div>
      </div>
    </PageScreen>
  );
}

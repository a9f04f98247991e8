import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { type AdminEntity, fetchEntities } from "../../admin/frame/AdminEntity";
import { maybeAdded } from "../../admin/frame/entityChanges";
import PageScreen from "../../admin/frame/PageScreen";
import { commonFields } from "../../admin/pages/commonFields";
import ColumnTable, { type Column } from "../../admin/people/ColumnTable";
import { useAppContext } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import DescribedValue from "../../ui/forms/DescribedValue";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { notices } from "../../ui/notices/notices";
import { MeetingRoomModel } from "./MeetingRoomModel";

/** The org's rooms for video meetings: to make, to reserve, and to enter. */
export default function VideoRoomsAdminPage() {
  const { orgId } = useAppContext();
  const rooms = useLatest(() => fetchEntities(MeetingRoomModel.Instance), [orgId]);
  const lookAgain = useLookAgain(rooms);
  const [isBusy, setBusy] = useState(false);

  const add = async (send: () => Promise<unknown>) => {
    setBusy(true);
    try {
      await send();
    } catch (failure) {
      notices.fail(failure, maybeAdded);
    }
    lookAgain();
    setBusy(false);
  };

  const columns: Column<AdminEntity>[] = [
    { id: "admin.module.id", text: "Id", of: ({ id }) => id },
    { id: "console.room-service-id", text: "Service id", of: ({ sid }) => String(sid ?? "") },
    {
      id: "admin.module.created",
      text: "Created",
      of: (room) => <DescribedValue spec={commonFields.created} record={room} />,
    },
    { id: "admin.module.status", text: "Status", of: ({ status }) => status },
    {
      id: "button.startMeeting",
      text: "Start meeting",
      of: ({ id }) => (
        <Button component={Link} to={`/${orgId}/video/${encodeURIComponent(id)}`}>
          <FormattedMessage id="button.start" defaultMessage="Start" />
        </Button>
      ),
    },
  ];

  return (
    <PageScreen
      actions={
        <>
          <Button
            variant="outlined"
            disabled={isBusy}
            onClick={() => add(() => MeetingRoomModel.Instance.reserveRoom())}
          >
            <FormattedMessage id="console.reserve-room" defaultMessage="Reserve!" />
          </Button>
          <Button
            variant="outlined"
            disabled={isBusy}
            onClick={() => add(() => MeetingRoomModel.Instance.createRoom())}
          >
            <FormattedMessage id="console.make-room" defaultMessage="Make!" />
          </Button>
        </>
      }
    >
      <WhenLoaded of={rooms}>{(list) => <ColumnTable rows={list} columns={columns} />}</WhenLoaded>
    </PageScreen>
  );
}

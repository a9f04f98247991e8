import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useNavigate } from "react-router";
import type { UserGroup } from "../../../people/users/UserGroup";
import type { MenuEntry } from "../../../shell/routes/MenuEntry";
import { JoinCodeForm } from "../../../ui/embedded";
import { notices } from "../../../ui/notices/notices";
import { tellUnsaved } from "../../../ui/notices/tellUnsaved";
import { BehaviorRunner } from "../../behaviors/BehaviorRunner";
import { type StepAction, StepActionRunner } from "../../behaviors/StepActionRunner";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import GroupList from "./GroupList";
import "./people.css";

type GroupsSettings = {
  /** What happens when somebody registers or joins. */
  behavior?: StepAction[];
  options?: { except?: string[]; back?: MenuEntry };
  empty?: string;
  joinButton?: string;
  joinTextField?: string;
  joinSuccess?: string;
  autoConfirm?: boolean;
};

/** The person's groups to register for, and a way into others by a code. */
export default function MarkupGroups({ cell }: CellProps<GroupsSettings>) {
  const { behavior, options, empty, joinButton, joinTextField, joinSuccess, autoConfirm } = cell;
  const [isJoining, setJoining] = useState(false);
  const [isRegistering, setRegistering] = useState(false);
  const navigate = useNavigate();

  const register = async ({ handle, name }: UserGroup) => {
    const values = { code: handle, invite: { code: handle, name } };
    const place = window.location.href;
    setRegistering(true);
    try {
      await StepActionRunner.runList("post", behavior, values);
      if (options?.back) {
        // Whoever has gone on meanwhile stays there.
        if (window.location.href === place) BehaviorRunner.runAction(options.back, navigate);
      } else if (behavior?.length) notices.show({ id: "join.joined", defaultMessage: "You have joined!" });
    } catch (failure) {
      tellUnsaved(failure);
    }
    setRegistering(false);
  };

  return (
    <CellCard cell={cell}>
      {isJoining ? (
        <JoinCodeForm
          behavior={behavior}
          joinText={joinTextField}
          joinSuccess={joinSuccess}
          autoConfirm={autoConfirm}
          onComplete={() => setJoining(false)}
        />
      ) : (
        <>
          <GroupList except={options?.except} empty={empty} select={register} disabled={isRegistering} />
          <div className="group-join">
            <Button size="large" variant="contained" onClick={() => setJoining(true)}>
              {joinButton ?? <FormattedMessage id="group.invite" defaultMessage="Enter code" />}
            </Button>
          </div>
        </>
      )}
    </CellCard>
  );
}

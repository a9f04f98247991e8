import { Button } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { say } from "../../locales/say";
import { useBackKey } from "../../ui/dialogs/backKey";
import type { ChoiceOption } from "../../ui/forms/SelectOptions";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import CreateRelatedUserScreen from "./CreateRelatedUserScreen";
import EditRelatedUserScreen from "./EditRelatedUserScreen";
import RelationLabel from "./RelationLabel";
import { relatedSide } from "./relatedSide";
import { relationName } from "./relationName";
import type { UserRelation } from "./UserRelation";
import { UserRelationService } from "./UserRelationService";
import "./relations.css";

type RelationsScreenProps = {
  /** The key of the menu entry's options, which can name groups for new people. */
  opts?: string;
};

/** The people whom the signed-in member is related to. */
export default function RelationsScreen({ opts }: RelationsScreenProps) {
  const [memberId] = useState(AppContext.userId);
  const [groups] = useState(
    () => SessionService.Instance.getNavigationOptions(opts).groups as ChoiceOption[] | undefined,
  );
  const [view, setView] = useState<"list" | "create" | UserRelation>("list");
  const [hasReturned, setReturned] = useState(false);
  /** How often something was changed here: each time, the people are read anew. */
  const [changes, setChanges] = useState(0);
  const relations = useLatest(() => loadRelations(memberId), [memberId]);
  const { data, error, retry } = relations;
  const lookAgain = useLookAgain(relations);

  const close = (isChanged: boolean) => {
    setView("list");
    setReturned(true);
    if (!isChanged) return;
    setChanges(changes + 1);
    lookAgain();
  };
  const place = useRef<HTMLDivElement>(null);
  // What is half typed stays as a draft, and what was sent may still be on its way.
  useBackKey(view !== "list", place, () => close(true));
  return (
    <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header)}>
      <div ref={place} className="screen-column">
        {view === "create" && <CreateRelatedUserScreen close={close} groups={groups} />}
        {typeof view === "object" && (
          <EditRelatedUserScreen
            id={relatedSide(view, memberId).id}
            relation={view.relation ?? ""}
            close={close}
          />
        )}
        {view === "list" && (
          <>
            <header className="relations-header">
              <ScreenTitle id="relations.title" label="Users related to you" />
              <Button
                size="small"
                variant="outlined"
                autoFocus={hasReturned}
                onClick={() => setView("create")}
              >
                <FormattedMessage id="button.add" defaultMessage="Add" />
              </Button>
            </header>
            {!data && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton rows={3} />)}
            {data?.length === 0 && (
              <Empty
                icon="users"
                title={
                  <FormattedMessage
                    id="relations.empty"
                    defaultMessage="Add your children, parents or partner to keep their details here."
                  />
                }
              />
            )}
            {data?.map((relation, index) => {
              const { id, kind, isInOrg } = relatedSide(relation, memberId);
              return (
                <RelationLabel
                  // Two people who have recorded each other have two relations.
                  key={`${id} ${index}`}
                  id={id}
                  relation={relationName(String(kind ?? ""))}
                  inOrg={
                    isInOrg ? say("relations.in-org", "in org") : say("relations.not-in-org", "not in org")
                  }
                  hash={changes}
                  r={relation}
                  edit={setView}
                />
              );
            })}
          </>
        )}
      </div>
    </ScrollArea>
  );
}

async function loadRelations(memberId: string): Promise<readonly UserRelation[]> {
  const { data } = await UserRelationService.Instance.listRelations(memberId);
  return data?.userRelations ?? [];
}

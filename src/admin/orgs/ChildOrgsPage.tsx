import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { OrgService } from "../../core/entities/OrgService";
import { SessionService } from "../../core/server/SessionService";
import { useAppContext } from "../../core/server/useSession";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import TextLink from "../../ui/buttons/TextLink";
import CheckTree, { type CheckTreeEntry } from "../../ui/lists/CheckTree";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import OrgStatsPanel from "../dashboard/OrgStatsPanel";
import PageScreen from "../frame/PageScreen";
import CreateOrgDialog, { type NewOrg } from "./CreateOrgDialog";
import { type ChildOrgNode, childOrgTree } from "./childOrgTree";
import JoinStatus from "./JoinStatus";
import { useJoiningOrgs } from "./useJoiningOrgs";
import "./orgs.css";

async function loadOrgs(orgId: string) {
  const { data } = await OrgService.Instance.listFetch({}, { fetchPolicy: "no-cache" });
  return { parentId: data.org?.parentId, tree: childOrgTree(data.orgChildren ?? [], orgId) };
}

/** The orgs below this one: to look at, to join, and to add to. */
export default function ChildOrgsPage() {
  const { orgId, primaryColor, secondaryColor, headerColor, navColor } = useAppContext();
  const orgs = useLatest(() => loadOrgs(orgId), [orgId]);
  // Whoever makes an org belongs to it.
  const readAnew = useStableCallback(() => {
    orgs.retry();
    SessionService.Instance.reloadOrgs().catch(Log.error);
  });
  const lookAgain = useLookAgain({ loading: orgs.loading, retry: readAnew });
  const [selected, setSelected] = useState<ChildOrgNode>();
  /** Each time that the form is opened, it is another one. */
  const [form, setForm] = useState<object>();
  const joining = useJoiningOrgs();

  const create = async (org: NewOrg) => {
    await OrgService.Instance.createChild(org);
    // The answer can come when the next form is open.
    setForm((now) => (now === form ? undefined : now));
    lookAgain();
  };

  const entry = (org: ChildOrgNode, depth = 0): CheckTreeEntry => ({
    id: org.id,
    children: org.children.map((child) => entry(child, depth + 1)),
    columns: [
      <TextLink
        key="name"
        aria-current={org.id === selected?.id || undefined}
        onClick={() => setSelected(org)}
      >
        {org.name}
      </TextLink>,
      depth === 0 && <JoinStatus key="status" org={org} joining={joining} />,
    ],
  });

  const actions = (
    <>
      {orgs.data?.parentId && (
        <Button component={Link} to={`/${orgs.data.parentId}/start`} color="secondary" variant="outlined">
          <FormattedMessage id="admin.orgs.parent" defaultMessage="Open parent" />
        </Button>
      )}
      <Button variant="contained" onClick={() => setForm({})}>
        <FormattedMessage id="admin.orgs.new" defaultMessage="Create new" />
      </Button>
    </>
  );

  return (
    <PageScreen actions={actions}>
      <WhenLoaded of={orgs}>
        {({ tree }) =>
          tree.length === 0 ? (
            <Empty
              icon="fal fa-building"
              title={
                <FormattedMessage id="admin.orgs.none" defaultMessage="There are no orgs below this one." />
              }
            />
          ) : (
            <div className="child-orgs">
              <div className="child-org-tree">
                <CheckTree tree={tree.map((org) => entry(org))} />
              </div>
              <section className="child-org-stats">
                <OrgStatsPanel id={selected?.id} />
              </section>
            </div>
          )
        }
      </WhenLoaded>
      {form && (
        <CreateOrgDialog
          init={{ primaryColor, secondaryColor, headerColor, navColor }}
          create={create}
          cancel={() => setForm(undefined)}
        />
      )}
    </PageScreen>
  );
}

/*
 * Lets a form tick several of the orgs below the current one. The watched flat list is turned into
 * a tree by `orgTree`, and `CheckTree` reports the ticked ids, which are stored as they come.
 * Until there is a tree, a spinner or, after a failure, a notice stands in its place.
 */
import { Box, Typography } from "@mui/material";
import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { OrgService } from "../../../core/entities/OrgService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { AppContext } from "../../../core/server/AppContext";
import { compareText } from "../../../core/support/texts/texts";
import CheckTree, { type CheckTreeEntry } from "../../lists/CheckTree";
import LoadingSpinner from "../../loading/LoadingSpinner";
import UnableToLoadNotice from "../../loading/UnableToLoadNotice";
import type { FieldWidgetProps } from "../FieldWidgetProps";

type ChildOrg = { id?: string | null; name?: string | null; parentId?: string | null };

export default function OrgsField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  // Stays true once set, but the tree is asked for first below, so a list that arrives after a
  // failure still replaces the notice.
  const [isFailed, setFailed] = useState(false);
  const orgs = useWatchedList(
    () => OrgService.Instance.list(),
    (data) => data.orgChildren,
    () => setFailed(true),
  );
  const tree = useMemo(() => orgs && orgTree(orgs, AppContext.orgId), [orgs]);
  // A value that is not a list counts as nothing selected. Ids that the tree doesn't show stay in,
  // and are counted in the caption.
  const stored: string[] = Array.isArray(value) ? value : [];
  return (
    <Box className={className} inert={disabled} sx={{ opacity: disabled ? 0.5 : undefined }}>
      <Typography variant="caption" component="div">
        {label}{" "}
        <Box component="span" sx={{ color: "text.secondary" }}>
          (
          <FormattedMessage
            id="field.selected"
            defaultMessage="{count, plural, =0 {Nothing selected} one {# selected} other {# selected}}"
            values={{ count: stored.length }}
          />
          )
        </Box>
      </Typography>
      {tree ? (
        <CheckTree
          tree={tree}
          mode="multiSelect"
          checked={stored}
          onSelectionChanged={(ids) => change(field, ids)}
        />
      ) : isFailed ? (
        <UnableToLoadNotice />
      ) : (
        <LoadingSpinner sending />
      )}
    </Box>
  );
}

/** The orgs below `parentId`, each level by name. */
export function orgTree(orgs: readonly ChildOrg[], parentId: string): CheckTreeEntry[] {
  // Sorts a copy, as `sort` would reorder the caller's list. Filtering keeps this order, so
  // sorting once is enough for the levels below.
  const sorted = [...orgs].sort((a, b) =>
    compareText((a.name ?? "").toLowerCase(), (b.name ?? "").toLowerCase()),
  );
  // Orgs that name each other as parent appear once.
  const placed = new Set([parentId]);
  // Marks a whole level as placed before going down, which ends the recursion on loops: with root
  // > b > c and root naming c as its parent, c gets no children. An org without an id, or whose
  // parents never lead up to `parentId`, is left out.
  const childrenOf = (parent: string): CheckTreeEntry[] => {
    const children = sorted.filter(({ id, parentId }) => id && parentId === parent && !placed.has(id));
    for (const { id } of children) placed.add(id!);
    return children.map(({ id, name }) => ({
      id: id!,
      parent,
      columns: [name],
      children: childrenOf(id!),
    }));
  };
  return childrenOf(parentId);
}

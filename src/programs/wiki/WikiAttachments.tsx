/*
 * Loads the ids of a page's attachments and draws a tile for each id in both groups. The ids don't
 * tell what kind of file they stand for, so the opposite filters of the tiles have to part them.
 */
import { EntityAttachmentService } from "../../core/files/EntityAttachmentService";
import { useLatest } from "../../core/support/state/useLatest";
import AttachmentTile from "../../ui/files/AttachmentTile";
import IncompleteNote from "../../ui/loading/IncompleteNote";

/** The files that belong to a wiki page: pictures side by side, the others below each other. */
export default function WikiAttachments({ pageId }: { pageId: string }) {
  // The rest of the state goes to the note, which also takes the place of an empty list.
  const { data: ids, ...state } = useLatest(() => loadAttachmentIds(pageId), [pageId]);
  if (!ids?.length) return <IncompleteNote {...state} />;
  return (
    <>
      <div className="wiki-pictures">
        {ids.map((id) => (
          <AttachmentTile key={id} id={id} only="image" imageOpts={{ square: true }} />
        ))}
      </div>
      <div className="wiki-files">
        {ids.map((id) => (
          <AttachmentTile key={id} id={id} only="!image" />
        ))}
      </div>
    </>
  );
}

async function loadAttachmentIds(pageId: string): Promise<string[]> {
  const { data } = await EntityAttachmentService.Instance.attachmentsByEntity(pageId);
  // Entries without an id become empty arrays, which flatMap drops.
  return (data?.findAttachmentByEntity ?? []).flatMap(({ attachmentId }) => attachmentId ?? []);
}

/*
 * Shows the attachments of a person's entries as round pictures, with the day of the entry as a
 * tooltip. Entries without attachments add nothing.
 */
import { dayjs } from "../../../core/support/dates/dates";
import { say } from "../../../locales/say";
import AttachmentTile from "../../../ui/files/AttachmentTile";
import { classNames } from "../../../ui/layout/classNames";
import type { GridColumnProps } from "./GridColumn";

export default function GridImagesColumn({ column, dispatches }: GridColumnProps) {
  const { takeRight, contentWidth = 88, styles } = column;
  // Counts entries, not pictures: with 2, the last two entries may well bring five pictures.
  // Without a number, or with 0, the whole list is shown.
  const shown = takeRight ? dispatches.slice(-takeRight) : dispatches;
  return (
    <div className={classNames("grid-images", styles)}>
      {shown.flatMap(({ attachments, createdAt }) =>
        attachments?.map(({ id }) => (
          <div
            key={id}
            title={say("photos.taken", "Taken {date}", { date: dayjs(createdAt).format("MMM D") })}
          >
            <AttachmentTile
              id={id}
              only="image"
              imageOpts={{ circle: true, width: contentWidth, height: contentWidth }}
            />
          </div>
        )),
      )}
    </div>
  );
}

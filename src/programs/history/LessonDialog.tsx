import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import LessonContent from "../wiki/LessonContent";

type LessonDialogProps = { id?: string; schema: string; open: boolean; close: () => void };

type Task = { schema?: string; title?: string; body?: string };

/** The lesson of a day's content, to read again. */
export default function LessonDialog({ id, schema, open, close }: LessonDialogProps) {
  const { data: task, error, loading, retry } = useLatest(() => loadTask(id, schema), [id, schema]);
  return (
    <ResponsiveDialog open={open} close={close} title={task?.title}>
      <ScrollArea className="mx-3" margin={LayoutMetrics.calcHeight(LayoutMetrics.simpleHeader)}>
        {loading && <ListSkeleton shape="line" />}
        {Boolean(error) && <LoadFailed error={error} onRetry={retry} />}
        {!loading &&
          !error &&
          (task ? (
            <LessonContent page={task} />
          ) : (
            <Empty
              icon="book"
              title={<FormattedMessage id="programs.no-lesson" defaultMessage="No lesson" />}
            />
          ))}
      </ScrollArea>
    </ResponsiveDialog>
  );
}

async function loadTask(id: string | undefined, schema: string): Promise<Task | undefined> {
  if (!id) return undefined;
  const loader = new LayoutLoader();
  const document = loader.getFirstDocument<{ tasks?: (Task | null)[] }>(await loader.item(id));
  return document.tasks?.find((task) => task?.schema === schema) ?? undefined;
}

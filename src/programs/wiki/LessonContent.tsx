import { settings } from "../../core/support/platform/settings";
import RichTextView from "../../ui/text/RichTextView";
import "./wiki.css";

type LessonContentProps = { page: { body?: string | null } };

/** The text of a lesson, with its pictures and videos. */
export default function LessonContent({ page: { body } }: LessonContentProps) {
  if (!body) return null;
  return (
    <RichTextView
      text={overHttps(body)}
      tag="div"
      className="px-2 mt-2 wikiContent"
      linkify
      allowSelect
      zoomImages
    />
  );
}

/** Lessons from the time before HTTPS name their pictures by addresses that browsers refuse today. */
function overHttps(body: string, host = settings.LESSON_HOST_PREFIX): string {
  if (!host) return body;
  const pattern = `http://${host}`.replace(/[.*+?^${}()|[\]\\]/g, "\\$&");
  return body.replace(new RegExp(pattern, "gi"), () => `https://${host.toLowerCase()}`);
}

/*
 * Shows the title of a workout and its introduction, whose text goes through `fixUrls` before it
 * is rendered.
 */
import RichTextView from "../../../ui/text/RichTextView";
import type { ContentTask } from "../../content/ContentTask";
import { fixUrls } from "../exercises/fixUrls";
import "./choosers.css";

export default function VariantIntro({ option }: { option: ContentTask }) {
  return (
    <div className="chooser-text">
      <h2>
        <bdi>{option.title}</bdi>
      </h2>
      <RichTextView text={fixUrls(option.introduction)} tag="div" linkify />
    </div>
  );
}

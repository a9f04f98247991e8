import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { formatJson } from "../../ui/code/formatJson";
import "./detail.css";

/** A dispatch as it is stored. */
export default function DispatchRawView({ dispatch }: { dispatch: Partial<Dispatch> }) {
  const { data, body, blocks, trackerConfig, swimlaneConfig } = dispatch;
  const sections = [
    { id: "dispatch.raw.data", text: "Dispatch data", content: data && formatJson(data) },
    { id: "dispatch.raw.body", text: "Body", content: body && JSON.stringify(body) },
    { id: "dispatch.raw.blocks", text: "Blocks", content: blocks && formatJson(blocks) },
    {
      id: "dispatch.raw.tracker",
      text: "Tracker config",
      content: trackerConfig && formatJson(trackerConfig),
    },
    {
      id: "dispatch.raw.swimlane",
      text: "Swimlane config",
      content: swimlaneConfig && formatJson(swimlaneConfig),
    },
  ];
  return sections
    .filter(({ content }) => content)
    .map(({ id, text, content }) => (
      <section key={id}>
        <h3>
          <FormattedMessage id={id} defaultMessage={text} />
        </h3>
        <pre className="dispatch-raw selectable">{content}</pre>
      </section>
    ));
}

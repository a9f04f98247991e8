import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { formatJson } from "../../ui/components/formatJson";
import "./detail.css";

/** A dispatch as it is stored. */
export default function DispatchRawView({ dispatch }: { dispatch: Partial<Dispatch> }) {
  const { data, body, blocks, trackerConfig, swimlaneConfig } = dispatch;
  const sections = [
    { id: "data", title: "Dispatch data", text: data && formatJson(data) },
    { id: "body", title: "Body", text: body && JSON.stringify(body) },
    { id: "blocks", title: "Blocks", text: blocks && formatJson(blocks) },
    { id: "tracker", title: "Tracker config", text: trackerConfig && formatJson(trackerConfig) },
    { id: "swimlane", title: "Swimlane config", text: swimlaneConfig && formatJson(swimlaneConfig) },
  ];
  return sections
    .filter(({ text }) => text)
    .map(({ id, title, text }) => (
      <section key={id}>
        <h3>
          <FormattedMessage id={`dispatch.raw.${id}`} defaultMessage={title} />
        </h3>
        <pre className="dispatch-raw selectable">{text}</pre>
      </section>
    ));
}

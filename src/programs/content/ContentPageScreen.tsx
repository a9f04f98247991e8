import { useState } from "react";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import ScrollArea from "../../ui/layout/ScrollArea";
import ContentLoader from "./ContentLoader";
import type { ContentAddress } from "./ContentPlace";

/** A task on the web. */
export default function ContentPageScreen(address: ContentAddress) {
  return <ContentPage key={Object.values(address).join()} address={address} />;
}

function ContentPage({ address }: { address: ContentAddress }) {
  const [title, setTitle] = useState("");
  return (
    <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header, 80)} className="content-page">
      <h3 className="content-title">{title}</h3>
      <ContentLoader address={address} title={setTitle} />
    </ScrollArea>
  );
}
